import { requestCredential } from '@app/common/credential';
import { addDayToDate } from '@app/common/dates/calendar';
import { formatDate } from '@app/common/dates/display';
import type { Credential } from '@app/domain/session/credential';

/** Asks for the hours and pay of the week that begins on this day. */
export function payWeekCredential(firstDay: Date): Credential {
  return requestCredential({
    paramString1: formatDate(firstDay),
    paramString2: formatDate(addDayToDate(firstDay, 6)),
  });
}
