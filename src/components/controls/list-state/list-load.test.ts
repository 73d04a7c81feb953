import type { CallResult } from '@app/providers/portal/portal';
import { ListLoad } from './list-load';

describe('the loading of a list', () => {
  it('tells how it ended, with the words of a refusal', async () => {
    const load = new ListLoad();
    const end = async (answer: CallResult<string>) => {
      await load.follow(Promise.resolve(answer));
      return [load.state(), load.reason()];
    };
    expect(load.state()).toBe('loading');
    expect(await end({ ok: false, error: 'Login Failed' })).toEqual(['failed', 'Login Failed']);
    expect(await end({ ok: false, error: new Error('offline') })).toEqual(['failed', '']);
    expect(await end({ ok: true, reply: 'rows' })).toEqual(['loaded', '']);
  });

  it('goes by the newest of several loads', async () => {
    const load = new ListLoad();
    const after = (ms: number, answer: CallResult<string>) =>
      new Promise<CallResult<string>>((resolve) => setTimeout(resolve, ms, answer));
    const older = load.follow(after(20, { ok: true, reply: 'old rows' }));
    const newer = load.follow(after(1, { ok: true, reply: 'rows' }));
    expect(await newer).toEqual({ ok: true, reply: 'rows' });
    expect(await older).toEqual({ ok: false });
    expect(load.state()).toBe('loaded');
  });
});
