/*
 * Logs what moderators do to other people's messages and lets them explain it afterwards. The chat
 * rooms record an edit or delete and hand its id to the moderator's app; a later request with that
 * id can post a notice to the message's author. The log and the notices both live in the store.
 */
import { escapeHtml } from '@app/common/escape-html';
import { NOTICE_CHANNEL_ID } from '@app/domain/chat/channel';
import { ChatMessageType } from '@app/domain/chat/chat-message';
import type { ChatModerationReason } from '@app/domain/chat/moderation';
import type { Credential } from '@app/domain/session/credential';
import { type LoggedInContext, refuse } from '../../operations';
import type { Person, Store } from '../../store';
import { type Channel, findChannel, membership } from './channels';
import { newPost, type Post, postsOf } from './messages';

/**
 * Ids come from the position, 1 to 5, so inserting or reordering a reason changes what an id
 * stands for.
 */
export const REASONS: ChatModerationReason[] = [
  'Disrespectful to a colleague',
  'Personal or customer data',
  'Wrong information',
  'Not about work',
  'Other',
].map((code, index) => ({
  id: index + 1,
  code,
  label: code,
  additionalInputRequired: code === 'Other',
}));

/** A moderator's edit or delete of another's message. */
interface Moderation {
  moderator: Person;
  channel: Channel;
  post: Post;
  messageType: string;
}

const moderations = (): Moderation[] => [];

/** Returns the action's id. */
export function recordModeration(store: Store, moderation: Moderation): number {
  // The new length serves as the id: the first entry gets 1 and is read back at index 0. Removing
  // or reordering entries would make earlier ids point at other actions.
  return store.records(moderations).push(moderation);
}

/** Tells the author why, in their own channel of notices. */
export function sendNotice(
  { paramLong1, paramLongs, paramString1, paramBool1 }: Credential,
  { store, session }: LoggedInContext,
) {
  const action: Moderation | undefined = store.records(moderations)[Number(paramLong1) - 1];
  // Only the moderator who took the action may explain it. A missing, zero or unknown id finds no
  // entry and is refused here as well.
  if (action?.moderator.id !== session.person.id) return refuse('There is no such action.');
  const author = store.company.people.find(({ id }) => id === action.post.author.id);
  const notices = author && findChannel(store, author, NOTICE_CHANNEL_ID);
  if (paramBool1 && notices) {
    // Reasons follow the order of the list, not of the request: ids 5 and 3 with the text "Typo"
    // give "Wrong information; Other; Typo".
    const chosen = REASONS.filter(({ id }) => paramLongs?.includes(id)).map(({ code }) => code);
    const reasons = [...chosen, paramString1].filter(Boolean).join('; ');
    const verb = action.messageType === ChatMessageType.Edited ? 'edited' : 'removed';
    const what = `Your message in ${action.channel.name} was ${verb}.`;
    const content = escapeHtml(reasons ? `${what} Reason: ${reasons}` : what);
    const fields = { channelId: notices.id, author: action.moderator, toAssociateId: author.id };
    postsOf(store, notices, author).push(newPost(store, { ...fields, content }));
    membership(store, author, notices.id).unread++;
  }
  return { message: '', saveSucess: true };
}
