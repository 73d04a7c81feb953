/*
 * Serves the team schedule: its first form, the departments of chosen stores and the shifts of a
 * week. The week text that initTeam writes is what findTeam later reads through namedWeek, and
 * both apply the same week option. Shifts come from the shared daily plan and are cut to their
 * working part before they are filtered and written as texts.
 */
import {
  chosenStoreIds,
  chosenStores,
  type TeamScheduleData,
  type TeamScheduleShift,
} from '@app/domain/schedule/team';
import { choices } from '../../choices';
import { dateText, dateTimeText } from '../../dates';
import { type LoggedInContext, refuse } from '../../operations';
import { labelsOf, mondayOf, namedWeek, type Shift, shiftsOn, timeOf, workIn } from './shifts';

/**
 * Users of one store start with all its departments. Users above store level start with their first store and no
 * departments.
 */
export function initTeam(_request: unknown, context: LoggedInContext): TeamScheduleData {
  const { store, session, configuration } = context;
  // With the week option "6" the app calls a week by its last day.
  const dayOfName = configuration['DISPLAY_WEEK_OPTION'] === '6' ? 6 : 0;
  // With option "6" this is Sunday, six days after Monday, and namedWeek goes back the same six
  // days.
  const thisWeek = timeOf({ date: mondayOf(store.day(0)) }, 24 * dayOfName);
  const stores = store.storesOf(session.focus.org);
  const departments = stores.length === 1 ? choices(store.company.departments) : [];
  return {
    message: '',
    selectWeekFirstDayStr: dateText(thisWeek, session.person),
    storeList: choices(stores).map((one) => ({ ...one, orgTypeItemList: departments })),
    selectedStoreIdList: [stores[0].id],
    selectedOrgTypeIdList: departments.map(({ value }) => value),
    teamScheduleList: [],
    weeklyTeamScheduleList: [],
  };
}

export function findDepartments(
  request: TeamScheduleData,
  { store }: LoggedInContext,
): TeamScheduleData {
  // The test below compares by identity, so it relies on chosenStores giving back objects from
  // this request's own list.
  const chosen = chosenStores(request);
  const orgTypeItemList = choices(store.company.departments);
  return {
    message: '',
    storeList: request.storeList?.map((one) =>
      chosen.includes(one) ? { ...one, orgTypeItemList } : one,
    ),
  };
}

/**
 * The reply repeats the request, so credential is taken out first.
 */
export function findTeam(
  { credential, ...request }: TeamScheduleData,
  context: LoggedInContext,
): TeamScheduleData {
  const { store, session } = context;
  // Chosen ids count only if they are among the stores that the user's session covers.
  const stores = store
    .storesOf(session.focus.org)
    .filter(({ id }) => chosenStoreIds(request).map(Number).includes(id));
  if (!stores.length) return refuse('Please select one of your stores.');
  const departments = (request.selectedOrgTypeIdList ?? []).map(Number);
  // A shift with a null department counts as 0, so it shows only if the request lists 0.
  const isAsked = (shift: Shift) =>
    stores.some(({ id }) => id === shift.store) && departments.includes(shift.department ?? 0);
  // Leave is cut off first: 8 to 16 with leave from 13 becomes 8 to 13, and full leave gives no
  // entry.
  const days = namedWeek(request.selectWeekFirstDayStr ?? '', context).map((date) =>
    shiftsOn(store, date)
      .flatMap(workIn)
      .filter(isAsked)
      .map((shift) => teamShift(shift, context)),
  );
  return { ...request, message: '', teamScheduleList: days.flat(), weeklyTeamScheduleList: days };
}

function teamShift(shift: Shift, { store, session }: LoggedInContext): TeamScheduleShift {
  const { storeNameOnly, orgTypeName } = labelsOf(store, shift);
  return {
    associateId: shift.person.id,
    hrId: shift.person.id,
    associateName: shift.person.name,
    startTimeStr: dateTimeText(timeOf(shift, shift.start), session.person),
    endTimeStr: dateTimeText(timeOf(shift, shift.end), session.person),
    storeName: storeNameOnly,
    indivEjcList: [{ ejcName: orgTypeName }],
  };
}
