/*
 * Drives the monitor card through published home data, with the dashboard service replaced by
 * mocks, and checks when it asks for the summary and the rows. The real MonitorCardData is in
 * play, so repeats, dropped replies and error messages are tested together with the card. The
 * mocks and the app state are shared by the tests and set up anew before each one.
 */
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { appState } from '@app/common/app-state';
import type { MonitorTaskEntry } from '@app/domain/monitor/monitor-entry';
import { Refusal, SessionEnded } from '@app/domain/portal/reply-check';
import type { UserInfo } from '@app/domain/session/user-info';
import { DashboardService } from '@app/providers/home/dashboard.service';
import { MonitorNavService } from '@app/providers/monitor/monitor-nav.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { SollantWidgetDashboardContext } from '../shared/dashboard-context';
import { MonitorTasksCard } from './monitor-tasks-card';

const findSummary = vi.fn();
const findRows = vi.fn();
const showError = vi.fn();
/**
 * Complete enough to be opened; the last test takes away nodeInsId to get a disabled row.
 */
const ROW = { sopName: 'Store walk', nodeInsId: 7, newTaskStatusIdV20: 2 };
/**
 * One count is enough for the card to need no summary, whereas an empty entry makes it ask.
 */
const COUNTED = { countMyTaskOverdue: 1 };

beforeEach(() => {
  // Clears the replies as well as the recorded calls, so each test must set the replies it needs.
  vi.resetAllMocks();
  appState.userInfo = { credential: { associateId: 1, focusId: 2 } } as UserInfo;
  const dashboard = { findSow2Data: findSummary, findSow2MonitorTaskMainDataMyTasks: findRows };
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: DashboardService, useValue: dashboard },
      { provide: MonitorNavService, useValue: { isCorporateView: () => false } },
      { provide: UiTool, useValue: { showError } },
    ],
  });
});
afterEach(() => (appState.userInfo = null));

function show(size: string) {
  const card = TestBed.createComponent(MonitorTasksCard);
  card.componentRef.setInput('widget', { widgetCode: 'SOLLANT_MONITOR_TASKS', size });
  const home = TestBed.inject(SollantWidgetDashboardContext);
  const publish = async (changes: Parameters<typeof home.publish>[0] = {}) => {
    home.publish(changes);
    await card.whenStable();
    // A timer runs after the promise callbacks already queued, so requests and mocked replies can
    // settle before the last wait for rendering.
    await new Promise((resolve) => setTimeout(resolve));
    await card.whenStable();
  };
  // Builds a new map at each call, which the card takes for a new load of the home; publish
  // without changes is not one. The key 5 is the container id expected in the request for rows.
  const load = (entry?: MonitorTaskEntry) =>
    publish({
      sowDataReady: true,
      dashboardData: { mobileMonitorTaskEntryMap: entry ? { 5: entry } : {} },
    });
  return { card, element: card.nativeElement as HTMLElement, publish, load };
}

it('asks for a summary without counts once for each load of the home', async () => {
  findSummary.mockResolvedValue({
    mobileMonitorTaskEntryMap: { 5: { countMyTaskTotalEvening: 4 } },
  });
  const { element, publish, load } = show('2x1');
  await load({});
  // The same load again, so the summary already fetched must be enough.
  await publish();
  expect(element.textContent).toContain('0 / 4');
  expect(findSummary).toHaveBeenCalledTimes(1);
  // The new load clears the fetched summary, and its own counts make a request needless; the next
  // empty entry causes the second one.
  await load(COUNTED);
  expect(element.textContent).not.toContain('0 / 4');
  await load({});
  expect(findSummary).toHaveBeenCalledTimes(2);
});

it.each([
  ['after the summary has come', false, [[{ countMyTaskOverdue: 1 }]]],
  ['never once the card is gone', true, []],
])('asks for the rows %s', async (_, isGone, requests) => {
  let answer = (_reply: unknown): void => undefined;
  // Held open until answer is called, so the card can be destroyed between request and reply.
  findSummary.mockReturnValue(new Promise((resolve) => (answer = resolve)));
  findRows.mockResolvedValue({});
  const { card, publish, load } = show('2x2');
  await load({});
  await publish();
  if (isGone) card.destroy();
  answer({ mobileMonitorTaskEntryMap: { 5: COUNTED } });
  await new Promise((resolve) => setTimeout(resolve));
  // Array lengths must match too, so an empty list demands that no request for rows went out.
  expect(findRows.mock.calls).toMatchObject(requests);
});

it('tells a refusal once, and only where it has nothing to show', async () => {
  findSummary.mockRejectedValue(new Refusal('Not now.'));
  const { element, publish, load } = show('1x1');
  // The entry is empty but present, so the refusal stays quiet.
  await load({});
  expect(showError).not.toHaveBeenCalled();
  // Without an entry the refusal is shown. The publish after it repeats the failed request, making
  // three calls, but not the message.
  await load();
  await publish();
  expect(findSummary).toHaveBeenCalledTimes(3);
  expect(showError.mock.calls).toEqual([['Not now.']]);
  expect(element.textContent).toContain('common.notLoaded');
});

it('asks whoever tries again after the end of the session to log in', async () => {
  const ended = new SessionEnded();
  findSummary.mockRejectedValue(ended);
  const { card, element, load } = show('1x1');
  await load();
  element.querySelector<HTMLElement>('[appTryAgain]')?.click();
  await new Promise((resolve) => setTimeout(resolve));
  await card.whenStable();
  // Unlike a refusal, the end of the session is reported at both attempts.
  expect(showError.mock.calls).toEqual([[ended], [ended]]);
});

it('asks for rows that lack their ids, and keeps its own after a reply without any', async () => {
  // The size with an asterisk must still give the 2x2 layout, as rows are requested for no other
  // size.
  const { element, load } = show('2*2');
  findRows.mockResolvedValue({ myTasksDetailsMap: { 1: Array(6).fill(ROW) } });
  await load(COUNTED);
  expect(findRows.mock.lastCall).toMatchObject([{ curContainerId: 5, isRefresh: false }]);
  // Six rows come back and the list is cut to four.
  expect(element.querySelectorAll('button.row:enabled')).toHaveLength(4);

  // A reply without rows must leave the home's own row in place, disabled because it has no id.
  findRows.mockResolvedValue({ message: '' });
  await load({ ...COUNTED, myTasksDetailsMap: { 1: [{ ...ROW, nodeInsId: null }] } });
  expect(element.querySelectorAll('button.row:disabled')).toHaveLength(1);

  // This row has its id, so the count of requests stays at two.
  await load({ ...COUNTED, myTasksDetailsMap: { 1: [ROW] } });
  expect(findRows).toHaveBeenCalledTimes(2);
});
