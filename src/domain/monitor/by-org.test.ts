import { hasLowCompletion, orgBreakdown, type OrgLine, orgTree } from './by-org';
import type { MonitorOrgRow } from './monitored-task';

const org = (orgId: number, orgName: string, ...below: MonitorOrgRow[]): MonitorOrgRow => ({
  orgId,
  orgName,
  mobileMonitorTaskDetailOfOrgTypeByOrg: below,
});
const dairy = org(9, 'Dairy');
const a = org(5, 'A', dairy);
const b = org(6, 'B');
const c = org(7, 'C');
const groups = [org(3, 'West', b, a), org(4, 'East', c)];
const district = org(2, 'Lakeside', ...groups);

const written = ({ org, level, opens, departments }: OrgLine): string =>
  [`${org.orgName} ${level} ${opens ?? 'nothing'}`, ...departments.map(written)].join(' > ');
const STORES = ['B 5 detail', 'A 5 detail > Dairy 6 detail', 'C 5 detail'];

it.each<[number, MonitorOrgRow[], number | undefined, string[]]>([
  [1, [district], undefined, ['Own 1 nothing', 'Lakeside 2 district']],
  [1, [district], 2, ['Lakeside 3 detail', ...STORES]],
  [1, [district], 99, ['Own 1 nothing', 'Lakeside 2 district']],
  [2, [district], undefined, ['Own 2 detail']],
  [3, groups, undefined, ['Own 3 detail', ...STORES]],
  [4, [b, a, c], undefined, ['Own 4 detail', ...STORES]],
  [5, [dairy], undefined, ['Own 5 detail', 'Dairy 6 detail']],
])('shows a user of level %i their tree (case %#)', (own, below, districtId, expected) => {
  const data = {
    curParentorgId: 1,
    curParentorgName: 'Own',
    monitorTaskDetailsByOrgMap: { 1: below },
  };
  const { head, lines } = orgTree(data, { own, store: 5 }, districtId);
  expect([head, ...lines].map(written)).toEqual(expected);
});

it.each<[MonitorOrgRow, number, string, string[]]>([
  [district, 3, 'Store', ['A', 'B', 'C']],
  [groups[0], 4, 'Store', ['B', 'A']],
  [a, 5, 'Departments', ['Dairy']],
  [org(9, 'Dairy', org(10, 'Cheese')), 6, 'Store', ['Cheese']],
  [dairy, 6, 'Store', []],
])('breaks an organisation down (case %#)', (row, level, heading, names) => {
  const { labelKey, orgs } = orgBreakdown(row, level, 5);
  expect(labelKey).toMatch(new RegExp(`\\.${heading}$`));
  expect(orgs.map(({ orgName }) => orgName)).toEqual(names);
});

it.each([
  [59, true],
  [60, false],
  [undefined, false],
])('marks a completion of %j as low: %j', (completionPercent, isLow) =>
  expect(hasLowCompletion({ orgId: 1, completionPercent })).toBe(isLow),
);
