/*
 * Declares operations on a `PortalService` and plays the portal by hand through Angular's HTTP
 * testing backend. A test calls an operation without awaiting it, takes the open request with
 * `sent`, answers or breaks it, and only then awaits the outcome, which would otherwise stay
 * pending. The later tests replace the methods of the injected `SessionRenewal`, the instance that
 * the service asks when a session has ended, and follow which requests are repeated, under which
 * id, and for which role.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { appState } from '@app/common/app-state';
import { Unanswered } from '@app/common/error-text';
import { pause } from '@app/common/pause';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { SessionEnded, SessionLeft } from '@app/domain/portal/reply-check';
import type { UserInfo } from '@app/domain/session/user-info';
import { Meanwhile } from './meanwhile';
import { PortalService } from './portal-service';
import { SessionRenewal } from './session-renewal';

describe('a portal service', () => {
  const appData = {
    getWsUrl: (path: string) => `https://portal${path}`,
    getTaWsUrl: (path: string) => `https://ta${path}`,
  };
  const security = (options?: ConstructorParameters<typeof PortalService>[1]) =>
    TestBed.runInInjectionContext(() => new PortalService('/mobileSecurityServer', options));
  // Throws unless exactly one request is open, and takes that one off the list, so the next call
  // finds the request that follows.
  const sent = () => TestBed.inject(HttpTestingController).expectOne(() => true);
  const place = { latitude: 41.9, longitude: 0 };

  beforeEach(() => {
    const http = [provideHttpClient(), provideHttpClientTesting()];
    TestBed.configureTestingModule({
      providers: [...http, { provide: AppDataService, useValue: appData }],
    });
  });

  it('posts an empty record to its own server where there are no arguments', () => {
    // A read reaches the HTTP client before its first `await`, so `sent` can look for the request
    // right after the call.
    void security({ server: 'ta' }).read('getLocaleList', { reply: 'list' })();
    expect(sent().request).toMatchObject({
      url: 'https://ta/mobileSecurityServer/getLocaleList',
      body: {},
    });
  });

  it('puts the fields of a GET into the query', () => {
    void security().get('getWeather')(place);
    expect(sent().request).toMatchObject({
      method: 'GET',
      url: 'https://portal/mobileSecurityServer/getWeather?latitude=41.9&longitude=0',
    });
  });

  it("encodes a form, and keeps the service's other headers", () => {
    const headers = { 'Content-Type': 'application/json', Authorization: 'Bearer 5' };
    const service = security({ http: () => ({ headers, observe: 'body', responseType: 'json' }) });
    const login = service.read('loginPostEncode', { encoding: 'form' });
    // `focus` is null and must vanish from the body instead of arriving as the text "null". The
    // plus sign has to become %2B, since a bare one means a space in a form.
    void login({ userName: 'a&b', focus: null, token: '1+1' });
    const { request } = sent();
    expect(request.body).toBe('userName=a%26b&token=1%2B1');
    // The form's content type is spread after the service's headers, so it replaces the JSON one
    // and leaves `Authorization` alone.
    expect(request.headers.get('Content-Type')).toBe('application/x-www-form-urlencoded');
    expect(request.headers.get('Authorization')).toBe('Bearer 5');
  });

  it('aborts a request at its time limit', async () => {
    // The limit given with one request overrides the one worked out from its size. When it runs
    // out, `timeout` unsubscribes, and that is what cancels the request.
    const reply = security().read('getWeather')(place, { timeoutMs: 1 });
    const request = sent();
    await expect(reply).rejects.toMatchObject({ name: 'TimeoutError' });
    expect(request.cancelled).toBe(true);
  });

  it('keeps the id of what it sends until the portal has answered', async () => {
    // `appData` is shared by the whole block, so this address stays in force for the tests that
    // follow.
    appData.getWsUrl = (path) => location.origin + path;
    const save = security().change('saveAgreement', { reply: 'receipt' });
    // Sends once, gives the portal's answer or a failure, and returns the id that went out. The
    // outcome is swallowed, as only the id matters here.
    const attempt = async (reply: 'drop' | 503 | string | object, body = place) => {
      const outcome = save(body as never).catch(() => undefined);
      const request = sent();
      if (reply === 'drop') request.error(new ProgressEvent('error'));
      else if (reply === 503) request.flush('', { status: reply, statusText: 'Busy' });
      else request.flush(reply);
      await outcome;
      return request.request.headers.get('Idempotency-Key');
    };
    const first = await attempt('drop');
    expect(first).toMatch(/^[0-9a-f]{32}$/);
    // The user tries a change that the portal refuses, and takes it back.
    expect(await attempt({ message: 'No' }, { ...place, latitude: 1 })).not.toBe(first);
    // A gateway's reply in the portal's place does not count as an answer.
    for (const reply of ['drop', 503, '<html>', { message: 'Login Failed' }] as const)
      expect(await attempt(reply)).toBe(first);
    // This refusal does come from the portal. The request still carries the first id, but the
    // answer settles it, so the next attempt gets a new one.
    expect(await attempt({ message: 'No' })).toBe(first);
    const next = await attempt('drop');
    expect(next).not.toBe(first);
    // `next` is still unanswered here, but the body differs (latitude 1 instead of 41.9), so it is
    // another sending with its own id.
    expect(await attempt({}, { ...place, latitude: 1 })).not.toBe(next);
  });

  // Turns a rejection into a value, so that a lost request can be examined like an answered one.
  const send = async (operation: (request: never) => Promise<unknown>, isLost: boolean) => {
    const outcome = operation({} as never).catch((error: unknown) => error);
    const request = sent();
    if (isLost) request.error(new ProgressEvent('error'));
    else request.flush({});
    return { id: request.request.headers.get('Idempotency-Key'), error: await outcome };
  };

  it.each([
    ['entered, changed, entered again', ['change', 'change'], 'repeated'],
    ['entered, deleted, entered again', ['change', 'takeBack'], 'new'],
    ['muted, unmuted, muted again', ['set', 'takeBack'], 'new'],
    ['unmuted, muted, unmuted again', ['takeBack', 'set'], 'new'],
    ['deleted, another one entered, deleted again', ['takeBack', 'change'], 'repeated'],
  ] as const)('knows whether an unanswered sending is repeated: %s', async (_, effects, last) => {
    // Both operations belong to one service path, and that is why the second can decide about the
    // first although their addresses differ.
    const service = security();
    const [first, second] = [
      service[effects[0]]('saveAgreement', { reply: 'receipt' }),
      service[effects[1]]('saveNewPassword', { reply: 'receipt' }),
    ];
    const { id, error } = await send(first, true);
    expect(error).toBeInstanceOf(Unanswered);
    await send(second, true);
    // The same id marks a repetition of the first sending. After "change" and "takeBack" the entry
    // has to be made once more, so it needs a new id; after two changes the old id must stay, or
    // the entry could be made twice.
    expect((await send(first, false)).id === id ? 'repeated' : 'new').toBe(last);
  });

  it('writes an edit again after a merge: a colleague may have replaced the unanswered one', async () => {
    const save = security().change('saveAgreement', { reply: 'receipt' });
    // The effect given with the request wins over the declared `change`, so the same operation is
    // handled as `set`.
    const edit = (request: never) => save(request, { effect: 'set' });
    for (const operation of [save, edit]) {
      const { id } = await send(operation, true);
      await TestBed.inject(Meanwhile).settle(() => ({}), vi.fn());
      // Expects true for `save`, which keeps its id across the merge, and false for `edit`, which
      // gets a new one.
      expect((await send(operation, false)).id === id).toBe(operation === save);
    }
  });

  it('repeats a request once the session is renewed, and tells when it is not', async () => {
    const renewal = TestBed.inject(SessionRenewal);
    const weather = security().read('getWeather');
    // The repeated request goes out only after the renewal's own awaits, so each answer retries
    // `sent` until a request is open.
    const answers = async (...replies: object[]) => {
      const reply = weather(place);
      for (const one of replies) {
        await vi.waitFor(() => sent().flush(one));
      }
      return reply;
    };
    const ended = { message: 'Login Failed' };
    renewal.renewSilently = async () => true;
    expect(await answers(ended, { sky: 'clear' })).toEqual({ sky: 'clear' });
    renewal.renewSilently = async () => false;
    await expect(answers(ended)).rejects.toBeInstanceOf(SessionEnded);

    // The password was entered while this request was on its way.
    renewal.askToLogIn = async () => true;
    // The request notes the renewal count as it starts. Once the login has raised that count, a
    // refusal leads straight to a repetition.
    const late = weather(place);
    await renewal.ask();
    await vi.waitFor(() => sent().flush(ended));
    await vi.waitFor(() => sent().flush({ sky: 'grey' }));
    expect(await late).toEqual({ sky: 'grey' });
  });

  it.each(['before', 'after', 'during a renewal'])(
    'neither repeats what was sent in the last store, nor logs in for it: refused %s the next',
    async (when) => {
      // The associate stays the same and only `focusId` changes, so a move to another store alone
      // must count as another role.
      const actAs = (focusId: number) =>
        (appState.userInfo = { credential: { associateId: 5007, focusId } } as UserInfo);
      onTestFinished(() => void (appState.userInfo = null));
      const renewal = TestBed.inject(SessionRenewal);
      // The renewal succeeds and changes the store on the way. Even then the request must not be
      // repeated, because it would count for store 121 instead of 118.
      const renew = vi.fn(async () => !!actAs(121));
      renewal.renewSilently = renew;
      actAs(118);
      const save = security().change('saveAgreement', { reply: 'receipt' })({} as never);
      const request = sent();
      // The refusal arrives while the role is still 118. The operation has to await `roleChange`
      // before it compares roles, or it would start a renewal.
      if (when === 'before') renewal.roleChange = pause(5).then(() => actAs(121));
      if (when === 'after') actAs(121);
      request.flush({ message: 'Login Failed' });
      await expect(save).rejects.toBeInstanceOf(SessionLeft);
      expect(renew).toHaveBeenCalledTimes(Number(when === 'during a renewal'));
      // Fails if a repeated request is still open.
      TestBed.inject(HttpTestingController).verify();
    },
  );

  it('does not let a renewal wait for itself where it takes the role of a colleague', async () => {
    const renewal = TestBed.inject(SessionRenewal);
    const reduceRole = security().read('reduceRole');
    // The renewal sends a portal request of its own. When that one is refused, it must reject at
    // once: asking for a renewal would make it wait for the one it is part of.
    renewal.renewSilently = async () => !!(await reduceRole({} as never));
    const weather = security().read('getWeather')(place);
    for (const _ of ['the weather', 'the role'])
      await vi.waitFor(() => sent().flush({ message: 'Login Failed' }));
    await expect(weather).rejects.toBeInstanceOf(SessionEnded);
  });
});
