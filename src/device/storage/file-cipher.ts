import { fromBase64, toBase64 } from '@app/device/base64';
import { hasPlugIn } from '@app/device/platform';
import { CIPHER, decrypt, encrypt, vaultKey } from './vaults';

const KEY = 'file_key';
const KEY_BYTES = 32;
const IV_BYTES = 12;

let key: Promise<CryptoKey> | undefined;

/** Encrypts a text for a file on the device. Rejects without a secure context. */
export async function encryptFile(text: string): Promise<Uint8Array> {
  const { iv, encrypted } = await encrypt(text, await deviceKey());
  const file = new Uint8Array(iv.length + encrypted.byteLength);
  file.set(iv);
  file.set(new Uint8Array(encrypted), iv.length);
  return file;
}

/** Rejects for a file that is damaged or comes from another device. */
export async function decryptFile(file: Uint8Array): Promise<string> {
  const iv = file.slice(0, IV_BYTES);
  const encrypted = file.slice(IV_BYTES);
  return decrypt({ iv, encrypted }, await deviceKey());
}

/** One key for all callers, also while it is being created. */
function deviceKey(): Promise<CryptoKey> {
  key ??= (hasPlugIn('SecureStoragePlugin') ? phoneKey() : vaultKey()).catch((error: unknown) => {
    key = undefined;
    throw error;
  });
  return key;
}

/**
 * Reads the key from the phone's vault, or creates it there. An existing key is never replaced, even when it cannot be
 * read: without it, the files are lost.
 */
export async function phoneKey(): Promise<CryptoKey> {
  const { SecureStoragePlugin: vault } = await import('capacitor-secure-storage-plugin');
  if (!(await vault.keys()).value.includes(KEY)) {
    const made = crypto.getRandomValues(new Uint8Array(KEY_BYTES));
    await vault.set({ key: KEY, value: toBase64(made) });
  }
  const { value } = await vault.get({ key: KEY });
  return crypto.subtle.importKey('raw', fromBase64(value), CIPHER, false, ['encrypt', 'decrypt']);
}
