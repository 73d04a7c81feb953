/*
 * Checks the form that reassigns a task, from its opening through each choice to its validation. A
 * choice clears what depends on it, and a new level leaves the form without organizations until a
 * reply supplies them. Each step returns a new form, so the cases can share one filled form.
 */
import type { MonitorReassignData as Form } from './monitored-task';
import {
  needsOrgs,
  openedForm,
  reassignErrors,
  withDepartments,
  withLevel,
  withOrg,
  withOrgsOfLevel,
  withPosition,
} from './reassign-form';

const options = (...values: number[]) => values.map((value) => ({ value, label: `${value}` }));
const FILLED: Form = {
  selectedOrgLevelIdForReassign: 5,
  orgItemListForReassignForShow: options(1, 2),
  selectedOrgIdForReassign: 1,
  orgTypeItemListForReassign: options(3),
  selectedOrgTypeIdsForReassign: [],
  positionItemListForReassign: options(4),
  selectedPositionIdForReassign: 4,
  isSelectPersonWithSelectRole: true,
  designatedEmpListForRole: options(8),
  selectedDesignatedEmpIdForRole: 8,
};

// The list of people is absent, which turns the current role off. The list to show is absent too,
// so the full list with its single entry takes its place.
it('opens on the only organisation, and on a new role where nobody has the current one', () => {
  const form = openedForm({
    isSelectPersonWithCurrentRole: true,
    orgItemListForReassign: options(7),
  });
  expect(form).toMatchObject({ isSelectPersonWithCurrentRole: false, selectedOrgIdForReassign: 7 });
});

// A new organization keeps position 4, while a new level or department clears it together with its
// options.
it.each<[string, Form, number | null]>([
  ['level', withLevel(FILLED, 6), null],
  ['organisation', withOrg(FILLED, 2), 4],
  ['department', withDepartments(FILLED, [3]), null],
  ['position', withPosition(FILLED, 9), 9],
])('forgets the person with a new %s', (_, form, position) =>
  expect(form).toMatchObject({
    selectedPositionIdForReassign: position,
    isSelectPersonWithSelectRole: false,
    selectedDesignatedEmpIdForRole: null,
  }),
);

// A single organization is chosen at once. With two, the one named in the reply is taken, and an
// empty text names none.
it.each<[Form, number | null]>([
  [{ orgItemListForReassign: options(1) }, 1],
  [{ orgItemListForReassignForShow: options(1, 2), selectedOrgIdForReassign: 2 }, 2],
  [{ orgItemListForReassignForShow: options(1, 2), selectedOrgIdForReassign: '' }, null],
])('takes the organisations of a level from %j', (reply, org) => {
  const form = withLevel(FILLED, 6);
  expect(needsOrgs(form)).toBe(true);
  expect(withOrgsOfLevel(form, reply).selectedOrgIdForReassign).toBe(org);
});

// An empty list of departments is a valid answer, but null is none. Without an organization the
// position is hidden, so only 'org' is reported. After a change of departments the position is
// missing and has no options to show, so its message moves to the level. With the current role,
// only the person counts.
it.each<[Form, string[]]>([
  [FILLED, []],
  [{ ...FILLED, selectedDesignatedEmpIdForRole: null, selectedOrgLevelIdForReassign: null }, []],
  [
    { ...FILLED, selectedOrgTypeIdsForReassign: null, selectedPositionIdForReassign: -1 },
    ['departments', 'position'],
  ],
  [{ ...FILLED, selectedOrgIdForReassign: 0, selectedPositionIdForReassign: '' }, ['org']],
  [withDepartments(FILLED, [3]), ['level']],
  [{}, ['level']],
  [{ isSelectPersonWithCurrentRole: true }, ['person']],
  [{ isSelectPersonWithCurrentRole: true, selectedDesignatedEmpId: 8 }, []],
])('says what is missing at a field on the screen (case %#)', (form, fields) =>
  expect(Object.keys(reassignErrors(form))).toEqual(fields),
);
