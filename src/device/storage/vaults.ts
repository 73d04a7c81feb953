import { answer, inStore } from './indexed-db';

/** Stores secrets between runs. Writing null removes the secret. */
export interface Vault {
  read(key: string): Promise<string | null>;
  write(key: string, value: string | null): Promise<void>;
}

/** The keystore of Android, the keychain of iOS. */
export const phoneVault: Vault = {
  async read(key) {
    const { SecureStoragePlugin } = await import('capacitor-secure-storage-plugin');
    // The plug-in rejects for an unknown key.
    return SecureStoragePlugin.get({ key }).then(
      ({ value }) => value,
      () => null,
    );
  },

  async write(key, value) {
    const { SecureStoragePlugin } = await import('capacitor-secure-storage-plugin');
    if (value !== null) await SecureStoragePlugin.set({ key, value });
    else if ((await SecureStoragePlugin.keys()).value.includes(key)) {
      await SecureStoragePlugin.remove({ key });
    }
  },
};

export const CIPHER = 'AES-GCM';

export interface Secret {
  iv: Uint8Array<ArrayBuffer>;
  encrypted: BufferSource;
}

/** IndexedDB, encrypted with a key that no script can read. It needs a secure context. */
export const webVault: Vault = {
  async read(key) {
    const secret = await inStore('secrets', 'readonly', (store) =>
      answer<Secret | undefined>(store.get(key)),
    );
    if (!secret) return null;
    return decrypt(secret, await vaultKey());
  },

  async write(key, value) {
    const secret = value === null ? null : await encrypt(value, await vaultKey());
    await inStore('secrets', 'readwrite', async (store) => {
      if (secret) await answer(store.put(secret, key));
      else await answer(store.delete(key));
    });
  },
};

export async function encrypt(value: string, key: CryptoKey) {
  const iv = crypto.getRandomValues(new Uint8Array(12));
  const text = new TextEncoder().encode(value);
  return { iv, encrypted: await crypto.subtle.encrypt({ name: CIPHER, iv }, key, text) };
}

export async function decrypt({ iv, encrypted }: Secret, key: CryptoKey): Promise<string> {
  const text = await crypto.subtle.decrypt({ name: CIPHER, iv }, key, encrypted);
  return new TextDecoder().decode(text);
}

/** The encryption key of this browser. When two tabs create it at the same time, the first one wins. */
export async function vaultKey(): Promise<CryptoKey> {
  const find = (store: IDBObjectStore): Promise<CryptoKey | undefined> =>
    answer<CryptoKey | undefined>(store.get(CIPHER));
  const known = await inStore('keys', 'readonly', find);
  if (known) return known;
  const made = await crypto.subtle.generateKey({ name: CIPHER, length: 256 }, false, [
    'encrypt',
    'decrypt',
  ]);
  return inStore('keys', 'readwrite', async (store) => {
    const first = await find(store);
    if (!first) await answer(store.put(made, CIPHER));
    return first ?? made;
  });
}
