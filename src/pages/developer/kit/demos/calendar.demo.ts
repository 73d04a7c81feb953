/*
 * Adds two sample shifts to the device's calendar and deletes them by the same details.
 */
import { Component, inject } from '@angular/core';
import { CalendarService } from '@app/providers/devices/calendar.service';

const HOUR_MS = 3_600_000;

/** Puts two shifts into the calendar, and takes them out again where the device lets it. */
@Component({
  selector: 'app-calendar-demo',
  template: `
    <button class="btn" (click)="create()">Add two shifts</button>
    <button class="btn" (click)="remove()">Delete them</button>
  `,
})
export class CalendarDemo {
  private readonly calendar = inject(CalendarService);
  /**
   * The shifts are on the next two days, from 7:00 for eight hours, so until 15:00. They are
   * computed once, so that both buttons use equal times.
   */
  private readonly shifts = [1, 2].map((day) => {
    const start = new Date(new Date().setHours(7, 0, 0, 0) + day * 24 * HOUR_MS);
    return { title: `Shift ${day}`, start, end: new Date(start.getTime() + 8 * HOUR_MS) };
  });

  protected create(): void {
    for (const { title, start, end } of this.shifts) {
      this.calendar.createEvent(title, start, end, 'Maple Street; aisle 4, left', 'Bring gloves');
    }
  }

  protected remove(): void {
    // No event id is kept, so title, times, place and notes must match those given on creation.
    for (const { title, start, end } of this.shifts) {
      this.calendar.deleteEvent(title, start, end, 'Maple Street; aisle 4, left', 'Bring gloves');
    }
  }
}
