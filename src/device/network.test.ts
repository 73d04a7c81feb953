/*
 * Checks how `onNetworkChange` filters a phone's status reports, with a fake plug-in whose
 * listeners the test calls itself. Two subscribers take part throughout, and faked time decides
 * when an unchanged status counts again.
 */
import type { ConnectionStatus } from '@capacitor/network';
import { onNetworkChange } from './network';
import { platform } from './platform';

type Listener = (status: ConnectionStatus) => void;

const MINUTE = 60_000;
const WIFI: ConnectionStatus = { connected: true, connectionType: 'wifi' };

describe('the network of a phone', () => {
  const listeners = new Set<Listener>();
  const addListener = vi.fn(async (_event: string, listener: Listener) => {
    listeners.add(listener);
    return { remove: async () => void listeners.delete(listener) };
  });

  beforeEach(() => {
    vi.useFakeTimers();
    // `as const` binds only the compiler, so the flag can be switched at run time;
    // `onNetworkChange` reads it on each call.
    Object.assign(platform, { isNative: true });
    vi.doMock('@capacitor/network', () => ({ Network: { addListener } }));
  });
  afterEach(() => {
    vi.useRealTimers();
    Object.assign(platform, { isNative: false });
    vi.doUnmock('@capacitor/network');
  });

  it('is told when it has changed, and otherwise once a minute', async () => {
    const heard: unknown[] = [];
    const stops = [1, 2].map(() =>
      onNetworkChange((isConnected, type) => heard.push([isConnected, type])),
    );
    // Two subscribers, but one plug-in listener: `share` lets them use the same subscription.
    await vi.waitFor(() => expect(listeners.size).toBe(1));
    const report = (status: ConnectionStatus) => {
      // Empties the array in place, because the subscribers' callbacks push into this very one.
      heard.splice(0);
      for (const listener of listeners) listener(status);
      return heard;
    };
    const both = (...told: unknown[]) => [told, told];

    expect(report(WIFI)).toEqual(both(true, 'wifi'));
    expect(report(WIFI)).toEqual([]);
    // A store's Wi-Fi may reach only the portal.
    expect(report({ ...WIFI, connected: false })).toEqual(both(true, 'wifi'));
    expect(report({ connected: false, connectionType: 'none' })).toEqual(both(false, 'none'));
    expect(report(WIFI)).toEqual(both(true, 'wifi'));
    await vi.advanceTimersByTimeAsync(MINUTE - 1);
    // 59,999 ms after the last report that got through, so it is dropped. A dropped report does
    // not restart the minute: 1 ms later the same status is told again.
    expect(report(WIFI)).toEqual([]);
    await vi.advanceTimersByTimeAsync(1);
    expect(report(WIFI)).toEqual(both(true, 'wifi'));

    for (const stop of stops) stop();
    // Removal waits for the promise of the handle, so it is not done when `stop` returns.
    await vi.waitFor(() => expect(listeners.size).toBe(0));
  });
});
