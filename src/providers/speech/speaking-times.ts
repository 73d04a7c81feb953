import { getCurrentDate } from '@app/common/dates/calendar';
import { parseTime } from '@app/common/dates/reading';

interface SpeakingTime {
  enabled: boolean;
  startTime: string;
  endTime: string;
}

/** Whether now lies in one of the enabled ranges of a JSON list; no list allows every time. */
export function isWithinTimeRanges(json: string): boolean {
  const ranges = readRanges(json);
  if (!ranges.length) return true;
  const now = getCurrentDate();
  return ranges.some(
    ({ enabled, startTime, endTime }) =>
      enabled && parseTime(startTime) <= now && parseTime(endTime) >= now,
  );
}

function readRanges(json: string): SpeakingTime[] {
  try {
    const ranges: unknown = JSON.parse(json || '[]');
    return Array.isArray(ranges) ? (ranges as SpeakingTime[]) : [];
  } catch {
    return [];
  }
}
