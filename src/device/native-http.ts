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
  return String(reply.data ?? '');
}
