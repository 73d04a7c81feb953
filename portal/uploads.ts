import type { ServerResponse } from 'node:http';
import type { Store } from './store';

export const UPLOADS = '/documents/uploads/';

/** Types that a browser shows or plays. Anything else is served as bytes. */
const SHOWN = /^(image\/(jpeg|png|gif|bmp)|(audio|video)\/\w+|text\/plain|application\/pdf)$/;

/** Files that users have sent or the portal has made, by their path. */
const uploads = () => new Map<string, { type: string; content: Buffer }>();

/** Keeps the content of a data URL. Returns where it is served, relative to the portal's address. */
export function keepUpload(store: Store, dataUrl: string, name: string): string {
  const kept = store.records(uploads);
  const path = `${UPLOADS}${kept.size + 1}/${encodeURIComponent(name)}`;
  const type = /^data:([^;,]+)/.exec(dataUrl)?.[1] ?? '';
  kept.set(path, {
    type: SHOWN.test(type) ? type : 'application/octet-stream',
    content: Buffer.from(dataUrl.slice(dataUrl.indexOf(',') + 1), 'base64'),
  });
  return path.slice(1);
}

export function sendUpload(store: Store, path: string, response: ServerResponse): void {
  const file = store.records(uploads).get(path);
  if (!file) return void response.writeHead(404).end();
  const type = file.type === 'text/plain' ? 'text/plain; charset=utf-8' : file.type;
  response.writeHead(200, { 'Content-Type': type, 'X-Content-Type-Options': 'nosniff' });
  response.end(file.content);
}
