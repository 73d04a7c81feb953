import { isSameValue } from '@app/common/records';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Choice } from '@app/domain/session/choice';
import type { Credential } from '@app/domain/session/credential';
import type { NewsPoll } from './poll';

/** The company's news. A top post can be in both lists. */
export interface MessageBoardData extends PortalReply {
  newCmsMessageList?: NewsPost[] | null;
  newCmsMessageTopList?: NewsPost[] | null;
  categorys?: Choice[] | null;
}

export interface NewsPost extends PortalReply, NewsPoll {
  messageId: number;
  subject: string;
  /** Used for searching, never displayed. */
  msgSummary?: string | null;
  /** The body as HTML. */
  body: string;
  sendDate: string;
  senderName?: string;
  isTop?: boolean | number;
  read?: boolean;
  /** Whether the user may send feedback to the author. */
  isFeedback?: boolean | null;
  msgDspSectionTypeId?: number;
  msgDspSectionTypeName?: string;
  emergencyNotification?: boolean;
  previewAttachment?: NewsAttachment | null;
  attachments?: NewsAttachment[] | null;
  /** The user's own reaction. A post without the field takes no reactions. */
  reactionId?: number | null;
  reactionCountMap?: Partial<Record<string, number | string>> | null;
  /** The posts that Previous and Next walk through. */
  targetMessageIdList?: number[] | null;
  credential?: Credential;
}

export interface NewsAttachment {
  url?: string | null;
  /** True for audio files too. */
  isVideoFile?: boolean;
  /** The file's name. */
  attachmentFile?: string | null;
  /** The preview picture of a video. */
  preview?: string | null;
}

/** The filter value for all categories, and for read and unread posts alike. */
export const ALL = -1;

const isTop = (post: NewsPost): boolean => post.isTop === true || post.isTop === 1;

/** Top posts first, then the newest. */
function compareNewsPosts(one: NewsPost, other: NewsPost): number {
  const byKind = Number(isTop(other)) - Number(isTop(one));
  return byKind || (other.messageId ?? 0) - (one.messageId ?? 0);
}

export function sortedPosts(posts: readonly NewsPost[] | null | undefined): NewsPost[] {
  return [...(posts ?? [])].sort(compareNewsPosts);
}

export function filterNewsByCategory(
  posts: readonly NewsPost[],
  categoryId: Choice['value'],
): NewsPost[] {
  if (isSameValue(categoryId, ALL)) return [...posts];
  return posts.filter(({ msgDspSectionTypeId }) => isSameValue(msgDspSectionTypeId, categoryId));
}

export function messageIds(posts: readonly NewsPost[]): number[] {
  return posts.map(({ messageId }) => messageId).filter(Boolean);
}

/**
 * Adds the ids for the buttons Previous and Next: those of the list that the post was opened from, unless the portal
 * has sent others.
 */
export function withNeighbours(post: NewsPost, list: readonly NewsPost[]): NewsPost {
  if (post.targetMessageIdList?.length) return post;
  return { ...post, targetMessageIdList: messageIds(list) };
}

/** The ids before and after a post. If the list lacks the post, it counts as the one after the last. */
export function neighboursOf({ messageId, targetMessageIdList }: NewsPost): {
  previous?: number;
  next?: number;
} {
  const ids = targetMessageIdList ?? [];
  const found = ids.findIndex((id) => isSameValue(id, messageId));
  const position = found < 0 ? ids.length : found;
  return { previous: ids[position - 1], next: ids[position + 1] };
}
