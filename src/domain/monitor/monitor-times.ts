import { applyMobileTimeMeridiem } from '@app/common/dates/meridiem';
import { parseTaskDisplayMoment } from '@app/common/dates/task-times';
import { textOf } from '@app/common/records';
import { type ShownTime, shownTime } from '@app/domain/tasks/task-times';

/** A time of a monitor row as task lists show it. A text that names no moment stays as the portal wrote it. */
export function monitorTime(text: string | null | undefined): ShownTime | null {
  const written = textOf(text).trim();
  if (!written) return null;
  const moment = parseTaskDisplayMoment(written);
  if (moment.isValid()) return shownTime(moment);
  const [, day = '', time = written] = /^(\S+[/.-]\S+)\s+(.+)$/.exec(written) ?? [];
  return { day, time: applyMobileTimeMeridiem(time) };
}
