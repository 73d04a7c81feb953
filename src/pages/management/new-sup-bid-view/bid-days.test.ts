/*
 * Checks how `bidsByDate` picks a date for each bid, groups by it and sorts the groups.
 */
import { formatIonDate } from '@app/common/dates/control-texts';
import { useLocale } from '@app/common/locale.fixture';
import { bidsByDate } from './bid-days';

it('groups posted shifts by the date that their post, request or open shift names', () => {
  useLocale('en-US');
  const groups = bidsByDate([
    { mbidPost: { scheduleStartFullDateStr: '05/20/2024' } },
    { mbidPost: { scheduleStartFullDateStr: '' }, mrequest: { startTime: '05/18/2024' } },
    { virtualSchedule: { startDate: '05/20/2024 09:00 AM' } },
    { mbidPost: { scheduleStartEndTimeStr: '05/18/24 09:00 AM - 05:30 PM' } },
    {},
  ]);
  // The second bid has an empty post date and so falls back to its request. The bid without dates
  // lands on today.
  expect(groups.map(({ date, bids }) => [formatIonDate(date), bids.length])).toEqual([
    ['2024-05-18', 2],
    ['2024-05-20', 2],
    [formatIonDate(new Date()), 1],
  ]);
});
