/*
 * Checks how a request gets its credential and how that credential is normalized before posting.
 * `requestCredential` copies the logged-in record from `appState`, and `clearCredentialParams`
 * then changes the object it is given, which `requestBody` avoids by working on a copy.
 */
import type { UserInfo } from '@app/domain/session/user-info';
import { appState } from './app-state';
import { clearCredentialParams, requestBody, requestCredential } from './credential';

describe('a request credential', () => {
  const credential = { associateId: 7, focusId: 118, paramLong1: null };
  beforeEach(() => (appState.userInfo = { successful: true, credential } as UserInfo));
  afterEach(() => (appState.userInfo = null));

  it('has its own slots and leaves the logged-in one as it was', () => {
    const request = requestCredential({ paramLong1: 42, focusId: 121 });
    // The slot given by the caller wins over the logged-in value, while `associateId` is carried
    // over.
    expect(request).toMatchObject({ associateId: 7, focusId: 121, paramLong1: 42 });
    expect(appState.userInfo?.credential).toEqual({
      associateId: 7,
      focusId: 118,
      paramLong1: null,
    });
  });

  it.each([
    ['42', 42],
    ['42.9', 42],
    [42.9, 42],
    ['42a', null],
    ['  ', null],
    [undefined, null],
    ['', ''],
    [0, 0],
  ])('sends the id %s as %s', (id, sent) => {
    // `paramLong3` is not among the slots read as integers, so its text survives; in `paramLong1`
    // the same text would become null.
    const body = { paramLong1: id, paramLong2: 5, paramLong3: 'text' };
    clearCredentialParams(body);
    expect(body).toMatchObject({ paramLong1: sent, paramLong2: 5, paramLong3: 'text' });
  });

  it('stamps the credential inside a body, in a copy', () => {
    const body = { taskId: 3, credential: requestCredential({ paramLong1: '9' }) };
    expect(requestBody(body)).toMatchObject({
      taskId: 3,
      credential: { paramLong1: 9, version: appState.CODE_VERSION },
    });
    expect(body.credential.paramLong1).toBe('9');
  });

  it('asks for the summary level only where the portal has one', () => {
    const body = { paramLong1: 1, applyMonitorBySummaryOrgLevel: true };
    clearCredentialParams(body);
    // Without a configuration value the level counts as 0, so the flag that the body brought along
    // is deleted.
    expect('applyMonitorBySummaryOrgLevel' in body).toBe(false);
    appState.SingletonConfigMap.set('MONITOR_BY_SUMMARY_ORG_LEVEL', '3');
    clearCredentialParams(body);
    // The map is shared, so it is emptied before the expectation, which may throw.
    appState.SingletonConfigMap.clear();
    expect(body.applyMonitorBySummaryOrgLevel).toBe(true);
  });
});
