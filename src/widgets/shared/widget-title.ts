import { text } from '@app/common/text';

export function titleKey(code: string): string {
  return `sollant.widgets.${code}`;
}

/** The title of the card with this code in the user's language; an empty text where the texts have none. */
export function widgetTitle(code: string): string {
  const key = titleKey(code);
  const title = text(key);
  return title === key ? '' : title;
}
