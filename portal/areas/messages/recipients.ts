/*
 * Offers the people and lists that a mail can go to, and turns the chosen contacts into people
 * when it is sent. Contacts are found by searching names or by browsing from level to
 * organizations to departments to people, where each step returns a copy of the draft with the
 * next list filled in. An associate and a distribution list share one shape and differ in which of
 * the two ids is not 0, so neither a person nor a list may have the id 0.
 */
import { getItemsByIds, isSameValue } from '@app/common/records';
import { folded } from '@app/common/search';
import type {
  ComposeMessageData,
  MessageEmailItem,
  MessageRecipientItem,
} from '@app/domain/messages/compose';
import { addressedTo, isSameRecipient } from '@app/domain/messages/recipients';
import { choices } from '../../choices';
import type { LoggedInContext } from '../../operations';
import { DEPARTMENT_LEAD, DISTRICT_LEVEL, type Person, type Store, STORE_LEVEL } from '../../store';
import { permissionsOf } from '../session/permissions';

const LEVELS = [
  { value: DISTRICT_LEVEL, label: 'District' },
  { value: STORE_LEVEL, label: 'Store' },
];

/**
 * A list stores no members but a test that is applied to the company's people at sending time, so
 * a change of position or store takes effect with the next mail.
 */
const DISTRIBUTIONS = [
  {
    id: 1,
    name: 'All department leads',
    holds: ({ position }: Person) => position === DEPARTMENT_LEAD,
  },
  { id: 2, name: 'Maple Street team', holds: ({ store }: Person) => store === 118 },
];

export const KNOWN_ADDRESSES: MessageEmailItem[] = [
  { mailAddress: 'dispatch@lakeside-dairy.example', name: 'Dispatch, Lakeside Dairy' },
  { mailAddress: 'facilities@kerova.example', name: 'Facilities, Kerova' },
  { mailAddress: 'm.alvarez@northfarms.example', name: 'Álvarez, Marta' },
  { mailAddress: 'payroll@kerova.example', name: 'Payroll, Kerova' },
  { mailAddress: '24h-service@coldline.example', name: 'Service, Coldline' },
];

function contactOf({ company }: Store, person: Person): MessageRecipientItem {
  return {
    associateId: person.id,
    distributionId: 0,
    indivId: person.id,
    displayName: person.name,
    roleName: company.positions.find(({ id }) => id === person.position)?.name,
    selected: false,
  };
}

/**
 * Without the permission there are no lists, neither in a new draft nor among the search results.
 */
export function distributionsOf(person: Person): MessageRecipientItem[] {
  if (!permissionsOf(person).includes('EEM_USE_DISTRIBUTION')) return [];
  return DISTRIBUTIONS.map(({ id, name }) => ({
    associateId: 0,
    distributionId: id,
    indivId: 0,
    displayName: name,
    roleName: 'Distribution list',
    selected: false,
  }));
}

/** The people behind the draft's contacts, each once. Distribution lists leave out the sender. */
export function peopleOf(draft: ComposeMessageData, { store, session }: LoggedInContext): Person[] {
  // A contact reaches a person directly or through a list. Only the second way excludes the
  // sender, so people can still pick themselves by name.
  const reaches = ({ associateId, distributionId }: MessageRecipientItem, person: Person) =>
    isSameValue(associateId, person.id) ||
    (person !== session.person &&
      !!DISTRIBUTIONS.find(({ id }) => isSameValue(id, distributionId))?.holds(person));
  const contacts = addressedTo(draft);
  // Goes through the people and not the contacts, so somebody picked by name who is also on a
  // chosen list comes up once.
  return store.company.people.filter((person) => contacts.some((one) => reaches(one, person)));
}

export function search(
  draft: ComposeMessageData,
  { store, session }: LoggedInContext,
): ComposeMessageData {
  // Every word must occur somewhere in the name, in any order, so "first last" and "last, first"
  // find the same person. Splitting an empty text gives one empty word, which every name contains,
  // so an empty search finds everybody.
  const words = folded(draft.credential?.paramString5).split(/[ ,]+/);
  const searchingItems = [
    ...store.company.people.map((person) => contactOf(store, person)),
    ...distributionsOf(session.person),
  ].filter(({ displayName }) => words.every((word) => folded(displayName).includes(word)));
  const known = draft.associateSelection ?? [];
  // Only new finds are appended. Contacts already in the draft stay as they are, since a fresh
  // item would come with `selected: false` and lose the sender's choice.
  const added = searchingItems.filter((found) => !known.some((one) => isSameRecipient(one, found)));
  return {
    ...draft,
    associateSelection: [...known, ...added],
    dto: { ...draft.dto, searchingItems },
  };
}

/** The organizations of the chosen level. At first, the sender's own is chosen. */
export function changeOrgLevel(
  draft: ComposeMessageData,
  { store, session }: LoggedInContext,
): ComposeMessageData {
  const level = Number(draft.orgLevelForSelectOrg ?? STORE_LEVEL);
  const orgList = choices(store.company.orgs.filter((org) => org.level === level));
  // Looked up within the level's list, so nothing is preselected if the sender's organization is
  // on another level.
  const own = getItemsByIds(orgList, session.focus.org.id);
  return {
    ...draft,
    orgLevelList: LEVELS,
    orgLevelForSelectOrg: level,
    orgList,
    selectedOrgsList: own.map(({ value }) => value),
  };
}

/** The organization types are the departments that have people in the chosen organizations. */
export function changeOrg(
  draft: ComposeMessageData,
  { store }: LoggedInContext,
): ComposeMessageData {
  // Holds one entry per person, with repeats and gaps; it serves only to test which departments
  // occur, so the result has each department once.
  const staffed = peopleOfOrgs(store, draft).map(({ department }) => department);
  const orgTypeList = choices(store.company.departments.filter(({ id }) => staffed.includes(id)));
  return { ...draft, orgTypeList };
}

export function listContacts(
  draft: ComposeMessageData,
  { store }: LoggedInContext,
): ComposeMessageData {
  const departments = (draft.selectedOrgTypeList ?? []).map(Number);
  const chosen = addressedTo(draft);
  const catactAssociateSelection = peopleOfOrgs(store, draft)
    .filter(({ department }) => !departments.length || departments.includes(department ?? 0))
    .map((person) => contactOf(store, person))
    .map((contact) => ({
      ...contact,
      selected: chosen.some((one) => isSameRecipient(one, contact)),
    }))
    .sort((one, other) => one.displayName.localeCompare(other.displayName));
  return { ...draft, dto: { ...draft.dto, catactAssociateSelection } };
}

/** The people of the chosen organizations; without a choice, everybody. */
function peopleOfOrgs(store: Store, { selectedOrgsList }: ComposeMessageData): Person[] {
  // A missing selection makes the test undefined for each organization, which leaves `orgs` empty
  // just like an empty selection does.
  const orgs = store.company.orgs.filter(({ id }) => selectedOrgsList?.map(Number).includes(id));
  // An organization brings its stores along, so choosing a district also reaches the people whose
  // home is one of its stores. Homes are compared by object identity.
  const reached = orgs.flatMap((org) => [org, ...store.storesOf(org)]);
  return store.company.people.filter(
    (person) => !orgs.length || reached.includes(store.homeOrg(person)),
  );
}
