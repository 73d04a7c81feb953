/*
 * Checks how the sections of a landing become columns: their widths, the style their first
 * container may set, and what remains when modules are off.
 */
import type { DashboardSectionContainer } from '@app/domain/home/dashboard';
import { enabledLanding, homeColumns } from './home-columns';

const section = (...keys: string[]): DashboardSectionContainer[] =>
  keys.map((xhtml) => ({ xhtml }));

// Only two or three sections share the page; with 4 as the count, a section takes all 12 twelfths.
it.each([
  [1, [12]],
  [2, [6, 6]],
  [3, [4, 4, 4]],
  [4, [12]],
])('gives each of %i sections its share of the page', (sectionCount, widths) => {
  const sectionContainerList = widths.map(() => section('News'));
  const columns = homeColumns({ sectionCount, sectionContainerList });
  expect(columns.map(({ width }) => width)).toEqual(widths);
});

// The null section falls back to the usual width for two, 6, while `show33` gives the styled one
// 4.
it('lets the first container of a section decide, where it names a style', () => {
  const styled = { xhtml: 'News', gridStyle: 'dark', show33: true };
  const columns = homeColumns({ sectionCount: 2, sectionContainerList: [null, [styled]] });
  expect(columns).toEqual([
    { width: 6, styleClass: 'grid', containers: [] },
    { width: 4, styleClass: 'dark', containers: [styled] },
  ]);
});

// No module owns the containers in `kept`, so they stay even with everything off.
it('leaves out what belongs to a module that is off, and keeps the column', () => {
  const kept = section('KPI', 'UPC', 'Category', 'ExternalLink', 'HoursAndPay');
  const landing = {
    sectionCount: 2,
    sectionContainerList: [
      section('MySchedule', 'News', 'TemperatureSensors', 'MyReportTask', 'TAException'),
      [...kept, ...section('MyTaskToDo')],
    ],
  };
  const columns = homeColumns(enabledLanding(landing, () => false));
  expect(columns.map(({ containers }) => containers)).toEqual([[], kept]);
  expect(enabledLanding(landing, () => true)).toEqual(landing);
});
