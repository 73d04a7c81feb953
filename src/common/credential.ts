import { untracked } from '@angular/core';
import type { Credential, CredentialSlots } from '@app/domain/session/credential';
import type { UserInfo } from '@app/domain/session/user-info';
import { appState, configurationText } from './app-state';
import { BuildConfig } from './build-config';
import { NobodyLoggedIn } from './error-text';

/**
 * The credential of one request: a copy of the logged-in one with the request's own slots. The logged-in record is
 * never written, so no request sends the slots of an earlier one.
 */
export function requestCredential(slots: Partial<CredentialSlots & Credential> = {}): Credential {
  // Untracked: an effect that sends a request must not run again when the user changes.
  const user = untracked(() => appState.userInfo);
  if (!user) throw new NobodyLoggedIn();
  return { ...structuredClone(user.credential), ...slots };
}

/** With the device's time zone, by whose days the portal groups messages and news. */
export function timeZoneCredential(): Credential {
  return requestCredential({ paramString2: Intl.DateTimeFormat().resolvedOptions().timeZone });
}

/** Whether credentials ask for monitor data at the summary organization level, which only some portals set. */
function shouldSendApplyMonitorBySummaryOrgLevel(): boolean {
  return Number(configurationText('MONITOR_BY_SUMMARY_ORG_LEVEL')) > 0;
}

/** Adds what depends on this client and its configuration. */
export function stampCredential(credential: Partial<Credential>): void {
  credential.version = appState.CODE_VERSION;
  if (shouldSendApplyMonitorBySummaryOrgLevel()) credential.applyMonitorBySummaryOrgLevel = true;
  else delete credential.applyMonitorBySummaryOrgLevel;
}

/** Normalizes a credential, or the one in a request body, just before it is posted. */
export function clearCredentialParams(body: object | null | undefined): void {
  if (!body) return;
  if (!('paramLong1' in body)) {
    if ('credential' in body) clearCredentialParams(body.credential as object | null);
    return;
  }
  const credential = body as Partial<Credential>;
  for (const slot of ['paramLong1', 'paramLong2', 'paramInt1'] as const) {
    credential[slot] = wholeNumber(credential[slot]);
  }
  const exempt = BuildConfig.version_exempt_word;
  if (exempt && configurationText('portal_url').indexOf(exempt) > 0) return;
  stampCredential(credential);
}

/**
 * A copy of the body with its credential normalized. The original stays unchanged, since a record can be sent twice.
 */
export function requestBody(body: unknown): unknown {
  if (typeof body !== 'object' || Array.isArray(body)) return body;
  const copy: { credential?: unknown } = { ...body };
  if (copy.credential) copy.credential = { ...copy.credential };
  clearCredentialParams(copy);
  return copy;
}

/** The portal reads these slots as integers: text that is no number becomes null, empty values and zero stay. */
function wholeNumber(value: unknown): number | string | null {
  if (value === '' || value === null || value === false) return value as string | null;
  const number = typeof value === 'string' && !value.trim() ? NaN : Number(value);
  if (Number.isNaN(number)) return null;
  return number === 0 ? (value as number | string) : Math.trunc(number);
}

/** Copies the app's language into the credential of this user, or of the logged-in one. */
export function syncCredentialLanguage(
  user: Pick<UserInfo, 'credential'> | null = appState.userInfo,
): void {
  const language = configurationText('language');
  if (user?.credential && language) user.credential.language = language;
}
