import { AsyncLocalStorage } from 'node:async_hooks';
import type { Credential } from '@app/domain/session/credential';
import { LOCALES } from './areas/session/configuration';
import type { Session } from './sessions';

const current = new AsyncLocalStorage<string | undefined>();

/** The locale that the caller has chosen in the app's settings, if any. */
export function chosenLocale(): string | undefined {
  return current.getStore();
}

/** Runs an operation in its caller's locale. The session remembers it for requests without a credential. */
export function inCallersLocale<T>(session: Session | null, request: unknown, run: () => T): T {
  const body = request as (Partial<Credential> & { credential?: Credential | null }) | null;
  // The app writes the code of the chosen language over the locale's name that the login gave it.
  const code = (body?.credential ?? body)?.language;
  const chosen = LOCALES.find(({ language }) => language === code);
  if (session && chosen) session.locale = chosen.locale;
  return current.run(session?.locale, run);
}
