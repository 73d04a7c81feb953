import type { UserInfo } from '@app/domain/session/user-info';
import { appState, configurationText } from './app-state';
import { CommonLabel } from './common-label';
import { uses24HourClock } from './locale-formats';

/** An entry of a choice list. Find it by its value; the index is its place in the list. */
export interface OptionItem {
  label: string;
  value: number;
  index: number;
}

/** An entry of a picker's column; the caller marks the one to begin with. */
export interface PickerOption {
  text: string;
  value: number;
  index: number;
  selected?: boolean;
}

const MONDAY = 1;
const DAYS = ['SUN', 'MON', 'TUE', 'WED', 'THU', 'FRI', 'SAT'] as const;

/** The weekdays in the order of the user's week, which begins on Monday until the portal says otherwise. */
export const weekList: OptionItem[] = [];

/** Updates what depends on the language. Call it once `CommonLabel` is translated. */
export function updateLanguage(code: string): void {
  appState.language = code;
  appState.local = configurationText('MOBILE_FILE') || 'en-US';
  updateWeekList(appState.userInfo);
}

export function updateWeekList(user: UserInfo | null): void {
  weekList.splice(0, weekList.length, ...weekdays(user?.weekStartDay ?? MONDAY));
}

/** 1 is Sunday and 7 is Saturday. */
export const getWeekList = (): OptionItem[] => weekdays(0);
/** 0 is twelve o'clock. */
export const getHourList = (): OptionItem[] => options(['12', ...numbers(1, 12)]);
export const getHourList_es = (): OptionItem[] => options(numbers(0, 24));
/** Quarter hours, 0 to 3. */
export const getMinList = (): OptionItem[] => options(['00', '15', '30', '45']);
export const getAmPmList = (): OptionItem[] => options([CommonLabel.AM, CommonLabel.PM]);

export const getIonHourList = (): PickerOption[] => column(getHourList());

/** The hour cycle of date and time controls whose caller names none. */
export function getIonHourCycle(): 'h12' | 'h23' {
  return uses24HourClock() ? 'h23' : 'h12';
}

function weekdays(first: number): OptionItem[] {
  return DAYS.map((_, index) => {
    const day = (first + index) % DAYS.length;
    return { label: CommonLabel[DAYS[day]], value: day + 1, index };
  });
}

function options(labels: readonly string[]): OptionItem[] {
  return labels.map((label, index) => ({ label, value: index, index }));
}

function column(items: readonly OptionItem[]): PickerOption[] {
  return items.map(({ label, value, index }) => ({ text: label, value, index }));
}

/** Two-digit numbers from the first up to, not including, the last. */
function numbers(from: number, to: number): string[] {
  return Array.from({ length: to - from }, (_, index) => String(from + index).padStart(2, '0'));
}
