import { once } from 'node:events';
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { Server as SocketServer } from 'socket.io';
import type { PortalPath } from '@app/domain/portal/services';
import type { NewNotify } from '@app/domain/messages/new-notify';
import { sendAppFile } from './app-files';
import { findOperation } from './areas';
import { openChat } from './areas/chat/conversations';
import { deliver } from './areas/messages/unread';
import { SAMPLE_PASSWORD } from './areas/session/accounts';
import { type Fault, goWrong } from './faults';
import { readRequest, sendJson, sessionToken, setSessionToken } from './http';
import { refuse, run, type RequestContext } from './operations';
import {
  type Configuration,
  environmentOptions,
  type PortalOptions,
  systemConfiguration,
} from './options';
import { Sessions } from './sessions';
import { answerSignOn } from './sign-on';
import { Store } from './store';
import { COMPANY_KEYWORD, TENANT_LISTS } from './tenants';

const SERVICES_ROOT = '/tqbws';
/** Sample files, for records that have attachments: `/documents/NAME`. */
const DOCUMENTS = '/documents/';
const REQUESTS_KEPT = 1000;

export interface ReceivedRequest {
  /** The path below the web-services root. */
  path: string;
  body: unknown;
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

  private readonly faults = new Map<string, Fault>();
  private readonly server = createServer((request, response) => {
    this.answer(request, response).catch((error: unknown) => {
      console.error(error);
      if (!response.headersSent) sendJson(response, refuse('Internal error'), 500);
    });
  });
  private readonly pushSocket = new SocketServer(this.server, {
    path: '/push',
    destroyUpgrade: false,
  });
  private readonly chatSocket = new SocketServer(this.server, {
    path: '/chat',
    destroyUpgrade: false,
  });

  constructor(private readonly options: PortalOptions) {
    this.configuration = systemConfiguration(options);
    this.chatSocket.on('connection', (socket) => socket.emit('greeting', {}));
    openChat(this.chatSocket, this.store, this.sessions);
  }

  /** Lines for someone who wants to try the app. */
  get hints(): string[] {
    const logins = this.store.company.people.map(
      (person) => `${person.login.padEnd(14)}${person.for}`,
    );
    return [`Company: ${COMPANY_KEYWORD}`, `Password: ${SAMPLE_PASSWORD}`, '', ...logins];
  }

  async listen(port = 0): Promise<void> {
    await once(this.server.listen(port), 'listening');
    this.url = `http://localhost:${(this.server.address() as AddressInfo).port}/`;
  }

  /** Ends every connection; what was kept is gone. */
  async close(): Promise<void> {
    const closed = once(this.server, 'close');
    await Promise.all([this.pushSocket.close(), this.chatSocket.close()]);
    this.server.closeAllConnections();
    await closed;
  }

  /** Makes an operation go wrong until the returned function is called; "*" stands for all. */
  fail(path: PortalPath | '*', fault: Fault): () => void {
    this.faults.set(path, fault);
    return () => void this.faults.delete(path);
  }

  /** Announces a text to the device with this push token. */
  push(regId: string, message: string): void {
    this.pushSocket.emit('NewMessagePush', { regId, message });
  }

  /** Somebody has written a message or in the store chat: it is counted, and every app hears of it. */
  notify(notify: NewNotify): void {
    deliver(this.store, notify);
    this.chatSocket.emit('NewNotify', notify);
  }

  /** Breaks the connections on which the apps hear of news. They come back as soon as their network allows. */
  hangUp(): void {
    for (const { conn } of this.chatSocket.sockets.sockets.values()) conn.close(true);
  }

  private async answer(request: IncomingMessage, response: ServerResponse): Promise<void> {
    const url = new URL(`http://${request.headers.host ?? 'localhost'}${request.url ?? '/'}`);
    const path = url.pathname;
    if (path.startsWith(`${SERVICES_ROOT}/`)) return this.serve(request, response, url);
    if (this.options.signOn && path.startsWith('/sso/'))
      return answerSignOn(request, response, this);
    const servers = TENANT_LISTS[path]?.(`${url.origin}/`);
    if (servers) return sendJson(response, { servers });
    const folder = path.startsWith(DOCUMENTS) ? 'portal/data' : this.options.app;
    return sendAppFile(folder, path, response);
  }

  private async serve(request: IncomingMessage, response: ServerResponse, url: URL): Promise<void> {
    const path = url.pathname.slice(SERVICES_ROOT.length);
    const body = await readRequest(request, url);
    this.requests.push({ path, body });
    if (this.requests.length > REQUESTS_KEPT) this.requests.shift();
    const fault = this.faults.get(path) ?? this.faults.get('*');
    if (fault && (await goWrong(fault, response))) return;

    const operation = findOperation(path);
    if (!operation) return sendJson(response, refuse(`There is no ${path}.`), 404);
    const { store, sessions, configuration } = this;
    const session = sessions.find(sessionToken(request));
    const context: RequestContext = {
      store,
      sessions,
      configuration,
      address: `${url.origin}/`,
      session,
    };
    const reply = run(operation, body, context);
    if (context.session && context.session !== session)
      setSessionToken(response, context.session.token);
    sendJson(response, reply);
  }
}
