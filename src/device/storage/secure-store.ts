import { hasPlugIn } from '@app/device/platform';
import { phoneVault, Vault, webVault } from './vaults';

const vault: Vault = hasPlugIn('SecureStoragePlugin') ? phoneVault : webVault;

/** What the vault has not taken yet, or cannot take: then it lasts as long as the page. Null stands for removed. */
const untaken = new Map<string, string | null>();
let writing = Promise.resolve();

/** Reads a secret. Like the others here it never rejects. */
export async function secureGet(key: string): Promise<string | null> {
  const value = untaken.get(key);
  if (value !== undefined) return value;
  try {
    return await vault.read(key);
  } catch (error) {
    console.warn('The secure store cannot be read:', error);
    return null;
  }
}

export function secureSet(key: string, value: string): Promise<void> {
  return keep(key, value);
}

export function secureRemove(key: string): Promise<void> {
  return keep(key, null);
}

/** One after another, so that the newest value is the one that stays. */
function keep(key: string, value: string | null): Promise<void> {
  untaken.set(key, value);
  writing = writing.then(async () => {
    if (untaken.get(key) !== value) return;
    try {
      await vault.write(key, value);
      if (untaken.get(key) === value) untaken.delete(key);
    } catch (error) {
      console.warn('The secure store cannot be written, the value stays in memory:', error);
    }
  });
  return writing;
}
