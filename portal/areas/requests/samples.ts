/*
 * Builds the requests that a new store begins with, placed relative to today so that they stay
 * pending, past or upcoming whenever the portal runs. Small helpers turn day offsets into dates,
 * periods and decisions, and take shifts from the current schedule. The samples are written
 * without ids, which the last step assigns by position.
 */
import type { Store } from '../../store';
import { openShifts } from '../schedule/posted-shifts';
import { shiftsOn, timeOf } from '../schedule/shifts';
import { PayType } from './catalogue';
import type { AskedShift, SampleRequest } from './requests';

/** The requests that exist when the portal starts. */
export function sampleRequests(store: Store): SampleRequest[] {
  // Hours are decimal: at(-2, 16.5) is half past four in the afternoon, two days ago.
  const at = (day: number, hour: number) => timeOf({ date: store.day(day) }, hour);
  const days = (first: number, last = first) => ({ start: store.day(first), end: store.day(last) });
  // One day with 8 paid hours. The period and paidDays must name the same day, since the hours
  // count against the balance by their own dates.
  const vacation = (day: number) => ({
    ...days(day),
    payTypeId: PayType.Vacation,
    paidDays: [{ date: store.day(day), hours: 8 }],
  });
  // Decides at a quarter past ten. The callers pass the day after the request was sent, so that a
  // decision never precedes its request.
  const decided = (day: number, reason?: string) => ({
    decision: { by: 'grace.lindt', at: at(day, 10.25), reason },
  });
  // Start and end are both the shift's date, so a night shift still counts as a request for one
  // day.
  const on = (shift: AskedShift) => ({ shift, start: shift.date, end: shift.date });
  // Tries one day after another until the person has a shift. The login must have one on that day
  // or later, as nothing else ends the search. The result is a copy, so the request remembers the
  // times as asked when the scheduled shift is changed, which outdated relies on.
  const nextShift = (login: string, day: number): AskedShift => {
    const shift = shiftsOn(store, store.day(day)).find(({ person }) => person.login === login);
    return shift ? { ...shift } : nextShift(login, day + 1);
  };
  const maya = 'maya.ortiz';
  const ana = 'ana.ruiz';
  // Kept in a variable because the edit request needs the same shift twice: as it is, and with its
  // end moved by an hour.
  const edited = nextShift(maya, 15);
  const [post] = store.records(openShifts);
  // One range for each dayIndex from 0 to 4, the same days that selectedDayIndexArray names in the
  // availability request.
  const mornings = [0, 1, 2, 3, 4].map((dayIndex) => ({
    id: dayIndex + 1,
    dayIndex,
    startHour: 6,
    startMinutes: 0,
    startAP: 0,
    endHour: 2,
    endMinutes: 2,
    endAP: 1,
  }));

  // Status and answer go together: the swap has no answer yet and is PA, while the replacement has
  // a yes and is P. New samples belong at the end, because a position decides the id and which
  // request of a type is found first.
  const samples: Omit<SampleRequest, 'id'>[] = [
    {
      from: maya,
      type: 'PTO',
      status: 'P',
      sent: at(-2, 16.5),
      ...vacation(12),
      reasonId: 1,
      messages: [{ at: at(-2, 16.5), content: 'My sister is getting married.' }],
    },
    {
      from: maya,
      type: 'TimeOff',
      status: 'A',
      sent: at(-20, 9),
      reasonId: 2,
      ...days(-11),
      ...decided(-19),
    },
    {
      from: ana,
      to: maya,
      type: 'Swap',
      status: 'PA',
      sent: at(-1, 18.25),
      ...on(nextShift(ana, 3)),
      otherShift: nextShift(maya, 8),
    },
    { from: 'priya.nair', type: 'PTO', status: 'P', sent: at(-4, 8), ...vacation(3), reasonId: 4 },
    {
      from: 'luis.herrera',
      type: 'TimeOff',
      status: 'P',
      sent: at(-3, 13),
      ...days(9),
      reasonId: 3,
    },
    {
      from: 'tom.wagner',
      type: 'ShiftBid',
      status: 'P',
      sent: at(-1, 7.5),
      ...on({ ...post }),
      bidPostId: post.id,
    },
    {
      from: 'sam.okafor',
      type: 'Availability',
      status: 'P',
      sent: at(-5, 15),
      reasonId: 3,
      start: store.day(7),
      entered: { dayTimeRanges: mornings, selectedDayIndexArray: [0, 1, 2, 3, 4] },
    },
    {
      from: maya,
      type: 'TimeOff',
      status: 'A',
      sent: at(-8, 12),
      reasonId: 4,
      ...days(38, 39),
      ...decided(-7),
    },
    {
      from: maya,
      type: 'TimeOff',
      status: 'D',
      sent: at(-12, 17.75),
      reasonId: 5,
      ...days(-2),
      ...decided(-11, 'Two others are off that day.'),
    },
    {
      from: 'tom.wagner',
      to: maya,
      type: 'ShareSchedule',
      status: 'PA',
      sent: at(-2, 11),
      start: store.day(-2),
    },
    {
      from: maya,
      to: 'priya.nair',
      type: 'ShareSchedule',
      status: 'PA',
      sent: at(-6, 14),
      start: store.day(-6),
    },
    {
      from: 'grace.lindt',
      to: maya,
      type: 'ScheduleEdit',
      status: 'PA',
      sent: at(-1, 9.5),
      ...on(edited),
      otherShift: { ...edited, end: edited.end + 1 },
      messages: [{ at: at(-1, 9.5), content: 'The delivery comes an hour late.' }],
    },
    {
      from: ana,
      to: 'tom.wagner',
      type: 'Replace',
      status: 'P',
      sent: at(-3, 10),
      ...on(nextShift(ana, 12)),
      answer: { isYes: true, at: at(-2, 8.5) },
      messages: [{ at: at(-3, 10), content: 'I have an exam that day.' }],
    },
    {
      from: ana,
      type: 'ShiftBid',
      status: 'P',
      sent: at(-1, 12),
      ...on({ ...post }),
      bidPostId: post.id,
    },
    {
      from: ana,
      type: 'AddRole',
      status: 'A',
      sent: at(-9, 14.5),
      start: store.day(7),
      ...decided(-8),
    },
  ];
  // The first sample gets 8101 and the fifteenth 8115. addRequest counts on from 8200, so the ids
  // cannot collide while there are at most 100 samples.
  return samples.map((sample, index) => ({ ...sample, id: 8101 + index }));
}
