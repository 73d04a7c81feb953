import type { Credential } from '@app/domain/session/credential';
import type { HoursAndPayData } from '@app/domain/time/hours-and-pay';
import { dateText, DAY_MS, readDateText } from '../../dates';
import type { LoggedInContext } from '../../operations';
import { HOURLY_RATE, hoursOn } from '../schedule/shifts';

/** What the user has worked in the asked week, up to yesterday. */
export function findHoursAndPay(
  { paramString1, paramString2 }: Credential,
  { store, session }: LoggedInContext,
): HoursAndPayData {
  const { person } = session;
  const first = readDateText(paramString1 ?? dateText(store.day(0), person), person);
  const days = Array.from({ length: 7 }, (_, day) =>
    Math.round((first.getTime() - store.day(0).getTime()) / DAY_MS + day),
  );
  const worked = (day: number) => {
    const [start, , end] = hoursOn(person, day) ?? [0, 0, 0];
    return end - start && end - start - 0.5;
  };
  const sum = (wanted: number[]) => wanted.reduce((hours, day) => hours + worked(day), 0);
  const punchedHours = sum(days.filter((day) => day < 0));
  return {
    message: '',
    weeklyList: [
      {
        start: paramString1 ?? '',
        end: paramString2 ?? '',
        scheduledHours: sum(days),
        punchedHours,
        pay: punchedHours * HOURLY_RATE,
        dailyList: [],
      },
    ],
    dataList: [],
    jobCodeEnabled: true,
  };
}
