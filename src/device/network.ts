import type { ConnectionStatus } from '@capacitor/network';
import { distinctUntilChanged, Observable, share } from 'rxjs';
import { platform } from './platform';
import { listen, Stop } from './plug-ins';

interface Report {
  connected: boolean;
  type: string | undefined;
  at: number;
}

/** Android reports each change of the signal, many times a minute. After this time an unchanged status counts again. */
const REPEATED_AFTER_MS = 60_000;

const nativeReports = new Observable<Report>((reports) =>
  listen(async () => {
    const { Network } = await import('@capacitor/network');
    return Network.addListener('networkStatusChange', (status) =>
      reports.next({ connected: status.connected, type: typeOf(status), at: Date.now() }),
    );
  }),
).pipe(distinctUntilChanged(isRepeated), share());

/** "wifi", "cellular", "2g" or "none"; undefined when the device does not know. */
export async function connectionType(): Promise<string | undefined> {
  if (!platform.isNative) return navigator.onLine ? undefined : 'none';
  const { Network } = await import('@capacitor/network');
  return typeOf(await Network.getStatus());
}

export function onNetworkChange(
  listener: (connected: boolean, type: string | undefined) => void,
): Stop {
  if (!platform.isNative) return onBrowserNetworkChange(listener);
  // In a store whose Wi-Fi reaches only the portal, Android reports `connected: false`.
  const reports = nativeReports.subscribe(({ type }) => listener(type !== 'none', type));
  return () => reports.unsubscribe();
}

function isRepeated(last: Report, next: Report): boolean {
  const isSame = last.connected === next.connected && last.type === next.type;
  return isSame && next.at - last.at < REPEATED_AFTER_MS;
}

function onBrowserNetworkChange(
  listener: (connected: boolean, type: string | undefined) => void,
): Stop {
  const online = (): void => listener(true, undefined);
  const offline = (): void => listener(false, 'none');
  addEventListener('online', online);
  addEventListener('offline', offline);
  return () => {
    removeEventListener('online', online);
    removeEventListener('offline', offline);
  };
}

/** The plug-in calls every mobile network "cellular"; Android's web view tells the slow ones apart. */
function typeOf(status: ConnectionStatus): string | undefined {
  if (status.connectionType === 'unknown') return undefined;
  const { connection } = navigator as Navigator & { connection?: { effectiveType?: string } };
  const slow = status.connectionType === 'cellular' && connection?.effectiveType?.endsWith('2g');
  return slow ? '2g' : status.connectionType;
}
