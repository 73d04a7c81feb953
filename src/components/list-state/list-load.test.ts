/*
 * Checks which state and reason a `ListLoad` shows while it follows one answer after another, and
 * when two of them overlap.
 */
import type { Answer } from '@app/providers/portal';
import { ListLoad } from './list-load';

describe('the loading of a list', () => {
  it('tells how it ended, with the words of a refusal', async () => {
    const load = new ListLoad();
    const end = async (answer: Answer<string>) => {
      await load.follow(Promise.resolve(answer));
      return [load.state(), load.reason()];
    };
    expect(load.state()).toBe('loading');
    expect(await end({ ok: false, error: 'Login Failed' })).toEqual(['failed', 'Login Failed']);
    // Only a refusal given as a string becomes the reason. An `Error` still ends in 'failed', but
    // with an empty text.
    expect(await end({ ok: false, error: new Error('offline') })).toEqual(['failed', '']);
    expect(await end({ ok: true, reply: 'rows' })).toEqual(['loaded', '']);
  });

  it('goes by the newest of several loads', async () => {
    const load = new ListLoad();
    const older = Promise.withResolvers<Answer<string>>();
    const newer = Promise.withResolvers<Answer<string>>();
    const both = [load.follow(older.promise), load.follow(newer.promise)];
    // The older load fails while the newer one is pending, so the state has to remain 'loading'
    // instead of turning to 'failed'.
    older.resolve({ ok: false });
    await both[0];
    expect(load.state()).toBe('loading');
    newer.resolve({ ok: true, reply: 'rows' });
    await both[1];
    expect(load.state()).toBe('loaded');
  });
});
