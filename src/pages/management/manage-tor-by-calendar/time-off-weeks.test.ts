/*
 * Runs the real `TimeOffWeeks` against a fake client and a fake portal to check which week the
 * calendar ends on. The flag sent with each refresh shows whether the portal was allowed to move
 * on.
 */
import { TestBed } from '@angular/core/testing';
import { appState } from '@app/common/app-state';
import type { TimeOffWeek } from '@app/domain/management/time-off';
import type { UserInfo } from '@app/domain/session/user-info';
import { ManagementService } from '@app/providers/management/management.service';
import { Portal } from '@app/providers/portal/portal';
import { TimeOffWeeks } from './time-off-weeks';

const SHOWN = '03/08/2026';
const FIRST = '03/01/2026';
const refresh = vi.fn<(week: TimeOffWeek) => Promise<TimeOffWeek>>();
const enter = vi.fn<() => Promise<TimeOffWeek>>();
/**
 * Turns a rejected request into `ok: false` without a reply, the outcome on which `firstWeek`
 * falls back.
 */
const call = (request: () => Promise<unknown>) =>
  request().then(
    (reply) => ({ ok: true, reply }),
    () => ({ ok: false }),
  );

beforeEach(() => {
  appState.userInfo = { credential: {} } as UserInfo;
  // By default the refresh echoes the week with a pending count of 0, so `nextPending` goes on to
  // the opening week, which has 2 pending.
  refresh.mockReset().mockImplementation(async (week) => ({ ...week, weeklyPending: [0] }));
  enter.mockReset().mockResolvedValue({ selectWeekStartDateStr: FIRST, weeklyPending: [2] });
  const client = { refreshManageTORCalendar: refresh, enterTorRequestList: enter };
  TestBed.configureTestingModule({
    providers: [
      { provide: ManagementService, useValue: client },
      { provide: Portal, useValue: { call } },
    ],
  });
});
afterEach(() => (appState.userInfo = null));

/**
 * One entry for each refresh, in order, so its length also tells how often the portal was asked.
 */
const moves = () => refresh.mock.calls.map(([week]) => week.autoMoveToNextPendingWeek);
const next = (week: TimeOffWeek = {}) =>
  TestBed.inject(TimeOffWeeks).nextPending({ selectWeekStartDateStr: SHOWN, ...week });

it('goes on to the week on which the calendar opens once nothing waits in this one', async () => {
  expect(await next()).toMatchObject({ selectWeekStartDateStr: FIRST });
  expect(moves()).toEqual([true]);
});

// The opening week comes without the filter, so a second refresh has to apply department 2 to it.
it('asks once more where the calendar is narrowed', async () => {
  expect(await next({ selectedDeptIdList: [2] })).toMatchObject({
    selectWeekStartDateStr: FIRST,
    selectedDeptIdList: [2],
  });
  expect(moves()).toEqual([true, true]);
});

it('stays where something waits, in a picked week, and when the portal fails', async () => {
  expect((await next({ isWeekManuallySelected: true })).selectWeekStartDateStr).toBe(SHOWN);
  expect(moves()).toEqual([false]);
  // Holds for one call only; the next refresh echoes a count of 0 again and so reaches the failing
  // `enter`.
  refresh.mockResolvedValueOnce({ selectWeekStartDateStr: SHOWN, weeklyPending: ['1'] });
  expect((await next()).selectWeekStartDateStr).toBe(SHOWN);
  expect(enter).not.toHaveBeenCalled();
  enter.mockRejectedValue('Busy.');
  expect((await next()).selectWeekStartDateStr).toBe(SHOWN);
});

it('keeps the picked week that a reply does not name', async () => {
  const picked = { selectWeekStartDateStr: SHOWN, isWeekManuallySelected: true };
  // Null stands for a field the reply leaves out; `ask` then fills in the values of the question.
  refresh.mockResolvedValue({ selectWeekStartDateStr: null, isWeekManuallySelected: null });
  expect(await next(picked)).toMatchObject(picked);
});
