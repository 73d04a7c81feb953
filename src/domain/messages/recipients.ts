import { getItemsByIds, isNoId, isSameValue } from '@app/common/records';
import type { ComposeMessageData, MessageEmailItem, MessageRecipientItem } from './compose';

/** The number of characters from which on recipients are searched. */
export const MIN_SEARCH_LENGTH = 3;

const IDS = ['associateId', 'distributionId', 'indivId'] as const;

export type ReceiverType = 'Contact' | 'E-Mail' | '';

/** How a new mail is addressed at first, and whether the user may change that. */
export function receiverRule(may: (permission: string) => boolean): {
  type: ReceiverType;
  canChoose: boolean;
} {
  const mayEmail = may('EEM_MSG_SEND_EMAIL');
  if (!may('EEM_MSG_CM_ONLY_SEND_EMAIL')) return { type: 'Contact', canChoose: mayEmail };
  return { type: mayEmail ? 'E-Mail' : '', canChoose: false };
}

export function isSameRecipient(one: MessageRecipientItem, other: MessageRecipientItem): boolean {
  return one === other || IDS.some((id) => !isNoId(one[id]) && isSameValue(one[id], other[id]));
}

/** Identifies a contact in chips and pickers. */
export function recipientKey(contact: MessageRecipientItem): string {
  const id = idOf(contact);
  return id ? `${id}:${contact[id]}` : contact.displayName;
}

/** The first of the fields that tell a contact from all others. */
function idOf(contact: MessageRecipientItem): (typeof IDS)[number] | undefined {
  return IDS.find((name) => !isNoId(contact[name]));
}

/** The distribution lists that came with a new mail, as far as the user may write to them. */
export function offeredLists({
  dto,
  permMobiDist,
  permDist,
}: ComposeMessageData): MessageRecipientItem[] {
  const lists = [
    ...((permMobiDist && dto?.mobiDistList) || []),
    ...((permDist && dto?.noMobiDistList) || []),
  ];
  return lists.filter(
    (list, index) => index === lists.findIndex((one) => isSameRecipient(one, list)),
  );
}

/** The contacts that get the mail. The list also holds those that a search has only found. */
export function addressedTo({ associateSelection }: ComposeMessageData): MessageRecipientItem[] {
  return (associateSelection ?? []).filter(({ selected }) => selected);
}

/** Adds contacts to the recipients, each only once and the newest last. */
export function withContacts(
  draft: ComposeMessageData,
  contacts: readonly MessageRecipientItem[],
): ComposeMessageData {
  let list = draft.associateSelection ?? [];
  for (const contact of contacts) {
    const known = list.find((entry) => isSameRecipient(entry, contact));
    if (known?.selected) continue;
    list = [...list.filter((entry) => entry !== known), { ...contact, ...known, selected: true }];
  }
  return { ...draft, associateSelection: list };
}

/** The recipients after a picker has listed these contacts. Those that it did not list stay. */
export function withPicked(
  draft: ComposeMessageData,
  listed: readonly MessageRecipientItem[],
): ComposeMessageData {
  const unticked = listed.filter(({ selected }) => !selected);
  const ticked = listed.filter((contact) => contact.selected && idOf(contact));
  return withContacts(unticked.reduce(withoutContact, draft), ticked);
}

export function withoutContact(
  draft: ComposeMessageData,
  contact: MessageRecipientItem,
): ComposeMessageData {
  const others = draft.associateSelection?.filter((entry) => !isSameRecipient(entry, contact));
  return { ...draft, associateSelection: others };
}

/** The reply to a search, with the recipients as the user has them by now. */
export function afterSearch(
  reply: ComposeMessageData,
  current: ComposeMessageData,
): ComposeMessageData {
  const found = reply.associateSelection?.map((entry) => ({ ...entry, selected: false }));
  return withContacts({ ...reply, associateSelection: found }, addressedTo(current));
}

/**
 * The draft as it is sent: without what was only searched, and with the recipients always in the same order. The same
 * mail has then the same content, however its recipients were chosen, and one that is sent again after a lost reply is
 * recognized.
 */
export function withoutSearch(draft: ComposeMessageData): ComposeMessageData {
  const associateSelection = addressedTo(draft).sort((one, other) =>
    recipientKey(one).localeCompare(recipientKey(other)),
  );
  return { ...draft, associateSelection, dto: { ...draft.dto, searchingItems: null } };
}

/** Removes selected organizations and types that are no longer on offer. */
export function withOfferedChoices(draft: ComposeMessageData): ComposeMessageData {
  const offered = (list: ComposeMessageData['orgList'], chosen: unknown) =>
    getItemsByIds(list, chosen ?? []).map(({ value }) => value);
  return {
    ...draft,
    selectedOrgsList: offered(draft.orgList, draft.selectedOrgsList),
    selectedOrgTypeList: offered(draft.orgTypeList, draft.selectedOrgTypeList),
  };
}

/** The known addresses that begin with the typed text, or whose names do. */
export function matchingAddresses(
  known: readonly MessageEmailItem[],
  typed: string,
): MessageEmailItem[] {
  const start = typed.trim();
  if (start.length < MIN_SEARCH_LENGTH) return [];
  return known.filter((entry) =>
    [entry.mailAddress, entry.name].some((one) => one?.startsWith(start)),
  );
}

/** The selected addresses and those typed with commas or semicolons, without repeats. */
export function externalAddresses(known: readonly MessageEmailItem[], typed: string): string[] {
  const chosen = known.filter(({ selected }) => selected).map(({ mailAddress }) => mailAddress);
  const all = [...chosen, ...typed.split(/[,;]/)].map((address) => address.trim());
  return [...new Set(all.filter(Boolean))];
}
