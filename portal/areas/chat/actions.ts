/*
 * Applies what people do to existing posts, such as edits, deletions, reactions and flags. The
 * type of the message selects the action, which changes the post in place and returns a text only
 * if it refuses. Each refusal comes before the first write, so a refused post stays as it was.
 */
import { ChatContentType, type ChatMessage, ChatMessageType } from '@app/domain/chat/chat-message';
import { ReactionChange, REACTION_OPTIONS } from '@app/domain/chat/reactions';
import type { Person } from '../../store';
import { isModerator } from './channels';
import type { Post } from './messages';

/** Changes the post as the message asks, or returns why it may not. */
type Action = (post: Post, person: Person, message: ChatMessage) => string | void;

const NOT_ALLOWED = 'You may not change this message.';

const mayChange = ({ author }: Post, person: Person) =>
  author.id === person.id || isModerator(person);

export const ACTIONS: Record<string, Action | undefined> = {
  [ChatMessageType.Edited]: (post, person, { content }) => {
    if (!mayChange(post, person) || post.contentType !== ChatContentType.Text) return NOT_ALLOWED;
    post.content = content;
    post.editedBy = person.id;
    // A moderator's edit settles the flags, while authors who edit their own post keep them.
    if (post.author.id !== person.id) post.flaggedBy = [];
    return undefined;
  },
  [ChatMessageType.Deleted]: (post, person) => {
    if (!mayChange(post, person)) return NOT_ALLOWED;
    // The content stays on the post, so restoring it only has to clear this id.
    post.deletedBy = person.id;
    return undefined;
  },
  [ChatMessageType.Restored]: (post, person) => {
    // After a moderator's deletion the id is not the author's, so the author cannot undo it.
    if (post.deletedBy !== person.id && !isModerator(person)) return NOT_ALLOWED;
    post.deletedBy = undefined;
    return undefined;
  },
  /** A person has one reaction to a message. The last one in the sent list is the new one. */
  [ChatMessageType.Reaction]: (post, { id, name }, { reactionList }) => {
    const { reactionOption = 0, addOrDelete } = reactionList?.at(-1) ?? {};
    if (!REACTION_OPTIONS.includes(reactionOption)) return 'There is no such reaction.';
    // The old reaction goes first in either case: adding then replaces it, and any other change
    // just removes it.
    post.reactions = post.reactions.filter(({ associateId }) => associateId !== id);
    if (addOrDelete === ReactionChange.Add)
      post.reactions.push({ msgId: post.id, associateId: id, associateName: name, reactionOption });
    return undefined;
  },
  [ChatMessageType.Flagged]: (post, { id }) => {
    if (post.author.id === id) return NOT_ALLOWED;
    // The set makes a second flag by the same person count once.
    post.flaggedBy = [...new Set([...post.flaggedBy, id])];
    return undefined;
  },
  /** A moderator dismisses everybody's flags. */
  [ChatMessageType.Unflagged]: (post, person) => {
    post.flaggedBy = isModerator(person) ? [] : post.flaggedBy.filter((id) => id !== person.id);
  },
};
