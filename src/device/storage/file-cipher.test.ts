/*
 * Tests the encryption of files and the lasting key of a phone, with an IndexedDB in memory.
 */
import 'fake-indexeddb/auto';
import { decryptFile, encryptFile, phoneKey } from './file-cipher';
import { decrypt, encrypt } from './vaults';

it('gives a file’s text back, never writes it in the clear, and notices damage', async () => {
  const text = 'identity 123-45-6789 · ñ';
  const [file, again] = await Promise.all([encryptFile(text), encryptFile(text)]);
  expect(await decryptFile(file)).toBe(text);
  // The same text and key still differ, through a random IV per call.
  expect(file).not.toEqual(again);
  expect(new TextDecoder().decode(file)).not.toContain('identity');
  // Flips one bit of the authentication tag, with which AES-GCM ends its output.
  file[file.length - 1] ^= 1;
  await expect(decryptFile(file)).rejects.toThrow();
});

it('finds the key of a phone again at the next start', async () => {
  const secret = await encrypt('text', await phoneKey());
  expect(await decrypt(secret, await phoneKey())).toBe('text');
});
