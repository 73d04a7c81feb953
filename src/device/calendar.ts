import { hasPlugIn } from './platform';

export interface CalendarEntry {
  title: string;
  location: string;
  notes: string;
  start: Date;
  end: Date;
}

/** Events created within this time go into one calendar file. */
const COLLECT_MS = 500;
const END = 'END:VCALENDAR\r\n';

const loadPlugIn = () => import('@ebarooni/capacitor-calendar');
let collected: string[] = [];

/** The phone's calendar; in a browser a calendar file, which the system's own calendar opens. */
export const calendar = {
  async hasReadWritePermission(): Promise<boolean> {
    if (!hasPhoneCalendar()) return true;
    const { CapacitorCalendar } = await loadPlugIn();
    const { result } = await CapacitorCalendar.checkAllPermissions();
    return result.readCalendar === 'granted' && result.writeCalendar === 'granted';
  },

  /** Rejects when the user cannot be asked. */
  async requestReadWritePermission(): Promise<void> {
    const { CapacitorCalendar } = await loadPlugIn();
    await CapacitorCalendar.requestFullCalendarAccess();
  },

  async createEvent({ title, location, notes, start, end }: CalendarEntry): Promise<void> {
    const { CapacitorCalendar } = await loadPlugIn();
    const { ics } = await CapacitorCalendar.createEvent({
      title,
      location,
      description: notes,
      startDate: start.getTime(),
      endDate: end.getTime(),
    });
    if (ics) collect(await ics.text());
  },

  /** Deletes the events that match in every field. A browser cannot delete from the system's calendar. */
  async deleteEvent({ title, location, notes, start, end }: CalendarEntry): Promise<void> {
    if (!hasPhoneCalendar()) return;
    const from = start.getTime();
    const to = end.getTime();
    const { CapacitorCalendar } = await loadPlugIn();
    const ids = (await CapacitorCalendar.listEventsInRange({ from, to })).result
      .filter(
        (event) =>
          event.title === title &&
          (event.location ?? '') === location &&
          (event.description ?? '') === notes &&
          event.startDate === from &&
          event.endDate === to,
      )
      .map(({ id }) => id);
    if (ids.length) await CapacitorCalendar.deleteEventsById({ ids });
  },
};

function hasPhoneCalendar(): boolean {
  return hasPlugIn('CapacitorCalendar');
}

function collect(file: string): void {
  if (!collected.length) setTimeout(() => void download(), COLLECT_MS);
  collected.push(file);
}

async function download(): Promise<void> {
  const { downloadIcsFile } = await loadPlugIn();
  // Each file is a calendar with one event.
  const [head] = collected[0].split('BEGIN:VEVENT');
  const events = collected.map((file) =>
    file.slice(file.indexOf('BEGIN:VEVENT'), file.lastIndexOf(END)),
  );
  collected = [];
  const type = 'text/calendar;charset=utf-8';
  await downloadIcsFile(new File([head, ...events, END], 'kerova.ics', { type }));
}
