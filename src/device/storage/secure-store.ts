import { hasPlugIn } from '@app/device/platform';
import { phoneVault, Vault, webVault } from './vaults';

const vault: Vault = hasPlugIn('SecureStoragePlugin') ? phoneVault : webVault;

/**
 * Values that are not in the vault yet. Where it cannot be written, they last as long as the page. Null means removed.
 */
const unwritten = new Map<string, string | null>();
let writing = Promise.resolve();

/** Reads a secret. No function here ever rejects. */
export async function secureGet(key: string): Promise<string | null> {
  const value = unwritten.get(key);
  if (value !== undefined) return value;
  try {
    return await vault.read(key);
  } catch (error) {
    console.warn('The secure store cannot be read:', error);
    return null;
  }
}

export function secureSet(key: string, value: string): Promise<void> {
  return queueWrite(key, value);
}

export function secureRemove(key: string): Promise<void> {
  return queueWrite(key, null);
}

/** Writes one value after another, so that the newest one wins. */
function queueWrite(key: string, value: string | null): Promise<void> {
  unwritten.set(key, value);
  writing = writing.then(async () => {
    if (unwritten.get(key) !== value) return;
    try {
      await vault.write(key, value);
      if (unwritten.get(key) === value) unwritten.delete(key);
    } catch (error) {
      console.warn('The secure store cannot be written, the value stays in memory:', error);
    }
  });
  return writing;
}
