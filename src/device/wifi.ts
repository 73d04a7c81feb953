import { registerPlugin } from '@capacitor/core';
import { hasPlugIn } from './platform';

/** Brought by the native shell. */
interface WifiPlugIn {
  getName(): Promise<{ name: string }>;
}

const PLUG_IN = 'WifiName';

/** The name of the wireless network; nothing where the device has no way to tell. */
export async function wifiName(): Promise<string | undefined> {
  if (!hasPlugIn(PLUG_IN)) return undefined;
  return (await registerPlugin<WifiPlugIn>(PLUG_IN).getName()).name;
}
