import type { OffsetTool } from '@app/domain/schedule/quarter-hours';
import { weekTimeOf } from '@app/domain/schedule/week-time';
import { type Hours, timeOf } from './shifts';

/** An hour of a day as a point in the week. */
export function offsetTool(day: Pick<Hours, 'date'>, hour: number): OffsetTool {
  const time = timeOf(day, hour);
  const offsetHour = time.getHours();
  return {
    offset: Math.floor(hour * 4),
    offsetDay: time.getDay() + 1,
    offsetHour,
    offsetHour24: offsetHour,
    offsetMin: Math.floor(time.getMinutes() / 15),
    offsetAP: offsetHour < 12 ? 0 : 1,
  };
}

/** The reverse of `offsetTool`: the hours from midnight of the date until the week next reaches this point. */
export function hourOf({ date }: Pick<Hours, 'date'>, tool?: OffsetTool | null): number {
  const { day, quarters } = weekTimeOf(tool);
  return 24 * ((day - 1 - date.getDay() + 7) % 7) + quarters / 4;
}
