/*
 * Checks what a caller of `Portal.call` gets back and what the user sees meanwhile. The requests
 * are plain promises and `UiTool` is a set of mocks, so each test settles a promise and then reads
 * the result and the recorded calls. Success carries the reply; a failure or a dropped reply gives
 * `ok: false`, with an error only where there is something to tell. The mocks are shared, so their
 * calls are cleared before each test.
 */
import { TestBed } from '@angular/core/testing';
import { Refusal, SessionEnded } from '@app/domain/portal/reply-check';
import { Load, Portal, quietly } from './portal';
import { SessionEnd } from '@app/providers/session/session-end';
import { UiTool } from '@app/providers/ui/ui-tool';

describe('a portal call', () => {
  // The numbers are handles: the 1 from `showLoading` must come back in `hideLoadingOf`, and the 5
  // from `setTimeoutWarn` in `clearTimeoutWarn`.
  const uiTool = {
    showLoading: vi.fn(() => 1),
    hideLoadingOf: vi.fn(),
    showError: vi.fn(),
    setTimeoutWarn: vi.fn(() => 5),
    clearTimeoutWarn: vi.fn(() => true),
  };
  let portal: Portal;
  beforeEach(() => {
    vi.clearAllMocks();
    TestBed.configureTestingModule({ providers: [{ provide: UiTool, useValue: uiTool }] });
    portal = TestBed.inject(Portal);
  });

  it('shows the overlay, takes its own away and hands over the reply', async () => {
    const reply = { message: '', tasks: [1] };
    expect(await portal.call(async () => reply)).toEqual({ ok: true, reply });
    expect(uiTool.hideLoadingOf).toHaveBeenCalledWith(1);
    expect(uiTool.showError).not.toHaveBeenCalled();
  });

  it('shows a refusal and a transport error, and nothing when it is silent', async () => {
    const failure = { status: 503 };
    const refused = await portal.call(() => Promise.reject(new Refusal('Gone')));
    const failed = await portal.call(() => Promise.reject(failure));
    const silent = await portal.call(() => Promise.reject(new Refusal('No')), { silent: true });
    expect([refused.ok, failed.ok, silent.ok]).toEqual([false, false, false]);
    // A refusal is shown by its message, a transport error as the object itself. The silent call
    // adds no entry here, but its caller still receives the error.
    expect(uiTool.showError.mock.calls).toEqual([['Gone'], [failure]]);
    expect(silent.error).toBe('No');
  });

  // Zero, an empty string and null are valid replies, so success must not be judged by whether the
  // reply is truthy.
  it.each([0, 42, '', 'text', true, null])('hands over the bare reply %j', async (reply) => {
    expect(await portal.call(async () => reply)).toEqual({ ok: true, reply });
  });

  it('drops a reply, and an error, that a newer load has overtaken', async () => {
    const load = new Load();
    // Collects the functions that release the older calls, so that both can finish after the
    // newest one.
    const late: (() => void)[] = [];
    const slow = (answer: () => Promise<object>) =>
      portal.call(() => new Promise<void>((go) => late.push(go)).then(answer), { load });
    // One older call will succeed and the other fail, since a late error must stay as quiet as a
    // late reply.
    const older = [slow(async () => ({})), slow(() => Promise.reject({ status: 0 }))];
    const newest = await portal.call(async () => ({ fresh: true }), { load });
    late.forEach((go) => go());
    expect(newest.ok).toBe(true);
    expect((await Promise.all(older)).map(({ ok }) => ok)).toEqual([false, false]);
    expect(uiTool.showError).not.toHaveBeenCalled();
  });

  it('drops what is still on its way when the session ends', async () => {
    const calls = [
      portal.call(async () => ({})),
      portal.call(() => Promise.reject(new Refusal('Login Failed'))),
    ];
    // Both calls have started but nothing has awaited them yet, so the session ends before their
    // results are handled.
    TestBed.inject(SessionEnd).announce();
    expect(await Promise.all(calls)).toEqual([{ ok: false }, { ok: false }]);
    expect(uiTool.showError).not.toHaveBeenCalled();
    // Only calls from before the end are dropped; one begun afterwards works as usual.
    expect((await portal.call(async () => ({}))).ok).toBe(true);
  });

  it('drops a reply that came after the slow-server warning', async () => {
    // False stands for a warning that can no longer be taken back, and then the reply is dropped
    // although the request succeeded.
    uiTool.clearTimeoutWarn.mockReturnValueOnce(false);
    const answer = await portal.call(async () => ({}), { slowServerWarning: true });
    expect(answer).toEqual({ ok: false });
    expect(uiTool.clearTimeoutWarn).toHaveBeenCalledWith(5);
  });

  // `isTold` covers both the error in the result and the call of `showError`; `isOutdated` is the
  // mark left on the screen. A status of 503 sets that mark, while 500 neither sets it nor tells
  // anything.
  it.each<[failure: string, error: unknown, isTold: boolean, isOutdated: boolean]>([
    ['no connection', { status: 0 }, false, true],
    ['a time-out', Object.assign(new Error(), { name: 'TimeoutError' }), false, true],
    ['a gateway that did not reach the portal', { status: 503 }, false, true],
    ['a fault of the portal', { status: 500 }, false, false],
    ['a refusal', new Refusal('Gone'), true, false],
    ['an ended session', new SessionEnded(), true, false],
  ])(
    'leaves the screen free where nobody has asked, and after %s tells what the user can act on',
    async (_, error, isTold, isOutdated) => {
      // The mark is static and would otherwise carry over from the row before.
      UiTool.isScreenOutdated = false;
      let load!: Promise<unknown>;
      // The call has to begin inside the callback to count as quiet, but it is awaited outside.
      quietly(() => (load = portal.call(() => Promise.reject(error), { overlay: 'Wait' })));
      expect((await load) as object).toEqual({
        ok: false,
        ...(isTold && { error: expect.anything() }),
      });
      expect(uiTool.showLoading).not.toHaveBeenCalled();
      expect(uiTool.showError).toHaveBeenCalledTimes(Number(isTold));
      expect(UiTool.isScreenOutdated).toBe(isOutdated);
      // The overlay appears again here, which shows that the quiet mode does not outlast its
      // callback.
      await portal.call(async () => ({}));
      expect(uiTool.showLoading).toHaveBeenCalled();
    },
  );
});
