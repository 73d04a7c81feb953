/*
 * Keeps the list of contents banned from chat and lets people with the right permission change it.
 * Saving and updating share one set of objections, deleting checks the permission itself, and
 * reading asks for none. The changes are made in place, so the code relies on the store handing
 * out the same array each time.
 */
import { isSameValue } from '@app/common/records';
import type { ChatOperations } from '@app/domain/chat/operations';
import type { ChatContentBlacklistItem } from '@app/domain/chat/outgoing-text';
import { DONE, type LoggedInContext, type Operations, refuse } from '../../operations';
import { permissionsOf } from '../session/permissions';

type BlacklistOperations = Pick<
  ChatOperations,
  Extract<keyof ChatOperations, `${string}Blacklist`>
>;

const NOT_PERMITTED = 'You may not change the filter.';
const GONE = 'This entry has been deleted.';

/** Entries that the company bans from every chat. */
const blacklist = (): ChatContentBlacklistItem[] => [
  { id: 1, type: 1, content: '🍺' },
  { id: 2, type: 2, content: 'slacker' },
];

/**
 * Counts apart from the list, so that a deletion does not free an id for reuse. It starts at 2,
 * and the first saved entry gets 3.
 */
const lastId = () => ({ value: blacklist().length });

function mayManage({ session }: LoggedInContext): boolean {
  return permissionsOf(session.person).includes('MOBILE_COMMUNITY_MANAGE');
}

/** Why an entry cannot be saved; undefined if it can. */
function objection({ id, content }: ChatContentBlacklistItem, context: LoggedInContext) {
  if (!mayManage(context)) return NOT_PERMITTED;
  if (!content?.trim()) return 'The entry is empty.';
  // The trimmed text is compared, as that is what gets stored. The entry itself is left out, so an
  // update that changes only the type is not refused as a duplicate. The type plays no part: the
  // same text cannot be listed under two types.
  const isListed = context.store
    .records(blacklist)
    .some((entry) => entry.content === content.trim() && !isSameValue(entry.id, id));
  return isListed ? 'This is on the list already.' : undefined;
}

/**
 * The id is left out, so an update cannot overwrite the stored one.
 */
const fieldsOf = ({ type, content }: ChatContentBlacklistItem) => ({
  type: Number(type),
  content: content.trim(),
});

export const blacklistOperations: Operations<BlacklistOperations> = {
  // Without a type, or with 0, the whole list is returned.
  getChatContentBlacklist: ({ paramInt1 }, { store }) => ({
    message: '',
    chatContentBlacklist: store
      .records(blacklist)
      .filter(({ type }) => !paramInt1 || isSameValue(type, paramInt1)),
  }),
  saveChatContentToBlacklist: (entry, context) => {
    const reason = objection(entry, context);
    if (reason) return refuse(reason);
    const { store } = context;
    store.records(blacklist).push({ id: ++store.records(lastId).value, ...fieldsOf(entry) });
    return DONE;
  },
  updateChatContentToBlacklist: (entry, context) => {
    // An entry deleted in the meantime is refused here, not created again.
    const stored = context.store.records(blacklist).find(({ id }) => isSameValue(id, entry.id));
    if (!stored) return refuse(GONE);
    const reason = objection(entry, context);
    if (reason) return refuse(reason);
    Object.assign(stored, fieldsOf(entry));
    return DONE;
  },
  deleteChatContentFromBlacklist: ({ paramLong1 }, context) => {
    if (!mayManage(context)) return refuse(NOT_PERMITTED);
    const entries = context.store.records(blacklist);
    const index = entries.findIndex(({ id }) => isSameValue(id, paramLong1));
    // This must come before the splice, which would take -1 as the last entry and remove that.
    if (index < 0) return refuse(GONE);
    entries.splice(index, 1);
    return DONE;
  },
};
