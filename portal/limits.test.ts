/*
 * Starts a portal on a free port for each test and checks how it behaves at its edges: who can
 * reach it, which paths it answers, and what malformed or very large input does to it. Most tests
 * talk to the shared `portal` over HTTP, through `statusOf` where the path must arrive unchanged.
 * The test of the size limit hands a stream straight to `readJson` instead.
 */
import { type IncomingMessage, request } from 'node:http';
import { networkInterfaces } from 'node:os';
import { Readable } from 'node:stream';
import { io } from 'socket.io-client';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { CHAT_EVENT } from '@app/domain/chat/chat-message';
import { MAX_BODY_BYTES, readJson } from './http';
import { type Portal, startPortal } from './server';

const LOGIN = '/tqbws/mobileSecurityServer/loginPost';
const MAYA = { username: 'maya.ortiz', password: 'store' };

let portal: Portal;

beforeEach(async () => {
  // The explicit `undefined` overrides a HOST from the environment when the options are merged, so
  // `listen` falls back to loopback.
  portal = await startPortal({ app: 'public', host: undefined });
});
afterEach(async () => {
  vi.restoreAllMocks();
  await portal.close();
});

/** Sends the path as it is: `fetch` would tidy it. */
function statusOf(path: string, headers = {}): Promise<number | undefined> {
  return new Promise((resolve, reject) => {
    request(portal.url, { path, headers }, (reply) => resolve(reply.resume().statusCode))
      .on('error', reject)
      .end();
  });
}

const post = (body: string) => fetch(new URL(LOGIN, portal.url), { method: 'POST', body });

it('is reached from other machines only where a host is named', async () => {
  const outer = Object.values(networkInterfaces())
    .flat()
    .find((entry) => entry?.family === 'IPv4' && !entry.internal);
  const fromOutside = ({ url }: Portal) =>
    fetch(url.replace('localhost', outer?.address ?? '127.0.0.2'));
  await expect(fromOutside(portal)).rejects.toThrow();
  // Without an outside network there is no address on which an open portal could be tried, so the
  // test ends after its first half.
  if (!outer) return;
  const open = await startPortal({ host: '0.0.0.0' });
  await expect(fromOutside(open).finally(() => open.close())).resolves.toBeDefined();
});

// URL parsing resolves `%2e%2e` like `..` but leaves `%2F` inside its segment, so the climbing
// paths arrive at different handlers. The 405 comes from a GET for an operation that is not in the
// list of GET operations.
it.each([
  ['/documents/cooler.jpg', 200],
  ['/documents/..%2Fcompany.json', 404],
  ['/documents/%2e%2e/%2e%2e/package.json', 404],
  ['/..%2Fpackage.json', 404],
  ['/documents/a%00.jpg', 404],
  ['/%E0%A4%A.js', 400],
  ['/tqbws/mobileSensorServer/loadSensors', 405],
  ['/tqbws/mobileSecurityServer/unregisterDevice?token=&deviceId=', 200],
])('answers %s with %i', async (path, status) => {
  expect(await statusOf(path)).toBe(status);
});

it('survives a malformed host and an upgrade that leads nowhere', async () => {
  expect(await statusOf('/', { Host: '[' })).toBe(400);
  await expect(statusOf('/x', { Connection: 'Upgrade', Upgrade: 'websocket' })).rejects.toThrow();
  expect(await statusOf('/documents/cooler.jpg')).toBe(200);
});

it('lets nothing run in a document', async () => {
  const { headers } = await fetch(`${portal.url}documents/cooler.jpg`);
  expect(headers.get('content-security-policy')).toBe('sandbox');
  expect(headers.get('x-content-type-options')).toBe('nosniff');
});

it('takes a body with photos, and refuses one that is no JSON', async () => {
  const photos = Array<string>(5).fill('A'.repeat(700_000));
  expect((await post(JSON.stringify({ ...MAYA, photos }))).status).toBe(200);
  expect((await post('{')).status).toBe(400);
}, 30_000);

it('refuses a body past the limit', async () => {
  // 1025 parts of 1/1024 of the limit exceed it by exactly one part. They share one buffer, which
  // keeps the test small in memory.
  const parts = Array<Buffer>(1025).fill(Buffer.alloc(MAX_BODY_BYTES / 1024));
  const reading = readJson(Readable.from(parts) as IncomingMessage);
  await expect(reading).rejects.toMatchObject({ status: 413 });
});

it('survives a malformed socket event', async () => {
  const logged = vi.spyOn(console, 'error').mockReturnValue();
  const Cookie = (await post(JSON.stringify(MAYA))).headers.get('set-cookie') ?? '';
  const socket = io(portal.url, { path: '/chat', extraHeaders: { Cookie } });
  // The client holds this event back until it has connected.
  socket.emit(CHAT_EVENT, null);
  await vi.waitFor(() => expect(logged).toHaveBeenCalledOnce(), 5000);
  expect(socket.connected).toBe(true);
  socket.close();
});
