/** The "HH:mm" of a picker's text, such as "2024-01-05T09:30". */
export function pickedTime(picked: string): string {
  return picked.slice(picked.lastIndexOf('T') + 1).slice(0, 'HH:mm'.length);
}

/**
 * A picker's text for a time, which needs a day. It is a fixed day, since on the day when daylight saving time begins,
 * 2:30 would become 3:30.
 */
export function pickerText(time: string | null | undefined): string {
  return time ? `2000-01-01T${time}` : '';
}
