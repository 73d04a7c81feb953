/*
 * Checks the values and labels of the choice lists and how they follow language and user.
 * `appState`, `CommonLabel` and `weekList` are shared by all tests here, so each test starts from
 * what the last one left unless it is reset.
 */
import { appState } from './app-state';
import { CommonLabel } from './common-label';
import { useLocale } from './locale.fixture';
import * as lists from './option-lists';

const user = (weekStartDay?: number) => ({
  successful: true,
  credential: { associateId: 1, focusId: 1 },
  weekStartDay,
});

// The label goes back first, because `useLocale` rebuilds `weekList` from the labels of that
// moment.
afterEach(() => {
  CommonLabel.SUN = 'Sun';
  useLocale('en-US');
});

it('gives the values that requests store', () => {
  const shown = (items: lists.OptionItem[]) => items.map(({ label, value }) => `${value} ${label}`);
  expect(shown(lists.getWeekList())).toEqual([
    '1 Sun',
    '2 Mon',
    '3 Tue',
    '4 Wed',
    '5 Thu',
    '6 Fri',
    '7 Sat',
  ]);
  // Keeps just the first and last of the twelve hours, at index 0 and 11.
  expect(shown(lists.getHourList()).filter((_, index) => index % 11 === 0)).toEqual([
    '0 12',
    '11 11',
  ]);
  expect(shown(lists.getHourList_es()).filter((_, index) => index % 23 === 0)).toEqual([
    '0 00',
    '23 23',
  ]);
  expect(shown(lists.getMinList())).toEqual(['0 00', '1 15', '2 30', '3 45']);
  expect(shown(lists.getAmPmList())).toEqual(['0 AM', '1 PM']);
});

it('gives every picker a column of its own', () => {
  // Marks an entry as a caller would; the next call must return a fresh one without the mark.
  lists.getIonHourList()[3].selected = true;
  expect(lists.getIonHourList()[3]).toEqual({ text: '03', value: 3, index: 3 });
});

it('follows language and week of the user', () => {
  const values = () => lists.weekList.map(({ value }) => value);
  // Set before the locale changes, since the list copies its labels when it is built.
  CommonLabel.SUN = 'Do';
  useLocale('es-MX');
  expect([appState.language, appState.local, lists.getIonHourCycle()]).toEqual([
    'es',
    'es-MX',
    'h23',
  ]);
  // With no user the week begins on Monday, value 2, and Sunday, value 1, moves to the end.
  expect(values()).toEqual([2, 3, 4, 5, 6, 7, 1]);
  expect(lists.weekList[6].label).toBe('Do');
  // A start day of 0 is Sunday and must not be mistaken for a missing one.
  lists.updateWeekList(user(0));
  expect(values()).toEqual([1, 2, 3, 4, 5, 6, 7]);
  useLocale('en-US');
  expect(lists.getIonHourCycle()).toBe('h12');
});
