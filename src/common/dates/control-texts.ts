import moment from 'moment';
import { textOf } from '../records';
import { DateValue, formatDateWithFormat } from './display';

/** The texts that date controls read and write: "2024-03-05" and "2024-03-05T14:30", local time. */

type Text = string | null | undefined;

export function formatIonDate(date: DateValue | null | undefined): string {
  return formatDateWithFormat(date, 'yyyy-MM-dd');
}

/** The local date of a control text; an invalid date where it names none. */
export function parseIonDate(text: Text): Date {
  return moment(textOf(text).slice(0, 10), 'YYYY-MM-DD', true).toDate();
}

export function formatIonDateTime(date: DateValue | null | undefined): string {
  return formatDateWithFormat(date, "yyyy-MM-dd'T'HH:mm");
}

export function parseIonDateTime(text: Text): Date {
  return moment(textOf(text), moment.ISO_8601).toDate();
}

/** The date part of a control text. */
export function formatIonDateString(text: Text): string {
  return formatIonDate(parseIonDate(text));
}

/** Today, as a control text. */
export function getCurrentDateString(): string {
  return formatIonDate(new Date());
}
