/**
 * One person's reaction to a message, and a count per option, where 1 adds a reaction and 2 takes
 * it back.
 */
export interface ChatReaction {
  msgId?: number | string | null;
  associateId: number | string;
  associateName?: string;
  reactionOption: number;
  addOrDelete?: ReactionChange;
}

export interface ChatReactionCount {
  reactionOption: number;
  reactionNumber: number;
}

export const ReactionChange = { Add: 1, Remove: 2 } as const;
export type ReactionChange = (typeof ReactionChange)[keyof typeof ReactionChange];

export const REACTION_OPTIONS = [1, 2, 3, 4];
