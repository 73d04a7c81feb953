import { inject, Injectable } from '@angular/core';
import { calendar } from '@app/device/calendar';
import { UiTool } from '@app/providers/ui/ui-tool';

/** Writes events into the device's calendar, with the user's permission. */
@Injectable({ providedIn: 'root' })
export class CalendarService {
  private readonly uiTool = inject(UiTool);

  createEvent(title: string, start: Date, end: Date, location = '', notes = ''): void {
    const event = { title, location, notes, start, end };
    void this.whenPermitted(() => calendar.createEvent(event));
  }

  /** Deletes the events that match in every field. */
  deleteEvent(title: string, start: Date, end: Date, location = '', notes = ''): void {
    const event = { title, location, notes, start, end };
    void this.whenPermitted(() => calendar.deleteEvent(event));
  }

  hasReadWritePermission(): Promise<boolean> {
    return calendar.hasReadWritePermission();
  }

  private async whenPermitted(change: () => Promise<void>): Promise<void> {
    try {
      if (await this.isPermitted()) await change();
      else this.uiTool.toast('common.permissionDenied');
    } catch (error) {
      console.log('The calendar was not changed:', error);
    }
  }

  /** Whether the app may write to the calendar. Asks the user if that is not decided yet. */
  async isPermitted(): Promise<boolean> {
    if (await this.hasReadWritePermission()) return true;
    try {
      await calendar.requestReadWritePermission();
    } catch {
      return false;
    }
    return this.hasReadWritePermission();
  }
}
