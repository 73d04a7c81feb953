import { textOf } from './records';

/** The values for the `{{placeholders}}` of a text. */
export type TextParams = Record<string, unknown>;

type Lookup = (key: string, params?: TextParams) => unknown;

let lookup: Lookup | undefined;

/**
 * The text of a key in the user's language: `text('common.save')`, `text('settings.oldVersion', { appName })`.
 * A count chooses the text's singular or plural: `text('monitorTask.Tasks', { count })`, see i18n/plurals.ts.
 * What is no key comes back unchanged. A `computed` that calls it follows a change of language.
 * Templates use the `translate` pipe.
 */
export function text(key: string, params?: TextParams): string {
  // Labels from the portal come here too.
  const known = textOf(key);
  const found = known && lookup?.(known, params);
  return typeof found === 'string' ? found : known;
}

/** Connects `text` to the translations. Until then, as in a unit test without `provideTexts`, it returns the keys. */
export function setTextLookup(next: Lookup | undefined): void {
  lookup = next;
}
