/*
 * Checks how open shifts are grouped into dated days, first from the portal's keyed list and, if
 * that gives no day, from the grid of weeks. It also covers skipping ahead to the first week with
 * an open shift.
 */
import { addDayToDate, getWeekStart } from '@app/common/dates/calendar';
import { useLocale } from '@app/common/locale.fixture';
import { fromWeek, groupBidPostShiftsByDay, weeksToOpenShift } from './open-shift-days';
import type { BidPost } from './schedule';

const post = (bidPostId: number): BidPost => ({ bidPostId, schTimeStr: '9:00 AM - 5:00 PM' });
const ids = (days: ReturnType<typeof groupBidPostShiftsByDay>) =>
  days.map(({ dayShifts }) => dayShifts.map(({ bidPostId }) => bidPostId));

describe('open shifts by day', () => {
  beforeEach(() => useLocale('en-US'));

  // Post 9 drops out because its key is no date, and Wednesday because it is empty. Post 8 is
  // ignored, since the keyed list already gave days.
  it('go by the portal’s own days, the earliest first', () => {
    const days = groupBidPostShiftsByDay({
      allEasBbBidPostList: {
        'Tue 05/21/2024': [post(2), post(3)],
        'Mon 05/20/2024': [post(1)],
        'Wed 05/22/2024': [],
        whenever: [post(9)],
      },
      multiWeeklyEasBbBidPost: [[[post(8)]]],
    });
    expect(ids(days)).toEqual([[1], [2, 3]]);
    expect(days[0].weekDate).toEqual(new Date(2024, 4, 20));
  });

  // The post stands in week 1 on day 2, thus 1 * 7 + 2 = 9 days after the start of the current
  // week.
  it('else by the weeks from the current one on', () => {
    const weeks = [
      [[], null],
      [null, [], [post(5)]],
    ];
    const days = groupBidPostShiftsByDay({
      allEasBbBidPostList: { whenever: [post(9)] },
      multiWeeklyEasBbBidPost: weeks,
    });
    expect(ids(days)).toEqual([[5]]);
    expect(days[0].weekDate).toEqual(addDayToDate(getWeekStart(), 9));
    // The given dates cover just the first day of the first week, which has no posts.
    expect(groupBidPostShiftsByDay({ multiWeeklyEasBbBidPost: weeks }, [[new Date()]])).toEqual([]);
    expect(groupBidPostShiftsByDay(null)).toEqual([]);
  });

  it('can begin with the first week that has some', () => {
    const weeks = [[[], null], [null, [post(5)]], []];
    const schedule = { multiWeeklyEasBbBidPost: weeks, multiWeeklyIntegratedList: null };
    expect(weeksToOpenShift(schedule)).toBe(1);
    expect(fromWeek(schedule, 1).multiWeeklyEasBbBidPost).toEqual(weeks.slice(1));
    // The search gives -1 here, which is raised to 0 so that the result can still serve as an
    // index.
    expect(weeksToOpenShift({ multiWeeklyEasBbBidPost: [[]] })).toBe(0);
  });
});
