// @vitest-environment node
import { appState } from './app-state';
import {
  generateInitToken,
  getJsonRequestOptions2,
  getJsonRequestOptionsClock,
  getJsonRequestOptionsGzip,
} from './request-options';

describe('request options', () => {
  const values = appState.SingletonConfigMap;
  afterEach(() => {
    // The map belongs to the app's shared state: a level, token or key left in it would change the
    // headers of the next case.
    values.clear();
    appState.kerovaSollantClockToken = '';
  });

  it('carry cookies only where they are asked to', () => {
    // Tests for the key itself, since the field is left out rather than set to false.
    expect('withCredentials' in getJsonRequestOptions2()).toBe(false);
    expect(getJsonRequestOptions2(true).withCredentials).toBe(true);
  });

  // Levels arrive as text but are compared as numbers: '12' would sort before '6' as text. An
  // absent level counts as 0.
  it.each([
    [undefined, undefined],
    ['5', undefined],
    ['6', 'gzip'],
    ['12', 'gzip'],
  ])('at portal level %s pack bodies as %s', (level, encoding) => {
    if (level) values.set('NEED_SEVER_CODE_VERSION', level);
    expect(getJsonRequestOptionsGzip().headers['Content-Encoding']).toBe(encoding);
  });

  it('open the clock with the login’s token, and go on with the clock’s own', () => {
    const bearer = (marker?: string) => getJsonRequestOptionsClock(marker).headers['Authorization'];
    // Without a token the header is missing altogether, not a bare "Bearer ".
    expect(bearer('app')).toBeUndefined();
    values.set('CLOCK_BEARER_TOKEN', 'clock');
    expect(bearer('app')).toBe('Bearer clock');
    appState.kerovaSollantClockToken = 'login';
    // With both tokens present, the marker decides: a call without one ignores the login's token.
    expect([bearer('app'), bearer()]).toEqual(['Bearer login', 'Bearer clock']);
  });

  it('sign the opening token the same way every time', async () => {
    values.set('CLOCK_INIT_SECRET_KEY', 'a key of this portal, long enough to sign');
    const token = await generateInitToken('app');
    // Only the first two parts are JSON; the third is the signature, so the limit of 2 drops it.
    const parts = token.split('.', 2).map((part) => JSON.parse(atob(part)) as object);
    // Holds because the payload carries no time of issue or expiry and HS256 adds nothing random.
    expect(await generateInitToken('app')).toBe(token);
    expect(parts).toEqual([
      { alg: 'HS256' },
      { subject: 'app', header: { type: 'JWT', alg: 'HS256' } },
    ]);
  });
});
