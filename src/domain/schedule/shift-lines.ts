import { shortTime } from '@app/common/dates/display';
import { readClockTime } from '@app/common/dates/reading';
import { isSameValue, textOf } from '@app/common/records';
import {
  calculateNetWorkMinutes,
  formatDuration,
  getDurationInMinutesForTimeRange,
  type MergedShift,
} from './merged-shifts';
import type { BidPost, ScheduleItem } from './schedule';

/** The first capability level with a net duration from the portal. */
export const MIN_LEVEL_FOR_NET_DURATION = 17;
/** The first capability level at which paid leave is shown separately and breaks have no rows. */
const MIN_LEVEL_FOR_BENEFIT_ROWS = 23;
const WORK_SEGMENTS_SHOWN = 2;

/** The portal's settings for displaying shifts. */
export interface ShiftDisplay {
  level: number;
  /** 1 for the organization's name, 2 for store and department, 3 for the store's short name and the department. */
  orgType: number;
  showDollars: boolean;
}

export type ShiftKind = 'own' | 'benefit' | 'break' | 'shared' | 'open';

/** The texts of a shift's row. */
export interface ShiftLine {
  kind: ShiftKind;
  time: string;
  /** The colleague who works the shift. */
  owner?: string;
  associateName?: string;
  /** Duration and cost, as far as they are known. */
  details: string[];
  /** The place of work, or the name of the leave. */
  place: string;
  /** The work and the leave of a shift that has both, each with its hours. */
  segments?: string[];
}

type Place = Pick<ScheduleItem, 'orgName' | 'storeName' | 'storeNameOnly' | 'orgTypeName'>;

export function orgLabel(place: Place, orgType: number): string {
  if (orgType === 1) return place.orgName ?? '';
  const store = { 2: place.storeName ?? '', 3: place.storeNameOnly ?? '' }[orgType];
  return store === undefined ? '' : [store, place.orgTypeName].filter(Boolean).join(' - ');
}

export function timeRange(start: string, end: string): string {
  return known(start, end)
    .map((time) => shortTime(readClockTime(time.trim())))
    .join(' - ');
}

/** Formats a range such as "9:00 AM - 5:30 PM" in the same way. */
export function rangeText(range?: string | null): string {
  const [start, end = ''] = textOf(range).split('-');
  return timeRange(start, end);
}

export function isBreakRow({ modelType }: ScheduleItem): boolean {
  return isSameValue(modelType, 2);
}

export function isShownRow(shift: MergedShift, { level }: ShiftDisplay): boolean {
  return level < MIN_LEVEL_FOR_BENEFIT_ROWS || !isBreakRow(shift);
}

/** The display settings for the overview. On older portals it always shows the organization's name. */
export function overviewDisplay(display: ShiftDisplay): ShiftDisplay {
  return display.level < MIN_LEVEL_FOR_BENEFIT_ROWS ? { ...display, orgType: 1 } : display;
}

export function shiftLine(shift: MergedShift, display: ShiftDisplay): ShiftLine {
  const time = timeRange(shift.startTime, shift.endTime);
  const isLeave = !!shift.isBenefit && display.level >= MIN_LEVEL_FOR_BENEFIT_ROWS;
  const place = isLeave ? leaveName(shift) : orgLabel(shift, display.orgType);
  if (shift.isShared) {
    const { associateName } = shift;
    return { kind: 'shared', time, owner: ownerName(shift), associateName, details: [], place };
  }

  if (isLeave) {
    const details = known(netDuration(shift.benefitList ?? [shift]));
    return { kind: 'benefit', time, details, place, segments: mixedSegments(shift) };
  }
  const duration =
    display.level >= MIN_LEVEL_FOR_NET_DURATION ? shift.schDurationStr : shift.durationStr;
  const cost = display.showDollars ? shift.costDollarStr : '';
  return { kind: isBreakRow(shift) ? 'break' : 'own', time, details: known(duration, cost), place };
}

export function openShiftLine(post: BidPost, display: ShiftDisplay): ShiftLine {
  const details = known(openShiftDuration(post, display));
  const place = orgLabel(post, display.orgType);
  return { kind: 'open', time: rangeText(post.schTimeStr), details, place };
}

export function openShiftDuration(post: BidPost, { level }: ShiftDisplay): string {
  if (level >= MIN_LEVEL_FOR_NET_DURATION) return post.schDurationStr ?? '';
  return formatDuration(getDurationInMinutesForTimeRange(post.schTimeStr ?? ''));
}

/** The distance to the store. The first field that exists is used, even if it is empty. */
export function distanceLabel(post: BidPost): string {
  const { distanceShowStr, distanceStr, storeDistanceStr, mileageStr } = post;
  return String(distanceShowStr ?? distanceStr ?? storeDistanceStr ?? mileageStr ?? '').trim();
}

export function payLabel({ costDollarStr, payTypeShowName }: BidPost): string {
  return costDollarStr ?? payTypeShowName ?? '';
}

export function showPremiumPay({ isPremiumPay, payTypeShowName }: BidPost): boolean {
  return !!isPremiumPay || /premium/i.test(payTypeShowName ?? '');
}

/** "Herrera Luis", of "Herrera, Luis (5002)". */
function ownerName({ associateName }: MergedShift): string {
  return textOf(associateName).split('(')[0].replace(/,\s*/, ' ').trim();
}

function leaveName({ benefitList = [], payTypeShowName }: MergedShift): string {
  const names = benefitList.map((segment) => segment.payTypeShowName);
  return known(...new Set(names)).join(', ') || (payTypeShowName ?? '');
}

function mixedSegments({ tranScheduleList: work = [], benefitList = [] }: MergedShift): string[] {
  if (!work.length) return [];
  const line = (segment: ScheduleItem, name?: string) => {
    const { startTime, endTime } = segment;
    const what = known(timeRange(startTime, endTime), name).join(' ');
    return known(what, netDuration([segment])).join(' · ');
  };
  return [
    ...work.slice(0, WORK_SEGMENTS_SHOWN).map((segment) => line(segment, segment.orgTypeName)),
    ...(work.length > WORK_SEGMENTS_SHOWN ? ['…'] : []),
    ...benefitList.map((segment) => line(segment, segment.payTypeShowName)),
  ];
}

function netDuration(segments: readonly ScheduleItem[]): string {
  return formatDuration(calculateNetWorkMinutes(segments));
}

/** The texts that are not empty. */
export function known(...texts: (string | undefined)[]): string[] {
  return texts.flatMap((text) => text || []);
}
