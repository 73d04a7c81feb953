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

/**
 * The web view's own `fetch`. On a phone the shell replaces it with one that reads binary replies to a POST as text.
 */
export function fetchInWebView(...request: Parameters<typeof fetch>): Promise<Response> {
  const { CapacitorWebFetch = fetch } = window as Window & { CapacitorWebFetch?: typeof fetch };
  return CapacitorWebFetch(...request);
}
