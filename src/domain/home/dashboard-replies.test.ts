/*
 * Pins down which portal replies the dashboard takes as well formed, with casts standing in for
 * replies that break the declared types.
 */
import type { DashboardSectionContainer, Landing, Sow2Data } from './dashboard';
import { isValidLanding, isValidSow2Data } from './dashboard-replies';

const landing = (...kinds: unknown[]): Landing => ({
  sectionContainerList: [kinds.map((xhtml) => ({ xhtml }) as DashboardSectionContainer)],
});

it.each([
  ['none', null, false],
  ['an empty one', landing(), true],
  ['one whose containers have no readable kind', landing(7, null), false],
  ['one with a readable container', landing(7, 'News'), true],
])('judges a landing: %s', (_name, reply, isValid) => {
  expect(isValidLanding(reply)).toBe(isValid);
});

it.each<[string, (name: unknown) => object]>([
  ['a report', (name) => ({ reportTasksArray: { 1: [{ name }] } })],
  [
    'a monitored task',
    (sopName) => ({
      mobileMonitorTaskEntryMap: { 5: { myTasksDetailsMap: { 1: [{ sopName }] } } },
    }),
  ],
])('refuses a record as the name of %s, but no number and no missing name', (_task, reply) => {
  // The check walks through the numbered group, and for monitored tasks through container 5 first,
  // down to the single task. There 7 and null pass, since only a record would be shown as "[object
  // Object]".
  const isValid = (name: unknown) => isValidSow2Data(reply(name) as Sow2Data);
  expect([{ text: 'Milk' }, 7, null].map(isValid)).toEqual([false, true, true]);
});
