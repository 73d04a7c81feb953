import { HttpClient, HttpErrorResponse } from '@angular/common/http';
import { inject } from '@angular/core';
import { firstValueFrom, type Observable, timeout } from 'rxjs';
import { requestBody } from '@app/common/credential';
import { Unanswered } from '@app/common/error-text';
import { getJsonRequestOptions2, type RequestOptions } from '@app/common/request-options';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import {
  checkedReply,
  type ReplyKind,
  type ReplyRules,
  SessionEnded,
  SessionLeft,
} from '@app/domain/portal/reply-check';
import { type Effect, mayHaveArrived, timeoutFor } from '@app/domain/portal/sending';
import type {
  Call,
  NoArguments,
  OperationName,
  PortalServices,
  ServicePath,
} from '@app/domain/portal/services';
import { currentRole } from '@app/providers/session/current-role';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { canSendId, idHeader, SendingIds } from './sending-ids';
import { SessionRenewal } from './session-renewal';

/** The servers that a login can name, each with its address builder. */
const SERVERS = {
  portal: 'getWsUrl',
  ta: 'getTaWsUrl',
  scheduling: 'getSchedulingWsUrl',
  tickets: 'getGh4WsUrl',
} as const;

/** Large reports take their time. */
const MIN_TIMEOUT_MS = 120_000;

const FORM_CONTENT = { 'Content-Type': 'application/x-www-form-urlencoded' };

/** For an operation whose reply tells only whether it worked. */
export const RECEIPT = { reply: 'receipt' } as const;

/** How a request travels. Given for a whole service, for one operation, or with one request. */
export interface Transport {
  /** Headers and cookies, asked for at each request. Plain JSON by default. */
  http?: () => RequestOptions;
  /** Posts the request's fields form-encoded instead of as JSON. */
  encoding?: 'form';
  /** After this long the request is aborted and rejects with a `TimeoutError`. By default its size decides. */
  timeoutMs?: number;
  /** The id of an entry that the caller stores and may repeat after a restart. All others get one automatically. */
  sendingId?: string;
  /** For an operation that does several things: `set` where it edits an entry, `takeBack` where it deletes one. */
  effect?: 'set' | 'takeBack';
}

interface ServiceOptions extends Transport, Pick<ReplyRules, 'errorField' | 'successText'> {
  server?: keyof typeof SERVERS;
  /** The service under which the same entries are made, if that is another one: what is taken back here was sent there. */
  entriesOf?: ServicePath;
}

/** The `reply` kind that goes with a reply type of operations.ts. */
type KindOf<Reply> = unknown extends Reply
  ? 'any'
  : null extends Reply
    ? 'optional'
    : Reply extends readonly unknown[]
      ? 'list'
      : Reply extends object
        ? keyof Reply extends keyof PortalReply
          ? 'receipt'
          : 'record'
        : Extract<ReplyKind, 'number' | 'text' | 'boolean'>;

type Options<Reply> = Transport & ReplyRules<Reply>;

/** The compiler asks for `reply` wherever the default, a filled record, is not what the operation answers. */
type OptionsArgument<Reply> =
  KindOf<Reply> extends 'record'
    ? [options?: Options<Reply> & { reply?: 'record' | 'receipt' }]
    : [options: Options<Reply> & { reply: KindOf<Reply> }];

type Declared<Path extends ServicePath, Name extends OperationName<Path>> =
  PortalServices[Path][Name] extends Call<infer Request, infer Reply>
    ? Call<Request, Reply>
    : never;

/** Declares one operation; the compiler asks for the options that its reply needs. */
type Declare<Path extends ServicePath> = <Name extends OperationName<Path>>(
  name: Name,
  ...options: OptionsArgument<Declared<Path, Name>['reply']>
) => Operation<Declared<Path, Name>>;

export type Operation<Of extends Call<unknown, unknown>> = (
  ...args: Of['request'] extends NoArguments
    ? [request?: NoArguments, transport?: Transport]
    : [request: Of['request'], transport?: Transport]
) => Promise<Of['reply']>;

/**
 * The operations under one service path, typed by `domain/AREA/operations.ts`. A client holds one for each path that
 * it uses, and has one line for each operation:
 *
 * ```ts
 * private readonly service = new PortalService('/mobileTaServer', { server: 'ta' });
 * readonly findHours = this.service.read('findHours', { lists: ['dayList'] });
 * readonly saveHours = this.service.change('saveHours', { reply: 'receipt', errorField: 'errorMsg' });
 * ```
 *
 * An operation resolves only with a usable reply. It rejects with a `Refusal`, a `MalformedReply` or the transport's
 * error, so a chain of requests is a row of `await`s that stops at the first one that fails.
 */
export class PortalService<Path extends ServicePath> {
  private readonly appData = inject(AppDataService);
  private readonly http = inject(HttpClient);
  private readonly ids = inject(SendingIds);
  private readonly renewal = inject(SessionRenewal);

  constructor(
    private readonly path: Path,
    private readonly defaults: ServiceOptions = {},
  ) {}

  /** Changes nothing on the portal. A login is one too: its reply belongs to one session. */
  readonly read: Declare<Path> = (name, ...[options]) => this.post(name, 'read', options);
  /** Must arrive once: it makes an entry, sends or decides something. */
  readonly change: Declare<Path> = (name, ...[options]) => this.post(name, 'change', options);
  /** Sets what can be set back and forth, such as a filter or a star: the last one counts. */
  readonly set: Declare<Path> = (name, ...[options]) => this.post(name, 'set', options);
  /** Deletes, cancels, withdraws or releases what this user can enter again. */
  readonly takeBack: Declare<Path> = (name, ...[options]) => this.post(name, 'takeBack', options);

  private post<Name extends OperationName<Path>>(
    name: Name,
    declared: Effect,
    options?: Options<Declared<Path, Name>['reply']>,
  ): Operation<Declared<Path, Name>> {
    return this.operation(name, options, async (request, transport) => {
      const effect = transport.effect ?? declared;
      const address = this.address(name);
      const body = requestBody(request);
      const isKnown = !!transport.timeoutMs && (!!transport.sendingId || effect === 'read');
      const content = isKnown ? '' : JSON.stringify(body);
      const settings = { timeoutMs: timeoutFor(content, MIN_TIMEOUT_MS), ...transport };
      if (effect === 'read') return this.send(address, body, settings);
      const send = (sendingId: string) => this.send(address, body, { ...settings, sendingId });
      const service = this.defaults.entriesOf ?? this.path;
      const sending = { service, address, body: content, effect };
      const wasConnected = UiTool.connected;
      try {
        return await (settings.sendingId ? send(settings.sendingId) : this.ids.send(sending, send));
      } catch (error) {
        if (!wasConnected || !mayHaveArrived(error)) throw error;
        throw new Unanswered(error, canSendId(address));
      }
    });
  }

  /** The request's fields travel in the query. */
  get<Name extends OperationName<Path>>(
    name: Name,
    ...[options]: OptionsArgument<Declared<Path, Name>['reply']>
  ): Operation<Declared<Path, Name>> {
    return this.operation(name, options, async (request, settings) => {
      const { http, timeoutMs = MIN_TIMEOUT_MS } = settings;
      const address = [this.address(name), urlEncoded(request)].filter(Boolean).join('?');
      return checkedReply(await answerOf(this.http.get(address, http?.()), timeoutMs), settings);
    });
  }

  address(name: OperationName<Path>): string {
    return `${this.appData[SERVERS[this.defaults.server ?? 'portal']](this.path)}/${name}`;
  }

  private async send<Reply>(
    address: string,
    body: unknown,
    settings: Options<Reply>,
  ): Promise<Reply> {
    const { http = getJsonRequestOptions2, encoding, sendingId, timeoutMs = 0 } = settings;
    const isForm = encoding === 'form';
    const options = http();
    const headers = {
      ...options.headers,
      ...(isForm && FORM_CONTENT),
      ...(sendingId && idHeader(address, sendingId)),
    };
    const content = isForm ? urlEncoded(body) : body;
    const reply = this.http.post(address, content, { ...options, headers });
    return checkedReply(await answerOf(reply, timeoutMs), settings);
  }

  /** Such a request would wait for itself. A taken role is also entered outside of a renewal. */
  private isPartOfRenewal(name: string): boolean {
    return name.startsWith('login') || (name === 'reduceRole' && !!this.renewal.renewing);
  }

  private operation<Reply>(
    name: string,
    options: Options<Reply> | undefined,
    send: (request: unknown, settings: Options<Reply>) => Promise<Reply>,
  ): (request?: unknown, transport?: Transport) => Promise<Reply> {
    return async (request, transport) => {
      const settings = { ...this.defaults, ...options, ...transport };
      const { count } = this.renewal;
      const role = currentRole();
      const attempt = async () => {
        try {
          if (this.renewal.isOtherUserActive) throw new SessionEnded();
          return await send(request ?? {}, settings);
        } catch (error) {
          if (!(error instanceof SessionEnded)) throw error;
          // The login for another role may have ended this session, and not be answered yet.
          if (!beginsSession(name)) await this.renewal.roleChange;
          throw role === currentRole() ? error : new SessionLeft();
        }
      };
      try {
        return await attempt();
      } catch (error) {
        const isEnded = error instanceof SessionEnded && !(error instanceof SessionLeft);
        if (!isEnded || this.isPartOfRenewal(name)) throw error;
        const isRenewed = this.renewal.count > count || (await this.renewal.renew());
        // What was sent in another store or role would count for the present one.
        if (role !== currentRole()) throw new SessionLeft();
        if (!isRenewed) throw error;
        return attempt();
      }
    };
  }
}

/** Whether the operation answers with a new session, for the same role or for another one. */
function beginsSession(name: string): boolean {
  return name.startsWith('login') || name === 'reduceRole';
}

async function answerOf(reply: Observable<unknown>, timeoutMs: number): Promise<unknown> {
  try {
    return await firstValueFrom(reply.pipe(timeout(timeoutMs)));
  } catch (error) {
    if (error instanceof HttpErrorResponse && error.status === 401) throw new SessionEnded();
    return unparsedText(error);
  }
}

/** The HTTP client reports a successful reply that is no JSON as an error. It is a text, and checked as one. */
function unparsedText(error: unknown): string {
  if (!(error instanceof HttpErrorResponse) || error.status !== 200) throw error;
  return (error.error as { text?: string } | null)?.text ?? '';
}

/** Fields without a value are left out. */
function urlEncoded(fields: unknown): string {
  const given = Object.entries(fields ?? {}).filter(([, value]) => (value ?? null) !== null);
  return new URLSearchParams(given.map(([name, value]) => [name, String(value)])).toString();
}
