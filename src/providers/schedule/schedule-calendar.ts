import { inject, Injectable } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { getWeekStart } from '@app/common/dates/calendar';
import { formatDateTime } from '@app/common/dates/display';
import { calendar } from '@app/device/calendar';
import { storeGet, storeSet } from '@app/device/storage/key-value-store';
import { CalendarShift, calendarShifts, inStoreTime } from '@app/domain/speech/calendar-shifts';
import { CalendarService } from '@app/providers/devices/calendar.service';
import { Portal } from '@app/providers/portal/portal';
import { SchedulingService } from './scheduling.service';

/** The shifts that the app has put into the calendar, with their dates as texts. */
const COPIED_SHIFTS_KEY = 'schedule_in_calendar';
const NOWHERE = { location: '', notes: '' };

/** Copies the user's schedule into the device's calendar. */
@Injectable({ providedIn: 'root' })
export class ScheduleCalendar {
  private readonly calendarService = inject(CalendarService);
  private readonly portal = inject(Portal);
  private readonly scheduling = inject(SchedulingService);

  /**
   * Puts the shifts of this week and the next in the place of those that an earlier copy has left there. Gives the key
   * of the text that says what came of it; nothing where the portal's refusal was shown.
   */
  async copy(): Promise<string | undefined> {
    if (!(await this.calendarService.isPermitted())) return 'common.permissionDenied';
    const firstDay = getWeekStart();
    const slots = { paramBool1: true, paramBool2: false, paramBool3: false };
    const weeks = { paramInt1: 0, paramInt2: 1, paramString2: formatDateTime(firstDay) };
    const { reply } = await this.portal.call(() =>
      this.scheduling.findScheduleDataMultipleWeeks(requestCredential({ ...slots, ...weeks })),
    );
    if (!reply) return undefined;
    try {
      await this.replace(calendarShifts(reply, firstDay), firstDay);
      return 'schedule.stcs';
    } catch (error) {
      console.log('The schedule is not in the calendar:', error);
      return 'schedule.notInCalendar';
    }
  }

  private async replace(shifts: CalendarShift[], firstDay: Date): Promise<void> {
    const since = inStoreTime(firstDay);
    const copied = JSON.parse((await storeGet(COPIED_SHIFTS_KEY)) ?? '[]') as Record<
      string,
      string
    >[];
    for (const { title, ...dates } of copied) {
      const start = new Date(dates['start']);
      const end = new Date(dates['end']);
      if (start >= since) await calendar.deleteEvent({ title, start, end, ...NOWHERE });
    }
    // Stored before the events are made, so that the next copy also removes those of an interrupted one.
    await storeSet(COPIED_SHIFTS_KEY, JSON.stringify(shifts));
    for (const shift of shifts) await calendar.createEvent({ ...shift, ...NOWHERE });
  }
}
