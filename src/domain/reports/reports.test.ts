/*
 * Checks the rules for reports: which steps are offered, which id opens a report, how lists are
 * grouped, sorted and filtered, and how parameter values are written back. Most cases are tables
 * whose rows hold the input and the expected result. The parameter tests send each value through
 * `read` and `write` of a field set and compare the whole parameter, so a change to any other
 * field fails them.
 */
import { useLocale } from '@app/common/locale.fixture';
import { allowedSteps, type QueryReportParam, reportSteps } from './report';
import {
  latestFirst,
  reportsByPeriod,
  shortReportName,
  statusChoices,
  withStatuses,
} from './report-lists';
import { openingOfCard, openingOfListRow } from './report-node-type';
import { type ParamValue, QUERY_FIELDS, TA_FIELDS } from './report-params';

beforeEach(() => useLocale('en-US'));

// After reading, a claim comes before everything else, while the form lists each allowed step. In
// the last row a release alone is not asked for, because `reportSteps` requires `canComplete`
// first.
it.each([
  [{ canClaim: true, canComplete: true }, ['claim'], ['claim', 'complete']],
  [{ canComplete: true, canRelease: true }, ['complete', 'release'], ['complete', 'release']],
  [{ canComplete: true }, ['complete'], ['complete']],
  [{ canRelease: true }, [], ['release']],
])('a report with %j asks for %j, and its form offers %j', (reply, asked, offered) =>
  expect([reportSteps(reply), allowedSteps(reply)]).toEqual([asked, offered]),
);

// The two ids differ on purpose, so a mix-up shows. Node type 27 uses `id`, '28' uses `taskid`,
// and an empty node type with status 1 uses `taskid` as the query case. The remaining rows open by
// `taskid` as a portal task.
it('opens a row of the report task list by the right one of its two ids', () => {
  const open = (nodeType: string | number, taskStatus?: number) =>
    openingOfListRow({ id: 1, taskid: 2, nodeType, taskStatus });
  expect(open(27)).toMatchObject({ operation: 'performTAReport', request: { taskId: 1 } });
  expect(open('28')).toEqual({ operation: 'performSow1Report', request: { taskId: 2 } });
  expect(open('', 1)).toMatchObject({ request: { queryCaseId: 2, paramFilled: false } });
  expect([open('', 7), open('30', 1)]).toEqual([{ portalTaskId: 2 }, { portalTaskId: 2 }]);
  expect(openingOfCard({ id: 1, desc3: '28' })).toEqual({ portalTaskId: 1 });
});

// Period 1 is empty and gives no group. Periods 3 and 4 share a label, so their reports end up in
// one group, and the null entry is dropped.
it('knows the periods that have reports', () => {
  const report = { name: 'Waste' };
  const periods = reportsByPeriod({ reportTasksArray: { 1: [], 3: [report], 4: [null, report] } });
  expect(periods).toEqual([
    { labelKey: 'tickets.ticketboard.DueLater', reports: [report, report] },
  ]);
});

describe('the list', () => {
  const REPORTS = [
    { id: 1, desc2: '3', desc7: 'Open', desc4: '12/31/2025 09:00 AM' },
    { id: 2, desc2: '3', desc7: 'Still open' },
    { id: 3, desc2: '7', desc7: 'Overdue', desc4: '01/02/2026 09:00 AM' },
    { id: 4, desc2: '4', desc4: '01/02/2026 01:00 PM' },
  ];
  const ids = (reports: readonly { id?: number | null }[]) => reports.map(({ id }) => id);

  // Compared as text, 12/31/2025 would come before both dates of 2026, and 09:00 AM before 01:00
  // PM. The report without a start goes last.
  it('goes by the time of the start, not by its text', () =>
    expect(ids(latestFirst(REPORTS))).toEqual([4, 3, 1, 2]));

  // The label comes from the first report with a status, so "Still open" adds no choice, and
  // report 4 has no text to make one from.
  it('filters by the statuses that its reports have', () => {
    const choices = statusChoices(REPORTS);
    expect(choices.map(({ label }) => label)).toEqual(['Open', 'Overdue']);
    // With every choice ticked the filter is off, which is why report 4 stays although no choice
    // covers it. With one ticked it is gone, and with none ticked the list is empty.
    const left = [['3', '7'], ['7'], []].map((chosen) => withStatuses(REPORTS, chosen, choices));
    expect(left.map(ids)).toEqual([[1, 2, 3, 4], [3], []]);
  });

  // Cutting 39 characters gives 35 plus three dots, which is 38 again, the longest name left
  // whole.
  it('cuts a name only where that saves something', () =>
    expect([38, 39].map((length) => shortReportName({ name: 'a'.repeat(length) }))).toEqual([
      'a'.repeat(38),
      `${'a'.repeat(35)}...`,
    ]));
});

describe('a parameter', () => {
  const items = ['1', '2', '3'].map((value) => ({ value, label: `Item ${value}` }));
  const param = (more: Partial<QueryReportParam>) => ({
    name: 'p',
    userInput: true,
    items,
    ...more,
  });
  // The given fields, the value set by the user, and only those fields that must differ
  // afterwards. An undefined value means that the user changed nothing.
  type Case = [Partial<QueryReportParam>, ParamValue | undefined, Partial<QueryReportParam>];

  // Dates are edited as year-month-day but sent in the user's format. In '1, 2,3' the entry with a
  // space matches no item and is lost, leaving '1,3'. Type 5 ignores what was typed.
  it.each<Case>([
    [{ type: 0, value: 'old' }, 'new', { value: 'new' }],
    [{ type: 1, value: '03/05/2026' }, '2026-04-01', { value: '04/01/2026' }],
    [{ type: 1, value: '03/05/2026' }, undefined, {}],
    [{ type: 3, value: '1' }, 2, { value: '2' }],
    [{ type: 4, value: '1,2' }, [], { value: '' }],
    [{ type: 4, value: '1, 2,3' }, undefined, { value: '1,3' }],
    [{ type: 5, value: 'fixed' }, 'typed', {}],
    [{ type: 1, userInput: false, value: 'today' }, undefined, {}],
    [{ type: 9, value: 'kept' }, undefined, {}],
  ])('%j of a query, set to %j, is sent with %j', (given, value, sent) => {
    const before = param(given);
    // `??` replaces only the undefined value, so an empty list is still written as a cleared
    // choice.
    const after = QUERY_FIELDS.write(before, value ?? QUERY_FIELDS.read(before));
    expect(after).toEqual({ ...before, ...sent });
  });

  // Here the result goes to `taParamValue`, with dates as year-month-day, or to one of the two
  // lists: `isNumeric` turns ['1', '3'] into [1, 3]. A newly picked date also updates `value`.
  it.each<Case>([
    [{ type: 2, value: 'kept' }, 'new', { taParamValue: 'new' }],
    [{ type: 1, value: '3/5/2026' }, undefined, { taParamValue: '2026-03-05' }],
    [{ type: 1, value: '' }, '2020-04-01', { taParamValue: '2020-04-01', value: '04/01/2020' }],
    [{ type: 1, userInput: false, value: '03/05/2026' }, undefined, { taParamValue: '2026-03-05' }],
    [{ type: 3 }, '2', { taParamValue: '2' }],
    [{ type: 4, isNumeric: true }, ['1', '3'], { generalLongList: [1, 3] }],
    [{ type: 4, generalStringList: ['2'] }, [], { generalStringList: [] }],
  ])('%j on time and attendance, set to %j, is sent with %j', (given, value, sent) => {
    const before = param(given);
    const after = TA_FIELDS.write(before, value ?? TA_FIELDS.read(before));
    expect(after).toEqual({ ...before, ...sent });
  });
});
