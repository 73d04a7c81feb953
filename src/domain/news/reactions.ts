import { isSameValue } from '@app/common/records';
import type { NewsPost } from './message-board';

/** The code that removes a reaction. */
export const NO_REACTION = -1;

export const REACTIONS = [
  { code: 1, icon: 'thumbs-up', label: 'news.like' },
  { code: 2, icon: 'heart', label: 'news.love' },
] as const;

export type Reaction = (typeof REACTIONS)[number];
export type NewsReactionCode = Reaction['code'] | typeof NO_REACTION;

/** The user's reaction; 'none' while they may give one, nothing for a code that this app does not know. */
export function ownReaction({
  reactionId,
}: Pick<NewsPost, 'reactionId'>): Reaction | 'none' | undefined {
  if (isSameValue(reactionId ?? NO_REACTION, NO_REACTION)) return 'none';
  return REACTIONS.find(({ code }) => isSameValue(code, reactionId));
}

/** The reactions with at least one vote. */
export function reactionCounts(post: NewsPost): (Reaction & { count: number })[] {
  const counted = REACTIONS.map((reaction) => ({ ...reaction, count: countOf(post, reaction) }));
  return counted.filter(({ count }) => count > 0);
}

/** Completes the portal's reply to a reaction. If it has no counts, they are computed from the previous ones. */
export function afterReaction(before: NewsPost, reply: NewsPost, code: NewsReactionCode): NewsPost {
  const counts = REACTIONS.map((reaction) => {
    const taken = Number(isSameValue(before.reactionId, reaction.code));
    const given = Number(code === reaction.code);
    return [reaction.code, Math.max(0, countOf(before, reaction) - taken) + given] as const;
  });
  return {
    ...reply,
    reactionCountMap: reply.reactionCountMap ?? Object.fromEntries(counts),
    responseList: reply.responseList ?? before.responseList,
    targetMessageIdList: before.targetMessageIdList,
  };
}

function countOf({ reactionCountMap }: NewsPost, { code }: Reaction): number {
  return Number(reactionCountMap?.[code]) || 0;
}
