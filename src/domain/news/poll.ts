import { getItemsByIds, isNoId, isSameValue } from '@app/common/records';

/** The fields of a post that make up its poll. */
export interface NewsPoll {
  pollExistence?: boolean;
  pollQuestionId?: number;
  pollQuestionText?: string;
  pollAnswerList?: NewsPollAnswer[] | null;
  /** The user's vote. */
  pollAnswerId?: number | null;
  responseList?: NewsPollResponse[] | null;
}

interface NewsPollAnswer {
  value: number;
  label: string;
  /** The number of its votes, as text. */
  description?: string;
}

export interface NewsPollResponse {
  pollAnswerId: number;
  /** Family name first, for the initials. */
  displayName: string;
  associateName: string;
  roleName?: string;
}

export interface PollResult extends NewsPollAnswer {
  respondents: NewsPollResponse[];
  percentage: number;
}

export function hasVoted({ pollAnswerId, pollAnswerList }: NewsPoll): boolean {
  return !isNoId(pollAnswerId) || getItemsByIds(pollAnswerList, pollAnswerId).length > 0;
}

/** The result for each answer. Percentages are of all votes, including votes for answers that are no longer listed. */
export function pollResults({ pollAnswerList, responseList }: NewsPoll): PollResult[] {
  const responses = responseList ?? [];
  return (pollAnswerList ?? []).map((answer) => {
    const respondents = responses.filter((vote) => isSameValue(vote.pollAnswerId, answer.value));
    const percentage = respondents.length && (respondents.length * 100) / responses.length;
    return { ...answer, respondents, percentage };
  });
}
