import type { ConnectionStatus } from '@capacitor/network';
import { platform } from './platform';
import { listen, Stop } from './plug-ins';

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
  return listen(async () => {
    const { Network } = await import('@capacitor/network');
    return Network.addListener('networkStatusChange', (status) =>
      // In a store whose Wi-Fi reaches only the portal, Android reports `connected: false`.
      listener(status.connectionType !== 'none', typeOf(status)),
    );
  });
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
