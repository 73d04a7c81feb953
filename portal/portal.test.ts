/*
 * Runs a whole portal in the test's own process and plays the app against it over HTTP and
 * sockets. A `Device` keeps the session cookie from one reply to the next, so a test reads as a
 * sequence of calls by one browser, and a second `Device` or a hand-made header stands for another
 * caller. Tests also reach into the `portal` object to expire sessions, inject faults or read what
 * was received. Portal and device are new for each test, so changed passwords and new accounts do
 * not carry over.
 */
import { io, type Socket } from 'socket.io-client';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { DashboardData } from '@app/domain/home/dashboard';
import type { PortalPath } from '@app/domain/portal/services';
import type { TokenLogin } from '@app/domain/session/operations';
import type { Credential } from '@app/domain/session/credential';
import type { UserInfo } from '@app/domain/session/user-info';
import { MAX_BODY_BYTES } from './http';
import { type Portal, startPortal } from './server';

const LOGIN = '/mobileSecurityServer/loginPost';
const TOKEN_LOGIN = '/mobileSecurityServer/loginPostEncode';

/** A browser as far as the portal sees it: it sends JSON and keeps the session's cookie. */
class Device {
  cookie = '';

  constructor(private readonly portal: Portal) {}

  async post<T = UserInfo>(path: PortalPath, body: object = {}, more = {}): Promise<T> {
    // `more` is spread last, so a test can replace the cookie as well as add a header.
    const headers = { 'Content-Type': 'application/json', Cookie: this.cookie, ...more };
    const request = { method: 'POST', headers, body: JSON.stringify(body) };
    const response = await fetch(`${this.portal.url}tqbws${path}`, request);
    // Only the name and value before the first ";" go back to the portal. A reply that sets no
    // cookie leaves the present one in place.
    this.cookie = response.headers.get('set-cookie')?.split(';')[0] ?? this.cookie;
    return (await response.json()) as T;
  }

  login(username: string, password = 'store'): Promise<UserInfo> {
    return this.post(LOGIN, { username, password });
  }

  resume(userName: string, token: string, focus: TokenLogin['focus'] = ''): Promise<UserInfo> {
    return this.post(TOKEN_LOGIN, { userName, token, focus });
  }
}

let portal: Portal;
let device: Device;

beforeEach(async () => {
  portal = await startPortal({ signOn: true });
  device = new Device(portal);
});
afterEach(async () => {
  // Restores the clock here, so that a test that fails halfway does not leave a fake date to the
  // next one.
  vi.useRealTimers();
  await portal.close();
});

describe('a login', () => {
  it.each([
    ['a wrong password', 'maya.ortiz', 'shop'],
    ['an unknown user', 'nobody', 'store'],
  ])('is refused with %s', async (_case, username, password) => {
    const reply = await device.login(username, password);
    // Both cases expect the same message, so a caller cannot tell an unknown user from a wrong
    // password.
    expect(reply).toEqual({ successful: false, message: expect.stringContaining('not correct') });
    // A refused login must not have opened a session on the side.
    expect(await device.post('/mobileSecurityServer/findContact')).toEqual({
      message: 'Login Failed',
    });
  });

  it('gives associates their own work, supervisors more, and some people nothing', async () => {
    const rights = async (name: string) => (await device.login(name)).permissionList ?? [];
    const associate = await rights('maya.ortiz');
    const supervisor = await rights('grace.lindt');
    expect(associate).toContain('MODULE_LS');
    expect(associate).not.toContain('DDS_REQUESTS_APP_REQ');
    // Spreading the associate's list checks that a supervisor has all of those rights and the
    // extra one, in whatever order.
    expect(supervisor).toEqual(expect.arrayContaining([...associate, 'DDS_REQUESTS_APP_REQ']));
    expect(await rights('bare.user')).toEqual([]);
  });

  it('asks for the agreement until it was accepted', async () => {
    const { agreement, credential } = await device.login('tom.wagner');
    expect(agreement).toBeTruthy();
    await device.post('/mobileSecurityServer/saveAgreement', credential);
    expect((await device.login('tom.wagner')).agreement).toBe('');
  });
});

describe('a session', () => {
  it('is gone after the device was unregistered, for its cookie and for its token', async () => {
    const { token, credential } = await device.login('maya.ortiz');
    const url = `${portal.url}tqbws/mobileSecurityServer/unregisterDevice?token=&deviceId=`;
    // This GET bypasses `Device`, so the cookie is passed by hand, and the device still holds it
    // afterwards for the next check.
    await fetch(url, { headers: { Cookie: device.cookie } });
    const reply = await device.post('/mobileSecurityServer/findContact', credential);
    expect(reply).toEqual({ message: 'Login Failed' });
    expect(await device.resume('maya.ortiz', token ?? '')).toMatchObject({ successful: false });
  });

  it('comes back by its token on a device that has lost the cookie', async () => {
    const { token } = await device.login('maya.ortiz');
    // A new `Device` starts with an empty cookie, so the token alone has to open the session.
    const reopened = new Device(portal);
    const reply = await reopened.resume('maya.ortiz', token ?? '');
    expect(reply).toMatchObject({ successful: true, token, associateName: 'Ortiz, Maya' });
    expect(await reopened.post('/mobileSecurityServer/findContact')).toMatchObject({ message: '' });
  });

  it('keeps the place of its user when the app starts again, which does not know it yet', async () => {
    const { token } = await device.login('maya.ortiz');
    const load = async (paramString4: string) => {
      const path = '/mobileDashBoardServer/loadingDashboard';
      return (await device.post<DashboardData>(path, { paramString4 })).sollant30LayoutMode;
    };
    // The first load after a login or a resume answers with the place the portal holds, whatever
    // the app sends. Only the load after that takes over the app's value, which is why the last
    // two identical calls differ.
    expect(await load('AWAY')).toBe('AT_WORK');
    await device.resume('maya.ortiz', token ?? '');
    expect(await load('AWAY')).toBe('AT_WORK');
    expect(await load('AWAY')).toBe('AWAY');
  });

  it('that has expired comes back by its token, but not after a logout', async () => {
    const { token } = await device.login('grace.lindt');
    // Keeps the first cookie, because the later resume replaces the one in `device`.
    const { cookie } = device;
    const works = async () => (await device.post('/mobileSecurityServer/findContact')).message;
    portal.sessions.expireAll();
    expect(await works()).toBe('Login Failed');
    // Expiry leaves the token usable, but still only together with the name of its own user.
    expect(await device.resume('maya.ortiz', token ?? '')).toMatchObject({ successful: false });
    const back = await device.resume('grace.lindt', token ?? '', 121);
    expect(back).toMatchObject({ successful: true, currentOrg: { id: 121 } });
    expect(await works()).toBe('');
    expect(device.cookie).not.toBe(cookie);
    const headers = { Cookie: cookie, 'Content-Type': 'application/json' };
    // Sends the old cookie in place of the new one: coming back opens a session under a new cookie
    // and must not revive the expired one.
    const old = await device.post('/mobileSecurityServer/findContact', {}, headers);
    expect(old.message).toBe('Login Failed');

    portal.sessions.expireAll();
    // The session has already expired at this point, so the logout must find it by a cookie that
    // is no longer live and still make its token useless.
    await device.post('/mobileSecurityServer/unregisterDevice');
    expect(await device.resume('grace.lindt', token ?? '')).toMatchObject({ successful: false });
  });

  it.each([
    ['a name alone', 'maya.ortiz', () => ''],
    ['a made-up token', 'maya.ortiz', () => 'f00'],
    ["a colleague's token", 'luis.herrera', (token: string) => token],
  ])('is not opened by %s', async (_case, name, tokenSent) => {
    // The login makes a valid token exist, so the cases fail because of what they send and not for
    // lack of a session to resume.
    const { token } = await device.login('maya.ortiz');
    const reply = await device.resume(name, tokenSent(token ?? ''));
    expect(reply).toEqual({ successful: false, message: 'Login Failed' });
  });

  it('moves to another focus, to all roles and home again, and nowhere else', async () => {
    const { token } = await device.login('grace.lindt');
    const at = async (focus: TokenLogin['focus']) =>
      (await device.resume('grace.lindt', token ?? '', focus)).credential as Credential | undefined;
    // A number selects that focus. `null` turns on all roles while the focus is back at 118, and
    // the default then turns them off again. A focus outside the user's reach, here 134, gets a
    // reply without a credential.
    expect(await at(121)).toMatchObject({ focusId: 121, allRole: false });
    expect(await at(null)).toMatchObject({ focusId: 118, allRole: true });
    expect(await at('')).toMatchObject({ focusId: 118, allRole: false });
    expect(await at(134)).toBeUndefined();
  });
});

describe('single sign-on', () => {
  // The request goes out without the device's cookie, so the portal can connect the sign-on with
  // the later resume only by the user name.
  const signOn = (userName: string, password = 'store') =>
    fetch(`${portal.url}sso/login`, {
      method: 'POST',
      body: JSON.stringify({ userName, password }),
    });

  it('lets a name alone in once, and only the one that signed on', async () => {
    await signOn('maya.ortiz');
    // The attempt under another name must not use up the sign-on, or the next line would fail. The
    // first success does use it up, so the same call fails the second time.
    expect(await device.resume('luis.herrera', '')).toMatchObject({ successful: false });
    expect(await device.resume('maya.ortiz', '')).toMatchObject({ successful: true });
    expect(await device.resume('maya.ortiz', '')).toMatchObject({ successful: false });
  });

  it('is forgotten after a minute', async () => {
    await signOn('maya.ortiz');
    // Only `Date` is faked, because the requests still need real timers. 61,000 ms is one second
    // past the minute.
    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 61_000 });
    expect(await device.resume('maya.ortiz', '')).toMatchObject({ successful: false });
  });

  it('wants the right password', async () => {
    expect((await signOn('maya.ortiz', 'shop')).status).toBe(403);
    expect(await device.resume('maya.ortiz', '')).toMatchObject({ successful: false });
  });
});

describe('a reduced role', () => {
  const operation = (name: string) => `/mobileSecurityServer/${name}` as PortalPath;

  it('is taken step by step by a supervisor and ends with the next login', async () => {
    const { token, credential } = await device.login('grace.lindt');
    // The four steps build on each other: every call sends back the record from the previous reply
    // with one more choice in it, from organization through position and type to the people on
    // offer.
    let data = await device.post<object>(operation('fetchAvailableOrgs'), credential);
    data = await device.post(operation('fetchAvailablePositions'), { ...data, orgId: 118 });
    data = await device.post(operation('fetchAvailableOrgTypes'), { ...data, positionId: 1 });
    data = await device.post(operation('fetchAvailableIndivs'), { ...data, orgTypeId: 2 });
    expect(data).toMatchObject({
      focusIndivList: [
        { value: 5001, label: 'Ortiz, Maya' },
        { value: 5002, label: 'Herrera, Luis' },
      ],
    });
    const reduced = await device.post(operation('reduceRole'), { ...data, focusIndivId: 5001 });
    expect(reduced).toMatchObject({ successful: true, credential: { associateId: 5001 } });
    // Someone in a reduced role must not be able to reduce it again from there.
    expect(reduced.permissionList).not.toContain('EEM_REDUCE_ROLE');
    // The token still belongs to the supervisor, so resuming with it leaves the reduced role and
    // returns to associate 5007.
    expect(await device.resume('grace.lindt', token ?? '')).toMatchObject({
      credential: { associateId: 5007 },
    });
  });

  it('is not for an associate, nor upwards', async () => {
    await device.login('maya.ortiz');
    const refusal = { message: expect.stringContaining('may not') };
    expect(await device.post(operation('fetchAvailableOrgs'))).toEqual(refusal);
    // Skips the steps and names a person directly, so `reduceRole` has to check the choice itself.
    // It is refused to the associate and also to the supervisor, for whom 5008 is not below.
    const choice = { orgId: -1, positionId: -1, focusIndivId: 5008 };
    expect(await device.post(operation('reduceRole'), choice)).toMatchObject({ successful: false });
    await device.login('grace.lindt');
    expect(await device.post(operation('reduceRole'), choice)).toMatchObject({ successful: false });
  });
});

describe('a forgotten password', () => {
  it('is replaced after every question was answered, whatever the record claims', async () => {
    const path = '/mobileSecurityServer/saveNewPassword';
    const passwords = { password: 'cellar', confirmPassword: 'cellar' };
    // The two flags are what a client could claim about its own answers. The portal must judge the
    // answers themselves, so the flags alone get a refusal.
    const claimed = { loginId: 'maya.ortiz', isLoginIdValid: 1, isAllAnswerCorrect: 1 };
    const refusal = { message: expect.stringContaining('security questions') };
    expect(await device.post(path, { ...claimed, ...passwords })).toEqual(refusal);
    // Shows that the refused call left the password unchanged, not merely that it answered with an
    // error.
    expect(await device.login('maya.ortiz', 'cellar')).toMatchObject({ successful: false });

    const answers = { answer1: 'store', answer2: 'store', answer3: 'store' };
    await device.post(path, { ...claimed, ...answers, ...passwords });
    expect(await device.login('maya.ortiz', 'cellar')).toMatchObject({ successful: true });
  });
});

it('changes a password for whoever knows it', async () => {
  const path = '/mobileSecurityServer/saveChangePassword';
  const change = { loginId: 'maya.ortiz', password: 'cellar', confirmPassword: 'cellar' };
  const refusal = { message: expect.stringContaining('not correct') };
  // No login comes first: the old password is the only proof that the caller owns the account.
  expect(await device.post(path, { ...change, oldPassword: 'shop' })).toEqual(refusal);
  await device.post(path, { ...change, oldPassword: 'store' });
  expect(await device.login('maya.ortiz', 'cellar')).toMatchObject({ successful: true });
});

describe('sockets', () => {
  let socket: Socket;
  // Listens for one event only, and must be called before the event can arrive, since an earlier
  // one is not replayed.
  const heard = (event: string) => new Promise((resolve) => socket.once(event, resolve));
  // A client left open would keep trying to reconnect to a portal that has been closed.
  afterEach(() => socket.close());

  it('carry a push text to every connected device', async () => {
    socket = io(portal.url, { path: '/push', transports: ['polling'] });
    // An emit reaches only sockets that are connected at that moment, so the push has to wait for
    // this.
    await heard('connect');
    const push = heard('NewMessagePush');
    portal.push('device-7', 'Truck at the dock');
    expect(await push).toEqual({ regId: 'device-7', message: 'Truck at the dock' });
  });

  it('greet a chat', async () => {
    socket = io(portal.url, { path: '/chat', transports: ['websocket'] });
    // The portal greets as soon as a socket connects. The listener is still in time, because `io`
    // connects asynchronously and `heard` runs in the same turn.
    expect(await heard('greeting')).toEqual({});
  });
});

describe('a repeated request', () => {
  const REGISTER = '/mobileSecurityServer/saveRegister';
  const account = { password: 'cellar', confirmPassword: 'cellar', answer1: 'a', answer2: 'b' };
  // The account data stay the same from call to call, so the key alone decides whether a call
  // counts as a repetition. A call that really runs again finds the name in use and gets `taken`.
  const register = (associateId: string, key: string, by = device) =>
    by.post(REGISTER, { ...account, associateId }, { 'Idempotency-Key': key });
  const taken = { message: expect.stringContaining('taken') };

  it('gets its first answer again, for the same user only', async () => {
    await device.login('maya.ortiz');
    // With `dropAnswer` the operation runs and only its reply is lost, as when a network fails at
    // the wrong moment. The account therefore exists although the client saw an error.
    portal.fail(REGISTER, { dropAnswer: true, times: 1 });
    await expect(register('new.one', 'a')).rejects.toThrow();
    expect(portal.store.person('new.one')).toBeDefined();
    expect(await register('new.one', 'a')).toEqual({ message: '' });
    expect(await register('new.one', 'b')).toEqual(taken);
    // The key is the same but the user is not, so the stored answer must not be handed out and the
    // operation runs anew.
    await device.login('luis.herrera');
    expect(await register('new.one', 'a')).toEqual(taken);
  });

  it('gets it also before a login, such as the one for a new account', async () => {
    portal.fail(REGISTER, { dropAnswer: true, times: 1 });
    // No session exists here, so the repetition must be recognized without a user.
    await expect(register('new.one', 'a')).rejects.toThrow();
    expect(await register('new.one', 'a')).toEqual({ message: '' });
    expect(await register('new.one', 'b')).toEqual(taken);
  });

  it('gets it also while the first one is still under way', async () => {
    await device.login('maya.ortiz');
    portal.fail(REGISTER, { delay: 100, times: 1 });
    // Both requests leave before either is answered, and only one of them takes the fault. Had the
    // operation run twice, one reply would say that the name is taken.
    const both = [register('new.one', 'a'), register('new.one', 'a')];
    expect(await Promise.all(both)).toEqual([{ message: '' }, { message: '' }]);
  });

  it('is answered anew after a login', async () => {
    const contact = () =>
      device.post('/mobileSecurityServer/findContact', {}, { 'Idempotency-Key': 'a' });
    // This refusal goes out under key "a" too. It must not be repeated once the same caller has
    // logged in.
    expect(await contact()).toEqual({ message: 'Login Failed' });
    await device.login('maya.ortiz');
    expect(await contact()).toMatchObject({ message: '' });
  });

  it('gives a login its cookie again', async () => {
    await device.login('maya.ortiz');
    const login = () =>
      device.post(
        LOGIN,
        { username: 'luis.herrera', password: 'store' },
        { 'Idempotency-Key': 'a' },
      );
    // The dropped reply also loses its cookie, so the device still holds that of the first user.
    portal.fail(LOGIN, { dropAnswer: true, times: 1 });
    await expect(login()).rejects.toThrow();
    const { cookie } = device;
    await login();
    // The repeated answer must bring the new session's cookie along with its body. The call after
    // it shows that this cookie opens a live session.
    expect(device.cookie).not.toBe(cookie);
    expect(await device.post('/mobileSecurityServer/findContact')).toMatchObject({ message: '' });
  });
});

describe('for tests, the portal', () => {
  it('fails on demand and recovers', async () => {
    const recover = portal.fail(LOGIN, { drop: true });
    await expect(device.login('maya.ortiz')).rejects.toThrow();
    portal.fail('*', { status: 503 });
    // Runs after a second fault was added that covers the login too, and the login must work from
    // here on.
    recover();
    await expect(device.login('maya.ortiz')).resolves.toMatchObject({ message: '' });
  });

  it('keeps what it received, up to a total size', async () => {
    const path = '/mobileSecurityServer/logAppError';
    await device.post(path, { errorMessage: 'first' });
    await device.post('/mobileSecurityServer/nothing' as PortalPath);
    // The unknown operation is not kept. The size counts the characters of the JSON text:
    // `{"errorMessage":"first"}` has 24.
    expect(portal.requests).toEqual([{ path, body: { errorMessage: 'first' }, size: 24 }]);
    // Changes the kept entry itself, which saves sending a body of that size. The next entry adds
    // 25 characters, so the total passes the limit and the oldest entry is dropped.
    portal.requests[0].size = MAX_BODY_BYTES;
    await device.post(path, { errorMessage: 'second' });
    expect(portal.requests).toMatchObject([{ body: { errorMessage: 'second' } }]);
  });

  it('names itself under the address at which it was reached', async () => {
    // The same portal under its numeric address. A reply built from the fixed `portal.url` would
    // not match, so the list must follow the address of the request.
    const here = portal.url.replace('localhost', '127.0.0.1');
    const response = await fetch(`${here}assets/data/servers.json`);
    expect(await response.json()).toMatchObject({ servers: [{ url: here }] });
  });
});
