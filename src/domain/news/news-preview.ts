import { plainText } from '@app/common/plain-text';
import { isSameValue, textOf } from '@app/common/records';
import type { WidgetSize } from '@app/domain/home/widgets';
import type { Choice } from '@app/domain/session/choice';
import {
  ALL,
  filterNewsByCategory,
  type MessageBoardData,
  type NewsPost,
  sortedPosts,
} from './message-board';

const MAX_SUMMARY_LENGTH = 80;
const ELLIPSIS = '...';

export interface NewsCategoryTab {
  id: Choice['value'];
  label: string;
  count: number;
}

/** The news card also has a layout for sizes that other cards do not know, such as 1x2 and 3x4. */
export function widgetLayoutForSize(size: string | null | undefined): WidgetSize {
  const [width, height] = textOf(size)
    .split(/[x*]/i)
    .map((side) => parseInt(side) >= 2);
  if (width && height) return '2x2';
  return width || height ? '2x1' : '1x1';
}

/** The posts of both lists without repeats. */
export function mergeNewsPosts(board: MessageBoardData | undefined): NewsPost[] {
  const top = board?.newCmsMessageTopList ?? [];
  const topIds = new Set(top.map(({ messageId }) => messageId));
  const others = (board?.newCmsMessageList ?? []).filter(
    ({ messageId }) => !messageId || !topIds.has(messageId),
  );
  return sortedPosts([...top, ...others]);
}

/** Whether a post is unread. Without that field it counts as read. */
export function isUnreadNews({ read }: NewsPost): boolean {
  return read === false;
}

export function newsCategoryTabs(board: MessageBoardData, allLabel: string): NewsCategoryTab[] {
  const posts = mergeNewsPosts(board);
  const categories = board.categorys?.length ? board.categorys : [{ value: ALL, label: '' }];
  return categories.map(({ value, label }) => ({
    id: value,
    label: isSameValue(value, ALL) ? allLabel : String(label || value),
    count: filterNewsByCategory(posts, value).length,
  }));
}

/** The beginning of a post's text, on one line and without markup. */
export function newsSummary({ body }: NewsPost, limit = MAX_SUMMARY_LENGTH): string {
  const spaced = String(body ?? '')
    .replace(/<(style|script)\b.*?<\/\1>/gis, '')
    .replace(/<(br|\/(p|div|li|td|h\d))\b/gi, ' $&');
  const summary = plainText(spaced).replace(/\s+/g, ' ');
  return summary.length > limit ? summary.slice(0, limit - ELLIPSIS.length) + ELLIPSIS : summary;
}
