/** The "HH:mm" of a picker's text, such as "2024-01-05T09:30". */
export function pickedTime(picked: string): string {
  return picked.slice(picked.lastIndexOf('T') + 1).slice(0, 'HH:mm'.length);
}

/** The picker wants a day. Today will not do: when daylight saving begins, it would turn 2:30 into 3:30. */
export function pickerText(time: string | null | undefined): string {
  return time ? `2000-01-01T${time}` : '';
}
