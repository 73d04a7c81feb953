import { readFile } from 'node:fs/promises';
import type { ServerResponse } from 'node:http';
import { extname, join, normalize } from 'node:path';

const CONTENT_TYPES: Record<string, string> = {
  '.css': 'text/css',
  '.docx': 'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
  '.html': 'text/html; charset=utf-8',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript',
  '.json': 'application/json',
  '.mjs': 'text/javascript',
  '.pdf': 'application/pdf',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.wasm': 'application/wasm',
  '.woff2': 'font/woff2',
};

/** Sends a file of the built app; an address without a file is one of the app's routes. */
export async function sendAppFile(
  folder: string | undefined,
  path: string,
  response: ServerResponse,
): Promise<void> {
  const file = normalize(decodeURIComponent(path));
  const isRoute = !extname(file);
  const name = isRoute ? 'index.html' : file;
  const content = folder && (await readFile(join(folder, name)).catch(() => null));
  if (!content) {
    response.writeHead(404).end();
    return;
  }
  const type = CONTENT_TYPES[extname(name)] ?? 'application/octet-stream';
  response.writeHead(200, { 'Content-Type': type, 'Cache-Control': 'no-cache' }).end(content);
}
