/*
 * Fills the form in which a visitor picks organisations by level. The first function builds the
 * start state, with the levels and departments to choose from and no organisations yet; the second
 * fills the organisation list once a level is chosen.
 */
import type { OrgSelector } from '@app/domain/session/profile-operations';
import { choices } from '../../../choices';
import type { LoggedInContext } from '../../../operations';
import { DISTRICT_LEVEL, STORE_LEVEL } from '../../../store';

const LEVEL_NAMES: Partial<Record<number, string>> = {
  [DISTRICT_LEVEL]: 'District',
  [STORE_LEVEL]: 'Store',
};

export function initOrgSelector(
  _credential: unknown,
  { store, session }: LoggedInContext,
): OrgSelector {
  const { departments } = store.company;
  // Levels above the visitor's current focus are dropped.
  const levels = [DISTRICT_LEVEL, STORE_LEVEL].filter((level) => level >= session.focus.org.level);
  // Sub-department values are the department id times ten plus the position: the third one of
  // department 2 gets 22. They stay distinct while a department has at most ten.
  return {
    message: '',
    orgLevelList: levels.map((value) => ({ value, label: LEVEL_NAMES[value] ?? '' })),
    selectedOrgLevel: null,
    orgList: [],
    selectedOrgsList: [],
    deptOrgTypeList: choices(departments),
    selectedDeptOrgTypeList: [],
    subDeptOrgTypeList: departments.flatMap(({ id, sub }) =>
      sub.map((label, index) => ({ value: id * 10 + index, label })),
    ),
    selectedSubDeptOrgTypeList: [],
  };
}

export function changeOrgLevelForOrg(
  selector: OrgSelector,
  { store, session }: LoggedInContext,
): OrgSelector {
  const { org } = session.focus;
  // At the focus's own level the only choice is the focus itself; otherwise its stores are listed.
  const orgs = Number(selector.selectedOrgLevel) === org.level ? [org] : store.storesOf(org);
  const orgList = choices(orgs);
  return { ...selector, message: '', orgList, selectedOrgsList: [] };
}
