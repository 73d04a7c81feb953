import { fromBase64 } from './base64';
import { platform } from './platform';

type Bytes = Uint8Array<ArrayBuffer>;

/** Fetches a file with the user's session. On a phone, the native shell fetches it where CORS blocks the web view. */
export async function download(url: string): Promise<Bytes> {
  try {
    return await throughWebView(url);
  } catch (error) {
    if (!platform.isNative) throw error;
    return throughShell(url);
  }
}

async function throughWebView(url: string): Promise<Bytes> {
  const reply = await fetch(url, { credentials: 'include' });
  if (!reply.ok) throw failure(reply.status);
  return new Uint8Array(await reply.arrayBuffer());
}

async function throughShell(url: string): Promise<Bytes> {
  const { CapacitorHttp } = await import('@capacitor/core');
  const reply = await CapacitorHttp.get({ url, responseType: 'arraybuffer' });
  if (reply.status < 200 || reply.status > 299) throw failure(reply.status);
  return fromBase64(String(reply.data));
}

function failure(status: number): Error {
  return new Error(`Failed to fetch attachment: ${status}`);
}
