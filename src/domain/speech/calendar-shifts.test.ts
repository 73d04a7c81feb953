/*
 * Checks that calendarShifts turns store clock times into absolute moments, using the zone in the
 * shared appState.
 */
import { appState } from '@app/common/app-state';
import type { UserInfo } from '@app/domain/session/user-info';
import { calendarShifts } from './calendar-shifts';

afterEach(() => (appState.userInfo = null));

it('puts a shift at the time that it has in the store, wherever the phone is', () => {
  appState.userInfo = { timeZone: 'Asia/Tokyo' } as UserInfo;
  const night = { startTime: '10:00 PM', endTime: '6:00 AM', modelType: 1, orgTypeName: 'Bakery' };
  // Index 1 is the day after January 4, and 10 PM in Tokyo (UTC+9) is 13:00Z.
  const schedule = { multiWeeklyIntegratedList: [[[], [night]]] };
  const shifts = calendarShifts(schedule, new Date(2026, 0, 4));
  expect(shifts.map(({ start, end }) => [start.toISOString(), end.toISOString()])).toEqual([
    ['2026-01-05T13:00:00.000Z', '2026-01-05T21:00:00.000Z'],
  ]);
});
