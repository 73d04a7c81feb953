import {
  formatIonDate,
  formatIonDateTime,
  parseIonDate,
  parseIonDateTime,
} from '@app/common/dates/control-texts';
import { formatDate, formatDateTime } from '@app/common/dates/display';
import { isValidDate, parseDateTime, readDate } from '@app/common/dates/reading';
import type { QuestionLog } from '@app/domain/tasks/question-log';

/** The stored date as text for the date field; empty if it is missing or unreadable. */
export function pickerTextOf({ dateForInputType, dateOnlyBoolean }: QuestionLog): string {
  if (!dateForInputType) return '';
  const date = dateOnlyBoolean ? readDate(dateForInputType) : parseDateTime(dateForInputType);
  if (!isValidDate(date)) return '';
  return dateOnlyBoolean ? formatIonDate(date) : formatIonDateTime(date);
}

/** The portal stores a date answer in the user's display format. */
export function dateAnswerOf({ dateOnlyBoolean }: QuestionLog, pickerText: string): string {
  if (!pickerText) return '';
  return dateOnlyBoolean
    ? formatDate(parseIonDate(pickerText))
    : formatDateTime(parseIonDateTime(pickerText));
}
