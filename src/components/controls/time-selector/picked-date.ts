/** What the date and time sheets answer, in control texts; what the sheet did not ask for is empty. */
export interface PickedDate {
  /** The name that the sheet was opened with, which tells fields apart. */
  name: string;
  selectedDateStr: string;
  /** One day, or the first and the last of a range. */
  startEndDates: string[];
}
