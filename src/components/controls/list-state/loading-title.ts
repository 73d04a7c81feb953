import { text } from '@app/common/text';

/**
 * A page's title, followed by "(loading)" while its data is loading. The invisible space allows a line break between
 * them.
 */
export function loadingTitle(title: string, isLoading: boolean): string {
  return isLoading ? `${title}\u200B(${text('common.loading')})` : title;
}
