import { readdirSync, readFileSync } from 'node:fs';
import { basename, join } from 'node:path';
import { choosePlurals } from '@app/i18n/plurals';
import { builtKeys } from './built-keys';
import { writeGenerated } from './generated';
import type { Literal } from './literals';

const LANGUAGES = ['en-US', 'en-UK', 'es-MX'] as const;
type Language = (typeof LANGUAGES)[number];

/** A text in its languages, side by side; a language without one of its own shows the American one. */
export type Text = { 'en-US': string } & Partial<Record<Language, string>>;
export type Texts = Record<string, Text>;

const SOURCES = 'src/i18n';

function readTexts(): Texts {
  const texts: Texts = {};
  for (const file of readdirSync(SOURCES).filter((name) => name.endsWith('.json'))) {
    const part = JSON.parse(readFileSync(join(SOURCES, file), 'utf8')) as Texts;
    for (const [key, text] of Object.entries(part)) {
      if (key.split(/[._]/)[0].toLowerCase() !== basename(file, '.json'))
        throw new Error(`${file}: "${key}" belongs to another file`);
      if (typeof text['en-US'] !== 'string') throw new Error(`${file}: "${key}" has no en-US text`);
      texts[key] = text;
    }
  }
  return texts;
}

/** The texts of one language, flat: some keys are also the beginning of others, so they cannot nest. */
export function flatTexts(texts: Texts, language: Language): Record<string, string> {
  return Object.fromEntries(
    Object.entries(texts).map(([key, text]) => [key, text[language] ?? text['en-US']]),
  );
}

export function writeTexts(): void {
  const texts = readTexts();
  for (const language of LANGUAGES)
    writeGenerated(`assets/i18n/${language}.json`, JSON.stringify(flatTexts(texts, language)));
}

/** File names in code look like keys: "task.service", "sollant.json". */
const FILE_NAME = /\.(component|css|html|jpe?g|json|page|png|routes|service|svg|ts)$/;

/** A complaint for each text that code asks for and no file has. */
export function missingTexts(
  keys: readonly string[],
  literals: readonly Literal[],
  built: Readonly<Record<string, readonly string[]>>,
): string[] {
  const known = new Set(keys);
  const areas = new Set(keys.map((key) => key.split('.')[0]));
  const startsLikeKey = (text: string) =>
    /^\w+\.[\w.-]*$/.test(text) && areas.has(text.split('.')[0]) && !FILE_NAME.test(text);
  // Tables keep the common beginning of several keys beside their endings: "home.home" and "Schedule".
  const isMissing = ({ text, use }: Literal) =>
    !known.has(text) &&
    (use === 'key' || (startsLikeKey(text) && !keys.some((key) => key.startsWith(`${text}.`))));

  const complaints = literals.flatMap((literal) => {
    const { text, use, place } = literal;
    if (use !== 'beginning') return isMissing(literal) ? [`${place}: no text for "${text}"`] : [];
    if (!startsLikeKey(text) || text in built) return [];
    return [`${place}: list in tools/built-keys.ts what can follow "${text}"`];
  });
  for (const [beginning, endings] of Object.entries(built))
    for (const key of endings.map((ending) => beginning + ending))
      if (!known.has(key)) complaints.push(`tools/built-keys.ts: no text for "${key}"`);
  return complaints;
}

/** A complaint for each malformed plural, and for each count before a word that is always plural. */
export function faultyPlurals(texts: Texts): string[] {
  return Object.entries(texts).flatMap(([key, text]) =>
    Object.entries(text).flatMap(([language, words]) => {
      const isMalformed = /{[^}]*\|/.test(choosePlurals(words));
      const lacksSingular = /{{count}} [a-z]{2,}s\b/i.test(words);
      return isMalformed || lacksSingular
        ? [`"${key}" (${language}): write a plural as {{count|one|other}}`]
        : [];
    }),
  );
}

export function checkTexts(literals: readonly Literal[]): string[] {
  const texts = readTexts();
  return [...missingTexts(Object.keys(texts), literals, builtKeys), ...faultyPlurals(texts)];
}
