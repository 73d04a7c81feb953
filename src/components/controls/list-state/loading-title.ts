import { text } from '@app/common/text';

/** The title of a page says so while its data is on the way. The invisible space lets a phone break the line there. */
export function loadingTitle(title: string, isLoading: boolean): string {
  return isLoading ? `${title}\u200B(${text('common.loading')})` : title;
}
