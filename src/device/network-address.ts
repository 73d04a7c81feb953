import { registerPlugin } from '@capacitor/core';
import { hasPlugIn } from './platform';

/** Brought by the native shell. */
interface NetworkInterfacePlugIn {
  getIpAddress(): Promise<{ ip: string }>;
}

const PLUG_IN = 'NetworkInterface';

/** The device's address in its local network; nothing where the device has no way to tell. */
export async function networkAddress(): Promise<string | undefined> {
  if (!hasPlugIn(PLUG_IN)) return undefined;
  return (await registerPlugin<NetworkInterfacePlugIn>(PLUG_IN).getIpAddress()).ip;
}
