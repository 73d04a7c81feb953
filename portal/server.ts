import { once } from 'node:events';
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import type { PortalPath } from '@app/domain/portal/services';
import type { NewNotify } from '@app/domain/messages/new-notify';
import { announcements } from './announcements';
import { sendAppFile, sendDocument } from './app-files';
import { AnswerCache } from './answer-cache';
import { findOperation } from './areas';
import { openChat } from './areas/chat/conversations';
import { ChatRooms } from './areas/chat/rooms';
import { deliver } from './areas/messages/unread';
import { SAMPLE_PASSWORD } from './areas/session/accounts';
import { PORTRAITS, sendPortrait } from './areas/session/portraits';
import { SAMPLE_PIN } from './areas/time/clock-admins';
import { applyFault, type Fault, Faults } from './faults';
import {
  BadRequest,
  readAddress,
  readRequest,
  sendJson,
  sendPage,
  sessionToken,
  setSessionToken,
} from './http';
import { refuse, run, type RequestContext } from './operations';
import {
  type Configuration,
  environmentOptions,
  type PortalOptions,
  systemConfiguration,
} from './options';
import { keepRecent } from './recent';
import { inCallersLocale } from './request-locale';
import { Sessions } from './sessions';
import { serveSignOn } from './sign-on';
import { socketServer } from './sockets';
import { Store } from './store';
import { COMPANY_KEYWORD, TENANT_LISTS } from './tenants';
import { sendUpload, UPLOADS } from './uploads';

const SERVICES_ROOT = '/tqbws';
/** Sample files, for records that have attachments: `/documents/NAME`. */
const DOCUMENTS = '/documents/';
/**
 * The operations that the app calls with a GET. No others accept one: a tapped link sends a GET with the session of the
 * user.
 */
const GET_OPERATIONS = [
  '/mobileSecurityServer/unregisterDevice',
  '/mobileSecurityServer/getWeather',
  '/mobileDashBoardServer/readMessage',
];
/** Reports that the app leaves to the portal's own pages. */
const REPORT_PAGES = '/pmobile/report/';
const SOCKET_PATHS = { push: '/push', chat: '/chat' };
const LOOPBACK = '127.0.0.1';
/** Hosts on which "localhost" reaches the portal. */
const LOCAL_HOSTS = [LOOPBACK, '0.0.0.0', '::', '::1'];

export interface ReceivedRequest {
  /** The path below the web-services root. */
  path: string;
  body: unknown;
  /** Characters of the body as it was sent. */
  size: number;
}

/** The portal on this machine: the app and every operation that it calls, on one address. */
export async function startPortal(options: PortalOptions = {}): Promise<Portal> {
  const portal = new Portal({ ...environmentOptions(), ...options });
  await portal.listen(options.port);
  return portal;
}

export class Portal {
  /** The address that the app is given, ending in "/". */
  url = '';
  readonly store = new Store();
  readonly sessions = new Sessions();
  /** The system configuration as the next request finds it. */
  readonly configuration: Configuration;
  /** What the app has sent, oldest first. */
  readonly requests: ReceivedRequest[] = [];

  private readonly faults = new Faults();
  private readonly answerCache = new AnswerCache();
  private readonly server = createServer((request, response) => {
    this.handle(request, response).catch((error: unknown) => {
      if (error instanceof BadRequest)
        return sendJson(response, refuse(error.message), error.status);
      console.error(error);
      if (!response.headersSent) sendJson(response, refuse('Internal error'), 500);
    });
  });
  private readonly pushSocket = socketServer(this.server, SOCKET_PATHS.push);
  private readonly chatSocket = socketServer(this.server, SOCKET_PATHS.chat);
  readonly chat = new ChatRooms(this.chatSocket, this.store, this.sessions);

  constructor(private readonly options: PortalOptions) {
    this.configuration = systemConfiguration(options);
    // An upgrade that neither socket server takes would stay open, with nobody to handle its errors.
    this.server.on('upgrade', ({ url }, connection) => {
      const isTaken = Object.values(SOCKET_PATHS).some((path) => url?.startsWith(`${path}/`));
      if (!isTaken) connection.destroy();
    });
    this.store
      .records(announcements)
      .on('NewNotify', (notify) => this.chatSocket.emit('NewNotify', notify));
    this.chatSocket.on('connection', (socket) => socket.emit('greeting', {}));
    openChat(this.chatSocket, this.store, this.sessions);
  }

  /** Lines for someone who wants to try the app. */
  get hints(): string[] {
    const logins = this.store.company.people.map(
      (person) => `${person.login.padEnd(14)}${person.for}`,
    );
    return [
      `Company: ${COMPANY_KEYWORD}`,
      `Password: ${SAMPLE_PASSWORD}`,
      `Override at the clock: ID 5007, PIN ${SAMPLE_PIN}`,
      '',
      ...logins,
    ];
  }

  async listen(port = 0): Promise<void> {
    const { host = LOOPBACK } = this.options;
    await once(this.server.listen(port, host), 'listening');
    const name = LOCAL_HOSTS.includes(host) ? 'localhost' : host;
    this.url = `http://${name}:${(this.server.address() as AddressInfo).port}/`;
  }

  /** Closes every connection. All records are lost. */
  async close(): Promise<void> {
    const closed = once(this.server, 'close');
    await Promise.all([this.pushSocket.close(), this.chatSocket.close()]);
    this.server.closeAllConnections();
    await closed;
  }

  /** Makes an operation fail until the returned function is called; "*" stands for all. */
  fail(path: PortalPath | '*', fault: Fault): () => void {
    return this.faults.add(path, fault);
  }

  /** Announces a text to the device with this push token. */
  push(regId: string, message: string): void {
    this.pushSocket.emit('NewMessagePush', { regId, message });
  }

  /** Simulates a new mail or chat message: counts it as unread and notifies every app. */
  notify(notify: NewNotify): void {
    deliver(this.store, notify);
    this.chatSocket.emit('NewNotify', notify);
  }

  /** Closes the connections for notifications. The apps reconnect as soon as their network allows. */
  hangUp(): void {
    for (const { conn } of this.chatSocket.sockets.sockets.values()) conn.close();
  }

  private async handle(request: IncomingMessage, response: ServerResponse): Promise<void> {
    const url = readAddress(request);
    const path = url.pathname;
    if (path.startsWith(`${SERVICES_ROOT}/`)) return this.serve(request, response, url);
    if (this.options.signOn && path.startsWith('/sso/'))
      return serveSignOn(request, response, this);
    if (path.startsWith(PORTRAITS)) return sendPortrait(this.store, path, response);
    const servers = TENANT_LISTS[path]?.(`${url.origin}/`);
    if (servers) return sendJson(response, { servers });
    if (path.startsWith(UPLOADS)) return sendUpload(this.store, path, response);
    if (path.startsWith(DOCUMENTS)) return sendDocument(path.slice(DOCUMENTS.length), response);
    if (path.startsWith(REPORT_PAGES)) return sendPage(response, '<h1>A report of the portal</h1>');
    return sendAppFile(this.options.app, path, response);
  }

  private async serve(request: IncomingMessage, response: ServerResponse, url: URL): Promise<void> {
    const path = url.pathname.slice(SERVICES_ROOT.length);
    if (request.method !== 'POST' && !GET_OPERATIONS.includes(path))
      return sendJson(response, refuse(`${path} answers only a POST.`), 405);
    const { body, size } = await readRequest(request, url);
    const operation = findOperation(path);
    if (operation) keepRecent(this.requests, { path, body, size });
    const fault = this.faults.take(path);
    if (fault && (await applyFault(fault, response))) return;

    if (!operation) return sendJson(response, refuse(`There is no ${path}.`), 404);
    const { store, sessions, configuration } = this;
    const cookie = sessionToken(request);
    const session = sessions.find(cookie);
    const context: RequestContext = {
      store,
      sessions,
      configuration,
      address: `${url.origin}/`,
      cookie,
      authorization: request.headers.authorization,
      session,
    };
    const key = request.headers['idempotency-key']?.toString();
    const reply = this.answerCache.once(key, path, context, () =>
      inCallersLocale(session, body, () => run(operation, body, context)),
    );
    if (fault?.dropAnswer) return void response.destroy();
    if (context.session && context.session.cookie !== cookie)
      setSessionToken(response, context.session.cookie);
    sendJson(response, reply);
  }
}
