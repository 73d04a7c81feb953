/** Calls with more arguments than this can overflow the stack. */
const CHUNK_BYTES = 0x8000;

export function toBase64(bytes: Uint8Array & { toBase64?: () => string }): string {
  // Several times as fast, but missing in older web views.
  if (bytes.toBase64) return bytes.toBase64();
  let binary = '';
  for (let start = 0; start < bytes.length; start += CHUNK_BYTES) {
    binary += String.fromCharCode(...bytes.subarray(start, start + CHUNK_BYTES));
  }
  return btoa(binary);
}

export function fromBase64(text: string): Uint8Array<ArrayBuffer> {
  return Uint8Array.from(atob(text), (character) => character.charCodeAt(0));
}
