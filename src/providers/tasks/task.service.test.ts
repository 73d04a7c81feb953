/*
 * Checks how `TaskService` builds its requests and judges replies, with `HttpClient` replaced by
 * one fake `post`. Each test sets what `post` emits, calls an operation, then looks at the
 * recorded arguments or at whether the promise resolved. `appState` outlives a test, so its
 * configuration map is cleared before each one.
 */
import { HttpClient } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { appState } from '@app/common/app-state';
import { Credential } from '@app/domain/session/credential';
import { TaskService } from './task.service';

const credential: Credential = { associateId: 1, focusId: 2, paramLong1: '12', paramLong2: '' };

describe('the task service', () => {
  const post = vi.fn();
  let tasks: TaskService;

  beforeEach(() => {
    post.mockReset();
    vi.spyOn(console, 'log').mockReturnValue();
    appState.SingletonConfigMap.clear();
    TestBed.configureTestingModule({ providers: [{ provide: HttpClient, useValue: { post } }] });
    tasks = TestBed.inject(TaskService);
  });
  afterEach(() => vi.restoreAllMocks());

  it('tells the portal where and on which device a task is opened', async () => {
    appState.SingletonConfigMap.set('latitude', '41.9');
    appState.device_id = 'scanner 4';
    post.mockReturnValue(of(null));
    // `findTask` writes into its argument, so a copy keeps the shared `credential` unchanged for
    // the other tests.
    const sent = { ...credential };
    await tasks.findTask(sent);
    const [address, body] = post.mock.calls[0];
    const place = { paramString3: '41.9', paramString4: '', paramString5: 'scanner 4' };
    expect(address).toMatch(/\/mobileTaskListServer\/findTask$/);
    // The text '12' goes out as the number 12, while the empty `paramLong2` stays a text.
    expect(body).toMatchObject({ paramLong1: 12, paramLong2: '', ...place });
    expect(sent).toMatchObject(place);
  });

  it.each([
    ['null', null, true],
    ['an empty text', '', true],
    ['an empty record', {}, false],
    ['a text', 'Down', false],
  ])('takes %s for a feedback message that was sent: %o', async (_, reply, isSent) => {
    post.mockReturnValue(of(reply));
    const result = tasks.sendFeedbackMessage({ credential });
    // Turns resolving into true and rejecting into false, so one table covers both outcomes.
    expect(
      await result.then(
        () => true,
        () => false,
      ),
    ).toBe(isSent);
  });

  it('asks for the time that is left with the bare id', async () => {
    for (const left of [5000, '5000', null]) {
      post.mockReturnValueOnce(of(left));
      expect(await tasks.getTimeToNodeExpired(7)).toBe(left);
    }
    expect(post.mock.calls[0][1]).toBe(7);
    // `Number('<html>')` is NaN, so the reply is refused.
    post.mockReturnValueOnce(of('<html>'));
    await expect(tasks.getTimeToNodeExpired(7)).rejects.toThrow();
  });
});
