/*
 * Narrows the two lists of a message board by category, read status, search text and sending date,
 * and supplies the default conditions and the choices for the filter. The conditions are plain
 * values that the caller keeps: defaultConditions creates them, conditionsOn carries them over to
 * a later day, and filterBoard applies them without changing the board.
 */
import { addDayToDate, subtractDayToDate } from '@app/common/dates/calendar';
import { formatIonDate, parseIonDate } from '@app/common/dates/control-texts';
import { isSameValue } from '@app/common/records';
import { searchTest } from '@app/common/search';
import { text } from '@app/common/text';
import type { Choice } from '@app/domain/session/choice';
import {
  ALL,
  filterNewsByCategory,
  type MessageBoardData,
  type NewsPost,
  sortedPosts,
} from './message-board';
import { sentAt } from './send-date';

const ReadStatus = { ALL, READ: 0, UNREAD: 1 } as const;
export const DisplayMode = { LIST: 1, WITH_TOP_POSTS: 2 } as const;

const DAYS_SHOWN = 7;

export interface NewsFilterConditions {
  categoryId: Choice['value'];
  readUnreadId: number;
  /**
   * filterBoard does not read this; it returns both lists in either mode.
   */
  listDisplayModesId: number;
  /** Control texts of the first and the last day; either may be missing. */
  startEndDates: readonly string[];
  /** Whether only top posts are shown. */
  highImportanceOnly: boolean;
  search?: string;
}

export function defaultConditions(today: Date): NewsFilterConditions {
  return {
    categoryId: ALL,
    readUnreadId: ReadStatus.ALL,
    listDisplayModesId: DisplayMode.WITH_TOP_POSTS,
    startEndDates: defaultDates(today),
    highImportanceOnly: false,
  };
}

/** The conditions on a later day: their dates move on with it, unless the user has chosen others. */
export function conditionsOn(
  today: Date,
  conditions: NewsFilterConditions,
  before: Date,
): NewsFilterConditions {
  // Dates equal to the defaults of the earlier day count as not chosen, even if the user picked
  // them. Conditions made on the 10th span the 3rd to the 10th; on the 11th they become the 4th to
  // the 11th.
  const isChosen = String(conditions.startEndDates) !== String(defaultDates(before));
  return isChosen ? conditions : { ...conditions, startEndDates: defaultDates(today) };
}

function defaultDates(today: Date): string[] {
  return [subtractDayToDate(today, DAYS_SHOWN), today].map(formatIonDate);
}

export function readStatusChoices(): { value: number; label: string }[] {
  return [
    { value: ReadStatus.ALL, label: text('common.all') },
    { value: ReadStatus.READ, label: text('common.read') },
    { value: ReadStatus.UNREAD, label: text('additionalTranslation.unread') },
  ];
}

/** The categories of the board, always with a translated "All". */
export function categoryChoices({ categorys }: MessageBoardData): Choice[] {
  const all = { value: ALL, label: text('common.all') };
  // The portal's own entry for all keeps its place and only gets the translated label. The check
  // below finds it by object identity, so this must insert the same `all` object, not a copy.
  const choices = (categorys ?? []).map((one) => (isSameValue(one.value, ALL) ? all : one));
  return choices.includes(all) ? choices : [all, ...choices];
}

export function filterBoard(
  board: MessageBoardData,
  conditions: NewsFilterConditions,
): { posts: NewsPost[]; topPosts: NewsPost[] } {
  const { categoryId, readUnreadId, startEndDates, highImportanceOnly, search = '' } = conditions;
  const isFound = searchTest(search);
  const isInRange = rangeTest(startEndDates);
  const narrow = (posts: NewsPost[] | null | undefined) =>
    filterNewsByCategory(sortedPosts(posts), categoryId).filter(
      (post) =>
        hasStatus(post, readUnreadId) &&
        isFound(post.subject, post.msgSummary, post.body) &&
        isInRange(post),
    );
  const topPosts = narrow(board.newCmsMessageTopList);
  const posts = narrow(board.newCmsMessageList);
  if (!highImportanceOnly) return { posts, topPosts };
  // The ids come from the top posts already narrowed, so the ordinary list keeps just those posts
  // that are also in the filtered top list.
  const topIds = new Set(topPosts.map(({ messageId }) => messageId));
  return { posts: posts.filter(({ messageId }) => topIds.has(messageId)), topPosts };
}

function hasStatus({ read }: NewsPost, status: number): boolean {
  // A post without the read field matches neither READ nor UNREAD, and shows up only under ALL.
  return status === ReadStatus.ALL || read === (status === ReadStatus.READ);
}

function rangeTest([first, last]: readonly string[]): (post: NewsPost) => boolean {
  // Without a first day there is no limit at all, even if a last day is given. Without a last day
  // the range stays open at the end.
  if (!first) return () => true;
  const start = parseIonDate(first);
  const end = last ? addDayToDate(parseIonDate(last), 1) : undefined;
  return (post) => {
    const sent = sentAt(post);
    // Once a range applies, a post with no usable sending date is left out.
    return !!sent && sent >= start && (!end || sent <= end);
  };
}
