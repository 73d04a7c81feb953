/*
 * Checks on a fake clock which replies SlowServerWarning still accepts when its timer is off, has
 * fired or was taken over by a newer request.
 */
import { SlowServerWarning } from './slow-server-warning';

describe('SlowServerWarning', () => {
  const warn = vi.fn();
  let warning: SlowServerWarning;
  beforeEach(() => {
    vi.useFakeTimers();
    warn.mockClear();
    warning = new SlowServerWarning(warn);
  });
  afterEach(() => vi.useRealTimers());

  it('uses every reply while it is switched off', () => {
    const a = warning.arm(0);
    const b = warning.arm(0);
    expect([warning.clear(a), warning.clear(b)]).toEqual([true, true]);
  });

  it('drops a reply that comes after the warning', () => {
    const id = warning.arm(10);
    vi.advanceTimersByTime(11_000);
    expect(warning.clear(id)).toBe(false);
    expect(warn).toHaveBeenCalledOnce();
  });

  it('drops the reply of a request that a newer one overtook', () => {
    const a = warning.arm(10);
    const b = warning.arm(10);
    // Arming b popped a, whose timer was still running, so b is the one id still awaited.
    expect([warning.clear(a), warning.clear(b)]).toEqual([false, true]);
    vi.advanceTimersByTime(11_000);
    expect(warn).not.toHaveBeenCalled();
  });
});
