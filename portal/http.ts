import type { IncomingMessage, ServerResponse } from 'node:http';

/** A task with a hundred photos fits. */
export const MAX_BODY_BYTES = 100 * 1024 * 1024;

/** A request that cannot be read; it is answered with this status. */
export class BadRequest extends Error {
  constructor(
    message: string,
    readonly status = 400,
  ) {
    super(message);
  }
}

/** The request's address, whose path is known to decode. */
export function readAddress({ headers, url = '/' }: IncomingMessage): URL {
  try {
    const address = new URL(`http://${headers.host ?? 'localhost'}${url}`);
    decodeURIComponent(address.pathname);
    return address;
  } catch {
    throw new BadRequest('The address is malformed.');
  }
}

/** What an operation is sent, and its length as text: the JSON or form-encoded body of a POST, the query of a GET. */
export async function readRequest(
  request: IncomingMessage,
  url: URL,
): Promise<{ body: unknown; size: number }> {
  const { method, headers } = request;
  const text = method === 'POST' ? await readText(request) : url.search;
  const isForm = method !== 'POST' || headers['content-type']?.includes('x-www-form-urlencoded');
  const body = isForm ? Object.fromEntries(new URLSearchParams(text)) : parseJson(text);
  return { body, size: text.length };
}

export async function readJson(request: IncomingMessage): Promise<unknown> {
  return parseJson(await readText(request));
}

function parseJson(text: string): unknown {
  try {
    return text ? JSON.parse(text) : {};
  } catch {
    throw new BadRequest('The request is not JSON.');
  }
}

async function readText(request: IncomingMessage): Promise<string> {
  const parts: Buffer[] = [];
  let size = 0;
  // What exceeds the limit is read and dropped: a sender that is cut off never sees the refusal.
  for await (const part of request as AsyncIterable<Buffer>) {
    size += part.length;
    if (size <= MAX_BODY_BYTES) parts.push(part);
  }
  if (size > MAX_BODY_BYTES) throw new BadRequest('The request is too large.', 413);
  return Buffer.concat(parts).toString();
}

export function sendJson(response: ServerResponse, reply: unknown, status = 200): void {
  response.writeHead(status, { 'Content-Type': 'application/json', 'Cache-Control': 'no-store' });
  response.end(JSON.stringify(reply));
}

export function sendPage(response: ServerResponse, page: string): void {
  response.writeHead(200, { 'Content-Type': 'text/html; charset=utf-8' }).end(page);
}

const SESSION_COOKIE = 'portal_session';

export function sessionToken({ headers }: IncomingMessage): string | undefined {
  const cookies = headers.cookie?.split(/; */) ?? [];
  return cookies.map((cookie) => cookie.split('=')).find(([name]) => name === SESSION_COOKIE)?.[1];
}

export function setSessionToken(response: ServerResponse, token: string): void {
  response.setHeader('Set-Cookie', `${SESSION_COOKIE}=${token}; Path=/; HttpOnly; SameSite=Lax`);
}
