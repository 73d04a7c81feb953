/*
 * Checks which days a supervisor's list covers and how its first query is made, on both sides of
 * level 21, from which the last day may stay open. The level lives in shared app state, so it is
 * reset after each test.
 */
import { afterEach, expect, it } from 'vitest';
import { appState } from '@app/common/app-state';
import { movedWindow, openedList, windowOf, withWindow } from './list-window';

/**
 * Months count from 0, so this is 10 March: 7 days back is 3 March, and 60 ahead is 9 May.
 */
const today = new Date(2026, 2, 10);
const atLevel = (level?: number) =>
  (appState.configurationOverrides = level ? { NEED_SEVER_CODE_VERSION: level } : {});
afterEach(() => atLevel());

it.each([
  [undefined, {}, ['2026-03-03', '2026-05-09']],
  [20, { startDate: '03/01/2026', endDate: '' }, ['2026-03-01', '2026-05-09']],
  [21, { startDate: '03/01/2026', endDate: null }, ['2026-03-01']],
  [21, { endDate: '03/31/2026' }, ['2026-03-03', '2026-03-31']],
])('at level %s the list of %o covers %o', (level, data, expected) => {
  atLevel(level);
  expect(windowOf(data, today)).toEqual(expected);
});

it('leaves an end that is open open, in queries and in steps by a month', () => {
  atLevel(21);
  const data = openedList({ startDate: '01/31/2026', endDate: '' });
  expect(data).toMatchObject({ startDate: '01/31/2026', endDate: '', sortById: 0 });
  // February 2026 has no 31st, so the start runs on to 3 March. The end date put in here must be
  // cleared by the open window.
  const next = withWindow({ ...data, endDate: '02/01/2026' }, movedWindow(windowOf(data), 1));
  expect(next).toMatchObject({ startDate: '03/03/2026', endDate: '' });
});

it('asks an older portal for single values, and for no organisation of another visit', () => {
  atLevel(19);
  const data = openedList({ requestTypeId: 6, orgSelector: { selectedOrgsList: [118] } });
  expect(data).toMatchObject({ requestTypeId: 6, statusId: 0, orgSelector: undefined });
});
