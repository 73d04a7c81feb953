/** Posts a text through the native shell, which needs no CORS, and returns the reply's bytes in base64. */
export async function postNatively(
  url: string,
  text: string,
  headers: Record<string, string>,
): Promise<string> {
  const { CapacitorHttp } = await import('@capacitor/core');
  const reply = await CapacitorHttp.post({ url, headers, data: text, responseType: 'blob' });
  if (reply.status < 200 || reply.status > 299) throw new Error(`HTTP ${reply.status}`);
  // Android's base64 contains line breaks.
  return String(reply.data ?? '').replace(/\s/g, '');
}

/** The part of Capacitor's global object through which every call reaches the shell. */
interface NativeShell {
  nativePromise?: (plugIn: string, method: string, options?: object) => Promise<unknown>;
}

interface NativeReply {
  data?: unknown;
  headers?: Record<string, string>;
}

/**
 * The shell's `XMLHttpRequest` fails on a reply without content, as if the connection were lost. Such a reply gets an
 * empty text here, before the shell reads it.
 */
export function acceptEmptyReplies(): void {
  const { Capacitor: shell } = window as Window & { Capacitor?: NativeShell };
  const call = shell?.nativePromise;
  if (!call) return;
  shell.nativePromise = async (plugIn, method, options) => {
    const reply = await call(plugIn, method, options);
    return plugIn === 'CapacitorHttp' && isEmpty(reply as NativeReply)
      ? { ...(reply as NativeReply), data: '' }
      : reply;
  };
}

/** An iPhone hands over an error message in place of a JSON text without content. */
function isEmpty({ data, headers = {} }: NativeReply): boolean {
  const hasNoLength = ([name, value]: [string, string]) =>
    name.toLowerCase() === 'content-length' && value === '0';
  return data === null || data === undefined || Object.entries(headers).some(hasNoLength);
}

/**
 * The web view's own `fetch`. On a phone the shell replaces it with one that reads binary replies to a POST as text.
 */
export function fetchInWebView(...request: Parameters<typeof fetch>): Promise<Response> {
  const { CapacitorWebFetch = fetch } = window as Window & { CapacitorWebFetch?: typeof fetch };
  return CapacitorWebFetch(...request);
}
