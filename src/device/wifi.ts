import { registerPlugin } from '@capacitor/core';
import { hasPlugIn } from './platform';

/** A plug-in of the native shell. */
interface WifiPlugIn {
  getName(): Promise<{ name?: string | null }>;
}

const PLUG_IN = 'WifiName';
const WifiName = registerPlugin<WifiPlugIn>(PLUG_IN);

/** The name of the wireless network: empty without one, undefined where the device cannot tell. */
export async function wifiName(): Promise<string | undefined> {
  if (!hasPlugIn(PLUG_IN)) return undefined;
  return (await WifiName.getName()).name ?? '';
}
