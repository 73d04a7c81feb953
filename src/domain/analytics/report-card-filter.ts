import { subtractDayToDate } from '@app/common/dates/calendar';
import { formatIonDate, parseIonDate } from '@app/common/dates/control-texts';
import { formatDate } from '@app/common/dates/display';
import { parseDate } from '@app/common/dates/reading';
import type { Choice } from '@app/domain/session/choice';
import type { CredentialSlots } from '@app/domain/session/credential';

export interface ReportCardFilter {
  /** Control texts. */
  startDate: string;
  endDate: string;
  categoryId: Choice['value'] | null;
}

const DAYS_BACK = 7;

/**
 * The days that the credential names, or else the week up to today. A default for one end is never past the other end.
 */
export function defaultReportCardFilter(
  { paramString1: start, paramString2: end }: Partial<CredentialSlots>,
  today: Date,
): ReportCardFilter {
  const named = start ? parseDate(start) : undefined;
  const last = end ? parseDate(end) : new Date(Math.max(+today, +(named ?? today)));
  const first = named ?? subtractDayToDate(last, DAYS_BACK);
  return { startDate: formatIonDate(first), endDate: formatIonDate(last), categoryId: null };
}

export function reportCardSlots(filter: ReportCardFilter) {
  return {
    paramString1: formatDate(parseIonDate(filter.startDate)),
    paramString2: formatDate(parseIonDate(filter.endDate)),
    paramLong1: filter.categoryId,
  } satisfies Partial<CredentialSlots>;
}
