import { isPerUserChannel } from '@app/domain/chat/channel';
import { ChatContentType, type ChatMessage, ChatMessageType } from '@app/domain/chat/chat-message';
import type { ChatReaction } from '@app/domain/chat/reactions';
import { MINUTE_MS } from '../../dates';
import type { Person, Store } from '../../store';
import type { Channel } from './channels';
import { SAMPLE_FLAG, SAMPLE_ORGS, SAMPLE_TALK } from './sample-talk';

/** A message as the portal stores it. */
export interface Post {
  id: number;
  channelId: number;
  author: Pick<Person, 'id' | 'name'>;
  toAssociateId?: number;
  contentType: number;
  /** The address of a photo or video on this portal begins with "/". */
  content: string;
  timeInMs: number;
  quoted?: Post;
  editedBy?: number;
  /** Its content stays, so that the delete can be undone. */
  deletedBy?: number;
  flaggedBy: number[];
  reactions: ChatReaction[];
}

/** This many flags hide a message until a moderator has reviewed it. */
export const FLAG_THRESHOLD = 2;

const logs = () => new Map<string, Post[]>();
const lastPost = () => ({ id: 10_000 });

/** The id of the conversation that a person sees in a channel. In a per-user channel, everybody has their own. */
export function roomOf({ id: channelId }: Channel, person: Person): string {
  return isPerUserChannel({ channelId }) ? `${channelId}-${person.id}` : String(channelId);
}

/** The conversation, oldest first. */
export function postsOf(store: Store, channel: Channel, reader: Person): Post[] {
  const all = store.records(logs);
  const room = roomOf(channel, reader);
  const posts = all.get(room) ?? samplePosts(store, channel);
  all.set(room, posts);
  return posts;
}

export function newPost(
  store: Store,
  fields: Pick<Post, 'channelId' | 'author' | 'content'> & Partial<Post>,
): Post {
  const id = ++store.records(lastPost).id;
  const contentType = ChatContentType.Text;
  return { id, contentType, timeInMs: Date.now(), flaggedBy: [], reactions: [], ...fields };
}

export function flaggedIds(posts: readonly Post[]): number[] {
  return posts.filter((post) => post.flaggedBy.length && !post.deletedBy).map(({ id }) => id);
}

/** A post as it is sent to an app that reaches the portal at this address. */
export function messageOf(post: Post, address: string): ChatMessage {
  const { author, editedBy, flaggedBy, quoted, reactions } = post;
  const kinds = [...new Set(reactions.map(({ reactionOption }) => reactionOption))];
  const counts = kinds.map((reactionOption) => ({
    reactionOption,
    reactionNumber: reactions.filter((one) => one.reactionOption === reactionOption).length,
  }));
  return {
    ...quoteOf(post, address),
    channelId: post.channelId,
    toAssociateId: post.toAssociateId,
    messageType: ChatMessageType.New,
    timeInMs: post.timeInMs,
    status: 'success',
    referenceMsgId: quoted?.id ?? null,
    referenceChatObject: quoted ? quoteOf(quoted, address) : null,
    edited: !!editedBy,
    editByAdmin: !!editedBy && editedBy !== author.id,
    flagged: flaggedBy.length > 0,
    flaggedAsscoiateIds: flaggedBy,
    reactionList: reactions,
    optionTimeOrderList: kinds.length ? kinds.map((reactionOption) => ({ reactionOption })) : null,
    optionNumberOrderList: counts.sort((one, other) => other.reactionNumber - one.reactionNumber),
  };
}

function quoteOf(
  { id, author, content, contentType, deletedBy, flaggedBy }: Post,
  address: string,
) {
  const isOwnFile = contentType !== ChatContentType.Text && content.startsWith('/');
  const shown = isOwnFile ? address + content.slice(1) : content;
  return {
    chatHistoryId: id,
    associateId: author.id,
    associateName: author.name,
    contentType,
    content: deletedBy ? '' : shown,
    deleted: !!deletedBy,
    flagCount: flaggedBy.length,
  };
}

/** A post in one line of a channel list. */
export function summaryOf({ content, contentType, deletedBy, flaggedBy }: Post): string {
  if (deletedBy) return 'This message was deleted.';
  if (flaggedBy.length >= FLAG_THRESHOLD) return 'Message hidden pending review';
  return [content, 'Photo', 'Video'][contentType];
}

function samplePosts(store: Store, { id: channelId, org, topic }: Channel): Post[] {
  const lines = (org && SAMPLE_ORGS.includes(org.id) && SAMPLE_TALK[topic]) || [];
  const posts = lines.flatMap(([minutesAgo, login, content]) => {
    const author = store.person(login);
    const contentType = content.startsWith('/') ? ChatContentType.Image : ChatContentType.Text;
    const timeInMs = Date.now() - minutesAgo * MINUTE_MS;
    return author ? [newPost(store, { channelId, author, content, contentType, timeInMs })] : [];
  });
  const flagger = store.person(SAMPLE_FLAG.by);
  if (topic === SAMPLE_FLAG.topic && flagger) posts.at(0)?.flaggedBy.push(flagger.id);
  return posts;
}
