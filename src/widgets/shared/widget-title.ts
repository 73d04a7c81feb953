import type { TranslateService } from '@ngx-translate/core';

export function titleKey(code: string): string {
  return `sollant.widgets.${code}`;
}

/** The title of the card with this code in the user's language; an empty text where the texts have none. */
export function widgetTitle(translate: TranslateService, code: string): string {
  const key = titleKey(code);
  const title = translate.instant(key) as string;
  return title === key ? '' : title;
}
