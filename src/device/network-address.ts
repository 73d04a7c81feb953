import { registerPlugin } from '@capacitor/core';
import { hasPlugIn } from './platform';

/** A plug-in of the native shell. */
interface NetworkInterfacePlugIn {
  getIpAddress(): Promise<{ ip: string }>;
}

const PLUG_IN = 'NetworkInterface';

/** The device's IP address in the local network; undefined where it cannot tell. */
export async function networkAddress(): Promise<string | undefined> {
  if (!hasPlugIn(PLUG_IN)) return undefined;
  return (await registerPlugin<NetworkInterfacePlugIn>(PLUG_IN).getIpAddress()).ip;
}
