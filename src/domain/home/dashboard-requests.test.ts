/*
 * Checks which containers each request builder asks the portal for. Small landings go through a
 * builder, and the result is flattened to "kind id" texts, so that an id of -1 shows what is left
 * out. The credential is only passed along.
 */
import type { Credential } from '@app/domain/session/credential';
import type { DashboardData, Sow2Request } from './dashboard';
import {
  buildMonitorSummaryRequest,
  buildReportsSow2Request,
  buildSow2Request,
} from './dashboard-requests';

const credential: Credential = { associateId: 1, focusId: 2 };
const container = (xhtml: string, containerId?: number) => ({ xhtml, containerId });
/**
 * The cards go into one layout only, which is enough because the builders search the cards of all
 * three.
 */
const dashboard = (
  sections: (ReturnType<typeof container>[] | null)[],
  ...widgets: NonNullable<DashboardData['sollant30Widgets']>
): DashboardData => ({
  landing: { sectionCount: 1, sectionContainerList: sections },
  sollant30WidgetsAway: widgets,
});
const asked = ({ landing }: Sow2Request) =>
  landing?.sectionContainerList?.map((section) =>
    section?.map(({ xhtml, containerId }) => `${xhtml} ${containerId}`),
  );

const tasks = container('MyTaskRegular', 5);

it('asks for the whole landing, and for reports where a card shows them', () => {
  // The report container in the first section has -1, which does not count as a usable id, so the
  // search goes on to 42 in the second section. With a reports card, that 42 replaces the -1;
  // without one, the sections go out unchanged.
  const sections = [[tasks, container('MyReportTask', -1)], [container('MyReportTask', 42)]];
  const plain = buildSow2Request(dashboard(sections), credential);
  expect(plain.landing).toEqual({ sectionCount: 1, sectionContainerList: sections });
  const reports = { widgetCode: 'SOLLANT_REPORTS' };
  expect(asked(buildSow2Request(dashboard(sections, reports), credential))).toEqual([
    ['MyTaskRegular 5', 'MyReportTask 42'],
    ['MyReportTask 42'],
  ]);
});

it('asks for reports alone', () => {
  const sections = [[tasks], null, [container('MyReportStatic', 7)]];
  const { landing } = dashboard(sections);
  expect(asked(buildReportsSow2Request(landing, credential))).toEqual([
    ['MyTaskRegular -1', 'MyReportStatic 7'],
    [],
    ['MyReportStatic 7'],
  ]);
  // Even without a landing the request has one section, because the first section defaults to an
  // empty list.
  expect(asked(buildReportsSow2Request(null, credential))).toEqual([[]]);
});

// In the last case no card gives an id either, so the container is added with its default kind and
// an undefined id.
it.each([
  [
    'the landing has them',
    dashboard([[tasks, container('ManageMonitorExecution', 9)]]),
    [['MyTaskRegular -1', 'ManageMonitorExecution 9']],
  ],
  [
    'a card names their container',
    dashboard([[tasks]], { containerXhtml: 'ManageMonitorExecutionSolution', containerId: 4 }),
    [['MyTaskRegular -1', 'ManageMonitorExecutionSolution 4']],
  ],
  ['nothing names one', dashboard([]), [['ManageMonitorExecution undefined']]],
])('asks for monitored tasks alone where %s', (_, data, expected) =>
  expect(asked(buildMonitorSummaryRequest(data, credential))).toEqual(expected),
);
