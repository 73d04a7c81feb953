/*
 * Tests the secure store against an IndexedDB in memory. Reads through `secureGet` may be answered
 * from values still waiting in memory, so the tests also read `webVault` or the stores directly to
 * see what was really written.
 */
import 'fake-indexeddb/auto';
import { answer, inStore } from './indexed-db';
import { secureGet, secureRemove, secureSet } from './secure-store';
import { webVault } from './vaults';

describe('the secure store of a browser', () => {
  afterEach(() => {
    vi.unstubAllGlobals();
    vi.restoreAllMocks();
  });

  it('keeps a secret for the next start and forgets it when asked', async () => {
    expect(await secureGet('token')).toBeNull();
    await secureSet('token', 'sécret');
    expect(await webVault.read('token')).toBe('sécret');
    expect(await secureGet('token')).toBe('sécret');
    await secureRemove('token');
    expect([await secureGet('token'), await webVault.read('token')]).toEqual([null, null]);
  });

  it('stores neither the text nor a key that can be read out', async () => {
    await secureSet('token', 'secret');
    const [secret] = await inStore('secrets', 'readonly', (store) => answer(store.getAll()));
    expect(new TextDecoder().decode(secret.encrypted)).not.toContain('secret');
    const [key] = await inStore('keys', 'readonly', (store) => answer(store.getAll()));
    // The key was generated as not extractable, so the browser's own API refuses to export it.
    await expect(crypto.subtle.exportKey('raw', key as CryptoKey)).rejects.toThrow();
  });

  it('ends with the newest of several changes that nobody waits for', async () => {
    // All three calls change the waiting value before the first queued write runs. That write
    // finds 'three' instead of 'one' and skips, the removal skips likewise, and only 'three' is
    // stored.
    void secureSet('token', 'one');
    void secureRemove('token');
    void secureSet('token', 'three');
    expect(await secureGet('token')).toBe('three');
    // Writes run in one queue, so waiting for this one also waits for those above.
    await secureSet('other', 'written after them');
    expect(await webVault.read('token')).toBe('three');
  });

  it('keeps secrets in memory only where the page is not secure', async () => {
    const warn = vi.spyOn(console, 'warn').mockReturnValue();
    // Without `crypto` the encryption fails, so the write is given up and the value stays in
    // memory.
    vi.stubGlobal('crypto', {});
    await secureSet('insecure', 'secret');
    expect(await secureGet('insecure')).toBe('secret');
    vi.unstubAllGlobals();
    expect(await webVault.read('insecure')).toBeNull();
    expect(warn.mock.calls.flat().join()).not.toContain('secret');
  });
});
