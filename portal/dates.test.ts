/*
 * Checks that a date is written, and read back, in the locale that account and credential lead to.
 * The second request carries no credential, so reading succeeds only if the session has kept the
 * language of the first.
 */
import { expect, it } from 'vitest';
import { dateTimeText, readDateText } from './dates';
import { inCallersLocale } from './request-locale';
import type { Session } from './sessions';
import type { Person } from './store';

// The UK account stays day first even when the credential says plain English.
it.each([
  ['English(US)', 'English(US)', '03/04/2026 02:05 PM'],
  ['English(US)', 'en-GB', '04/03/2026 02:05 PM'],
  ['English(US)', 'es', '04/03/2026 14:05'],
  ['English(UK)', 'en', '04/03/2026 02:05 PM'],
])('writes and reads for an account in %s whose credential says %s: %s', (language, code, text) => {
  const person = { language } as Person;
  const session = {} as Session;
  const write = () => dateTimeText(new Date(2026, 2, 4, 14, 5), person);
  expect(inCallersLocale(session, { credential: { language: code } }, write)).toBe(text);
  // A later request without a credential.
  expect(inCallersLocale(session, 7, () => readDateText(text, person))).toEqual(
    new Date(2026, 2, 4),
  );
});
