import { appState, configurationText } from './app-state';
import { BuildConfig } from './build-config';
import { serverLevel } from './server-level';

export interface RequestOptions {
  headers: Record<string, string>;
  observe: 'body';
  responseType: 'json';
  /** Present only when true: the request carries the portal's cookies. */
  withCredentials?: true;
}

function options(headers: Record<string, string>, withCredentials = false): RequestOptions {
  return {
    headers,
    observe: 'body',
    responseType: 'json',
    ...(withCredentials && { withCredentials }),
  };
}

const JSON_CONTENT = { 'Content-Type': 'application/json' };

export function getJsonRequestOptions2(withCredentials = false): RequestOptions {
  return options({ ...JSON_CONTENT }, withCredentials);
}

/** Portals accept compressed bodies from level 6 on. The caller has to compress the body. */
export function getJsonRequestOptionsGzip(withCredentials = false): RequestOptions {
  const readsGzip = serverLevel() >= 6;
  return options(
    { ...JSON_CONTENT, ...(readsGzip && { 'Content-Encoding': 'gzip' }) },
    withCredentials,
  );
}

/**
 * The first request of the web clock names the app's marker and carries the login token, all others carry the clock's
 * own token.
 */
export function getJsonRequestOptionsClock(marker = ''): RequestOptions {
  const opening = marker ? appState.kerovaSollantClockToken : '';
  const token = opening || configurationText('CLOCK_BEARER_TOKEN');
  return options({ ...JSON_CONTENT, ...(token && { Authorization: `Bearer ${token}` }) });
}

export function getJsonRequestOptionsForIms(token: string, contentType: string): RequestOptions {
  return options({ 'Content-Type': contentType, Authorization: `Bearer ${token}` });
}

/** The token with which the web clock is opened: the same subject and key always give the same one. */
export async function generateInitToken(subject: string): Promise<string> {
  const { SignJWT } = await import('jose');
  const key = configurationText('CLOCK_INIT_SECRET_KEY') || BuildConfig.clock_init_secret_key;
  return new SignJWT({ subject, header: { type: 'JWT', alg: 'HS256' } })
    .setProtectedHeader({ alg: 'HS256' })
    .sign(new TextEncoder().encode(key));
}
