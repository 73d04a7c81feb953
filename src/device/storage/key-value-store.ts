/*
 * Keeps texts under keys, in `localStorage` in a browser and in Capacitor's Preferences on a
 * device. Only `localStorage` keys carry the prefix, which is added on each access and cut off
 * again when listing, so callers use the same bare keys on both.
 */
import { platform } from '@app/device/platform';

/** Keeps the app's keys apart from what else the browser stores for this address. */
const PREFIX = 'kerova.';

export async function storeGet(key: string): Promise<string | null> {
  if (!platform.isNative) return localStorage.getItem(PREFIX + key);
  const { Preferences } = await import('@capacitor/preferences');
  return (await Preferences.get({ key })).value;
}

export async function storeKeys(): Promise<string[]> {
  if (!platform.isNative) {
    // Skips what others stored: 'kerova.theme' is listed as 'theme', a plain 'theme' not at all.
    const keys = Object.keys(localStorage).filter((key) => key.startsWith(PREFIX));
    return keys.map((key) => key.slice(PREFIX.length));
  }
  const { Preferences } = await import('@capacitor/preferences');
  return (await Preferences.keys()).keys;
}

export async function storeSet(key: string, value: string): Promise<void> {
  if (!platform.isNative) return localStorage.setItem(PREFIX + key, value);
  const { Preferences } = await import('@capacitor/preferences');
  await Preferences.set({ key, value });
}

export async function storeRemove(key: string): Promise<void> {
  if (!platform.isNative) return localStorage.removeItem(PREFIX + key);
  const { Preferences } = await import('@capacitor/preferences');
  await Preferences.remove({ key });
}
