import type { IncomingMessage, ServerResponse } from 'node:http';

/** What an operation is sent: the JSON body of a POST, the query of a GET. */
export function readRequest(request: IncomingMessage, url: URL): Promise<unknown> {
  if (request.method === 'POST') return readJson(request);
  return Promise.resolve(Object.fromEntries(url.searchParams));
}

export async function readJson(request: IncomingMessage): Promise<unknown> {
  const parts: Buffer[] = [];
  for await (const part of request) parts.push(part as Buffer);
  const text = Buffer.concat(parts).toString();
  return text ? JSON.parse(text) : {};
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
