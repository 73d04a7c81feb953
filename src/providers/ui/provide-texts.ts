import { computed, DestroyRef, inject, provideEnvironmentInitializer } from '@angular/core';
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
  // Texts without parameters, each looked up once in a language: a page asks for a hundred at each change.
  const known = computed(() => {
    translate.getTranslations(translate.currentLang() ?? '');
    return new Map<string, unknown>();
  });
  setTextLookup((key, params) => {
    // Reading the signal makes a caller's `computed`, and a view, depend on the language.
    const texts = known();
    if (params) return translate.instant(key, params);
    if (!texts.has(key)) texts.set(key, translate.instant(key));
    return texts.get(key);
  });
  inject(DestroyRef).onDestroy(() => setTextLookup(undefined));
}
