/**
 * Posts a text past the web view, whose pages reach only servers that allow it, and gives the reply's bytes in base64.
 */
export async function postNatively(
  url: string,
  text: string,
  headers: Record<string, string>,
): Promise<string> {
  const { CapacitorHttp } = await import('@capacitor/core');
  const reply = await CapacitorHttp.post({ url, headers, data: text, responseType: 'blob' });
  if (reply.status < 200 || reply.status > 299) throw new Error(`HTTP ${reply.status}`);
  // Android breaks it into lines.
  return String(reply.data ?? '').replace(/\s/g, '');
}

/**
 * The web view's own `fetch`. On a phone the shell puts another one in its place, which takes the bytes that come back
 * from a POST for text.
 */
export function fetchInWebView(...request: Parameters<typeof fetch>): Promise<Response> {
  const { CapacitorWebFetch = fetch } = window as Window & { CapacitorWebFetch?: typeof fetch };
  return CapacitorWebFetch(...request);
}
