import { DestroyRef, inject, provideEnvironmentInitializer } from '@angular/core';
import {
  provideTranslateParser,
  provideTranslateService,
  TranslateService,
} from '@ngx-translate/core';
import { setTextLookup } from '@app/common/text';
import { TextsParser } from '@app/i18n/texts-parser';

/** The translations behind both the `translate` pipe and the `text` function. */
export function provideTexts(config?: Parameters<typeof provideTranslateService>[0]) {
  const parser = provideTranslateParser(TextsParser);
  return [
    provideTranslateService({ parser, ...config }),
    provideEnvironmentInitializer(connectText),
  ];
}

function connectText(): void {
  const translate = inject(TranslateService);
  setTextLookup((key, params) => {
    // Reading the signal makes a caller's `computed` depend on the language.
    translate.currentLang();
    return translate.instant(key, params);
  });
  inject(DestroyRef).onDestroy(() => setTextLookup(undefined));
}
