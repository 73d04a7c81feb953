import { readFile } from 'node:fs/promises';
import type { ServerResponse } from 'node:http';
import { extname, join, resolve, sep } from 'node:path';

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

const DOCUMENTS_FOLDER = 'portal/data/documents';

/** Sends a file of the built app; an address without a file is one of the app's routes. */
export function sendAppFile(
  folder: string | undefined,
  path: string,
  response: ServerResponse,
): Promise<void> {
  return sendFile(folder, extname(path) ? path : 'index.html', response);
}

/** Sends a sample attachment. It shares the app's origin, so a browser must not run its scripts. */
export function sendDocument(path: string, response: ServerResponse): Promise<void> {
  // Browsers refuse to show a PDF in a sandbox.
  if (extname(path) !== '.pdf') response.setHeader('Content-Security-Policy', 'sandbox');
  return sendFile(DOCUMENTS_FOLDER, path, response);
}

async function sendFile(
  folder: string | undefined,
  path: string,
  response: ServerResponse,
): Promise<void> {
  const content = folder && (await readInside(resolve(folder), decodeURIComponent(path)));
  if (!content) {
    response.writeHead(404).end();
    return;
  }
  response.writeHead(200, {
    'Content-Type': CONTENT_TYPES[extname(path)] ?? 'application/octet-stream',
    'Cache-Control': 'no-cache',
    'X-Content-Type-Options': 'nosniff',
  });
  response.end(content);
}

async function readInside(folder: string, name: string): Promise<Buffer | null> {
  const file = join(folder, name);
  return file.startsWith(folder + sep) ? readFile(file).catch(() => null) : null;
}
