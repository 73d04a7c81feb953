/*
 * Runs an `Outbox` against hand-made entries whose `send` returns a fixed delivery or throws. The
 * question to the user and the arrival event are mocks, so the tests can count what is told and
 * what is announced. A user is logged in before each test, because a pass ends at once without
 * one, and changing that user midway shows what the outbox drops.
 */
import { TestBed } from '@angular/core/testing';
import { appState } from '@app/common/app-state';
import { useLocks } from '@app/device/storage/locks.fixture';
import { EventsService } from '@app/providers/navigation/events.service';
import { SessionEnd } from '@app/providers/session/session-end';
import { UiTool } from '@app/providers/ui/ui-tool';
import { type Delivery, Outbox, type OutboxEntry } from './outbox';

const entry = (name: string, delivery: Delivery | Error): OutboxEntry => ({
  name,
  send: vi.fn(async () => {
    if (delivery instanceof Error) throw delivery;
    return delivery;
  }),
});

describe('the outbox', () => {
  const ask = vi.fn();
  const hasArrived = vi.fn();
  let outbox: Outbox;
  const logIn = (associateId: number) => {
    appState.userInfo = { successful: true, credential: { associateId, focusId: 1 } };
  };

  beforeEach(() => {
    useLocks();
    vi.spyOn(console, 'log').mockReturnValue();
    logIn(1);
    ask.mockReset();
    hasArrived.mockReset();
    vi.spyOn(TestBed.inject(UiTool), 'ask').mockImplementation(ask);
    TestBed.inject(EventsService).subscribe('outboxArrived', hasArrived);
    outbox = TestBed.inject(Outbox);
  });
  afterEach(() => {
    vi.restoreAllMocks();
    appState.userInfo = null;
  });

  it('goes on after a source and an entry that fail, and says once that something has arrived', async () => {
    const entries = [
      entry('thrown', new Error('broken')),
      entry('waiting', 'waits'),
      entry('first', 'arrived'),
      entry('second', 'arrived'),
    ];
    // This source comes first on purpose: the entries behind it are sent only if a source that
    // rejects counts as an empty one.
    outbox.add(async () => Promise.reject(new Error('unreadable')));
    outbox.add(async () => entries);
    await outbox.send();
    for (const { send } of entries) expect(send).toHaveBeenCalledOnce();
    // Two entries arrive in this pass, yet the event is published after the loops, so it comes
    // once.
    expect(hasArrived).toHaveBeenCalledOnce();
  });

  it('sends what still waits before the user logs out', async () => {
    const waiting = entry('Cooler', 'arrived');
    outbox.add(async () => [waiting]);
    await TestBed.inject(SessionEnd).sendUnsaved();
    expect(waiting.send).toHaveBeenCalledOnce();
  });

  it('tells each problem once, one after another, and none to the next user', async () => {
    // Each question stays open until `close` is called, which answers the latest one. Without an
    // argument the answer is undefined, as when the user only confirms.
    let close = (_?: string) => {};
    ask.mockImplementation(() => new Promise((resolve) => (close = resolve)));
    const whenRead = vi.fn();
    const open = vi.fn();
    const problems = ['first', 'second', 'third'].map((problem) =>
      entry('Cooler', { problem, whenRead, open }),
    );
    outbox.add(async () => problems);
    const shown = () => ask.mock.calls.map(([{ message }]) => message);
    await outbox.send();
    // The second pass meets the same three problems, but their keys are already in `reported`, so
    // nothing is queued again.
    await outbox.send();
    expect(shown()).toEqual(['first']);
    close();
    await vi.waitFor(() => expect(shown()).toEqual(['first', 'second']));
    expect([whenRead.mock.calls.length, open.mock.calls.length]).toEqual([1, 0]);
    const { signal } = ask.mock.lastCall?.[0] as { signal: AbortSignal };
    // The signal has to be taken before this, because the end of the session aborts the present
    // controller and puts a new one in its place.
    TestBed.inject(SessionEnd).announce();
    logIn(2);
    expect(signal.aborted).toBe(true);
    // The second question is answered too late: `tell` compares the role again after `ask`, so
    // `open` does not run, and the third problem is dropped before its question.
    close('open');
    await new Promise((resolve) => setTimeout(resolve));
    expect([shown().length, whenRead.mock.calls.length, open.mock.calls.length]).toEqual([2, 1, 0]);
  });

  it('tells a problem only once the question on the screen is answered', async () => {
    const covered = vi.spyOn(TestBed.inject(UiTool), 'hasOpenOverlay').mockReturnValue(true);
    outbox.add(async () => [entry('Cooler', { problem: 'refused' })]);
    await outbox.send();
    // Waits until the report has really looked for an overlay. Checked earlier, `ask` would be
    // unused merely because the report had not got that far.
    await vi.waitFor(() => expect(covered).toHaveBeenCalled());
    expect(ask).not.toHaveBeenCalled();
    covered.mockReturnValue(false);
    await vi.waitFor(() => expect(ask).toHaveBeenCalledOnce());
  });
});
