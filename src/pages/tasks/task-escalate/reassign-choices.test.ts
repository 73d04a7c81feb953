/*
 * Checks how the options for reassigning a task follow from the user's level and from earlier
 * choices, and how last names fall into groups of letters. The cases about choices build a fresh
 * ReassignChoices from one sample, change it through its methods and signals, and compare the
 * labels or ids that remain. No component is created, since signals and computed values also work
 * without one.
 */
import type { TaskEscalateData } from '@app/domain/tasks/reassign';
import { isInGroup } from './matching-associates';
import { ReassignChoices } from './reassign-choices';

/**
 * A smaller number is a higher level: the district (3) is above the store (5), and the department
 * (6) is below it.
 */
const DISTRICT = 3;
const STORE = 5;
const DEPARTMENT = 6;

const sample = (more: TaskEscalateData = {}): TaskEscalateData => ({
  currentOrgLevel: DISTRICT,
  unitOrgLevel: STORE,
  orgLevels: [
    { id: 1, name: 'Company' },
    { id: DISTRICT, name: 'District', description: '0' },
    { id: STORE, name: 'Store' },
    { id: DEPARTMENT, name: 'Department' },
  ],
  orgs: [
    { orgId: 20, orgName: 'Lakeside', orgLevelId: DISTRICT },
    { orgId: 118, orgName: 'Maple Street', orgLevelId: STORE },
    { orgId: 121, orgName: 'Dunvale', orgLevelId: STORE },
  ],
  orgTypes: [
    { id: 2, name: 'Dairy', idString: ',6,' },
    { id: 9, name: 'Large', idString: ',15,' },
  ],
  positions: [
    { id: 1, name: 'Associate', idString: '6' },
    { id: 3, name: 'Manager', idString: '5' },
  ],
  ...more,
});

const labels = (options: readonly { label: string }[]) => options.map(({ label }) => label);

// Level 3 is below 5 in number, so the user is asked and no organization is offered until a level
// is chosen. Level 6 leaves no id with 6 <= id <= 5, yet the constructor chooses store level
// itself, so the stores are listed.
it.each([
  [DISTRICT, true, ['District', 'Store'], []],
  [STORE, false, ['Store'], ['Maple Street', 'Dunvale']],
  [DEPARTMENT, false, [], ['Maple Street', 'Dunvale']],
])('a user of level %i chooses first on which level: %s', (currentOrgLevel, asks, levels, orgs) => {
  const choices = new ReassignChoices(sample({ currentOrgLevel }));
  expect(choices.asksTopLevel).toBe(asks);
  expect(labels(choices.topLevels)).toEqual(levels);
  expect(labels(choices.orgs())).toEqual(orgs);
});

// The district gets both types through its description "0". For the store, ",5," is not found in
// ",15,", because the commas keep 5 from matching a part of 15.
it.each([
  [DISTRICT, ['Dairy', 'Large'], []],
  [STORE, [], ['Manager']],
  [DEPARTMENT, ['Dairy'], ['Associate']],
])('level %i has the types %j and the positions %j', (level, types, positions) => {
  const choices = new ReassignChoices(sample());
  choices.chooseOrgLevel(String(level));
  expect(labels(choices.offeredTypes())).toEqual(types);
  expect(labels(choices.offeredPositions())).toEqual(positions);
  expect(choices.asksOrgTypes()).toBe(level !== STORE);
});

it('another level takes back the choices that it does not offer', () => {
  const choices = new ReassignChoices(sample());
  choices.chooseTopLevel('3');
  choices.org.set('20');
  choices.chooseOrgLevel('6');
  choices.orgTypes.set(['2']);
  choices.positions.set(['1']);

  // Organization 20 belongs to level 3 and is dropped, while level 6 stays because it is not above
  // 5.
  choices.chooseTopLevel('5');
  expect(choices.org()).toBeUndefined();
  expect(choices.orgLevel()).toBe('6');
  expect([choices.orgTypes(), choices.positions()]).toEqual([[], []]);
  expect(labels(choices.offeredPositions())).toEqual(['Associate']);
  choices.org.set('118');
  choices.chooseOrgLevel('5');
  expect(choices.org()).toBe('118');
});

it("begins with the portal's choices", () => {
  // The constructor sets 121 before it chooses store level, and the value survives because 121 is
  // among the stores.
  const choices = new ReassignChoices(sample({ currentOrgLevel: STORE, orgIds: '121' }));
  expect(choices.org()).toBe('121');
});

// Case makes no difference, a missing last name counts as "abcd", and "Å" is not taken for "a".
it.each([
  ['abcd', 'Doyle', true],
  ['abcd', 'doyle', true],
  ['efgh', 'Doyle', false],
  ['abcd', undefined, true],
  ['efgh', undefined, false],
  ['tuvwxyz', '', true],
  ['abcd', 'Ångström', false],
])('the group "%s" has %s: %s', (letters, lastName, isIn) =>
  expect(isInGroup(letters, { lastName })).toBe(isIn),
);
