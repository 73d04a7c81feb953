import { isMissing } from '@app/common/blank';
import type { MonitorReassignData as Form } from './monitored-task';

type Id = number | string;

/** The messages for missing entries, as text keys by field. */
export type ReassignErrors = Partial<
  Record<'person' | 'level' | 'org' | 'departments' | 'position', string>
>;

/* Each choice determines the options of those below it, so a change clears them. */
const NO_PERSON: Form = {
  isSelectPersonWithSelectRole: false,
  designatedEmpListForRole: [],
  selectedDesignatedEmpIdForRole: null,
};
const NO_POSITIONS: Form = {
  ...NO_PERSON,
  positionItemListForReassign: [],
  selectedPositionIdForReassign: null,
};

/** The form as it is opened. If nobody has the current role, it starts with the choice of another role. */
export function openedForm(form: Form): Form {
  const shown = form.orgItemListForReassignForShow;
  return withOnlyOrg({
    ...form,
    isSelectPersonWithCurrentRole:
      !!form.isSelectPersonWithCurrentRole && !!form.designatedEmpList?.length,
    orgItemListForReassignForShow: shown?.length ? shown : form.orgItemListForReassign,
  });
}

export function needsOrgs(form: Form): boolean {
  return (
    !form.isSelectPersonWithCurrentRole &&
    !isMissing(form.selectedOrgLevelIdForReassign) &&
    !form.orgItemListForReassignForShow?.length
  );
}

export function withLevel(form: Form, level: Id): Form {
  return {
    ...form,
    ...NO_POSITIONS,
    selectedOrgLevelIdForReassign: level,
    orgItemListForReassignForShow: [],
    selectedOrgIdForReassign: null,
    orgTypeItemListForReassign: [],
    selectedOrgTypeIdsForReassign: null,
  };
}

export function withOrgsOfLevel(form: Form, reply: Form): Form {
  const { orgItemListForReassign: orgs, selectedOrgIdForReassign: named } = reply;
  return withOnlyOrg({
    ...form,
    orgItemListForReassign: orgs ?? form.orgItemListForReassign,
    orgItemListForReassignForShow: reply.orgItemListForReassignForShow ?? orgs ?? [],
    orgTypeItemListForReassign: reply.orgTypeItemListForReassign ?? [],
    positionItemListForReassign: reply.positionItemListForReassign ?? [],
    selectedOrgIdForReassign: isMissing(named) ? form.selectedOrgIdForReassign : named,
  });
}

export function withOrg(form: Form, org: Id): Form {
  return { ...form, ...NO_PERSON, selectedOrgIdForReassign: org };
}

export function withDepartments(form: Form, departments: Id[]): Form {
  return { ...form, ...NO_POSITIONS, selectedOrgTypeIdsForReassign: departments };
}

export function withPosition(form: Form, position: Id): Form {
  return { ...form, ...NO_PERSON, selectedPositionIdForReassign: position };
}

export function withPersonType(form: Form, isSelectPersonWithSelectRole: boolean): Form {
  return { ...form, ...NO_PERSON, isSelectPersonWithSelectRole };
}

/** The fields for another role that have options so far. */
export function shownFields(form: Form) {
  const hasLevel = !isMissing(form.selectedOrgLevelIdForReassign);
  const hasOrg = hasLevel && !isMissing(form.selectedOrgIdForReassign);
  return {
    org: hasLevel && !!form.orgItemListForReassignForShow?.length,
    departments: hasOrg && !!form.orgTypeItemListForReassign?.length,
    position: hasOrg && !!form.positionItemListForReassign?.length,
    person: !isMissing(form.selectedPositionIdForReassign),
  };
}

/**
 * The messages for what is still missing. No department at all is a valid choice, and for another role the person is
 * optional.
 */
export function reassignErrors(form: Form): ReassignErrors {
  if (form.isSelectPersonWithCurrentRole)
    return isMissing(form.selectedDesignatedEmpId) ? { person: 'common.employeeisrequired' } : {};
  const shown = shownFields(form);
  const lacks = {
    org: isMissing(form.selectedOrgIdForReassign),
    departments: !!form.orgTypeItemListForReassign?.length && !form.selectedOrgTypeIdsForReassign,
    position: isMissing(form.selectedPositionIdForReassign),
  };
  const messages = {
    org: 'supervisor.TaskEscalate.orgisrequired',
    departments: 'supervisor.TaskEscalate.orgtypeisrequired',
    position: 'supervisor.TaskEscalate.positionisrequired',
  };
  const missing = (['org', 'departments', 'position'] as const).filter((field) => lacks[field]);
  const visible = missing.filter((field) => shown[field]);
  if (visible.length || !missing.length)
    return Object.fromEntries(visible.map((field) => [field, messages[field]]));
  // If the field with the mistake is hidden, the message is shown at the level, which is always visible.
  const hasLevel = !isMissing(form.selectedOrgLevelIdForReassign);
  return { level: hasLevel ? messages[missing[0]] : 'supervisor.TaskEscalate.orglevelisrequired' };
}

function withOnlyOrg(form: Form): Form {
  const orgs = form.orgItemListForReassignForShow ?? [];
  if (orgs.length !== 1 || !isMissing(form.selectedOrgIdForReassign)) return form;
  return { ...form, selectedOrgIdForReassign: orgs[0].value };
}
