import { HttpClient, HttpErrorResponse } from '@angular/common/http';
import { inject } from '@angular/core';
import { firstValueFrom, identity, type Observable, timeout } from 'rxjs';
import { requestBody } from '@app/common/credential';
import { getJsonRequestOptions2, type RequestOptions } from '@app/common/request-options';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import { checkedReply, type ReplyKind, type ReplyRules } from '@app/domain/portal/reply-check';
import type {
  Call,
  NoArguments,
  OperationName,
  PortalServices,
  ServicePath,
} from '@app/domain/portal/services';
import { AppDataService } from '@app/providers/storage/app-data.service';

/** The servers that a login can name, each with its address builder. */
const SERVERS = {
  portal: 'getWsUrl',
  ta: 'getTaWsUrl',
  scheduling: 'getSchedulingWsUrl',
  tickets: 'getGh4WsUrl',
} as const;

const FORM_CONTENT = { 'Content-Type': 'application/x-www-form-urlencoded' };

/** For an operation whose reply tells only whether it worked. */
export const RECEIPT = { reply: 'receipt' } as const;

/** How a request travels. Given for a whole service, for one operation, or with one request. */
export interface Transport {
  /** Headers and cookies, asked for at each request. Plain JSON by default. */
  http?: () => RequestOptions;
  /** Posts the request's fields form-encoded instead of as JSON. */
  encoding?: 'form';
  /** After this long the request is aborted and rejects with a `TimeoutError`. */
  timeoutMs?: number;
}

interface ServiceOptions extends Transport, Pick<ReplyRules, 'errorField' | 'successText'> {
  server?: keyof typeof SERVERS;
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
 * readonly findHours = this.service.post('findHours', { lists: ['dayList'] });
 * readonly saveHours = this.service.post('saveHours', { reply: 'receipt', errorField: 'errorMsg' });
 * ```
 *
 * An operation resolves only with a usable reply. It rejects with a `Refusal`, a `MalformedReply` or the transport's
 * error, so a chain of requests is a row of `await`s that stops at the first one that fails.
 */
export class PortalService<Path extends ServicePath> {
  private readonly appData = inject(AppDataService);
  private readonly http = inject(HttpClient);

  constructor(
    private readonly path: Path,
    private readonly defaults: ServiceOptions = {},
  ) {}

  post<Name extends OperationName<Path>>(
    name: Name,
    ...[options]: OptionsArgument<Declared<Path, Name>['reply']>
  ): Operation<Declared<Path, Name>> {
    return this.operation(options, (request, { http = getJsonRequestOptions2, encoding }) => {
      const [address, body, httpOptions] = [this.address(name), requestBody(request), http()];
      if (encoding !== 'form') return this.http.post(address, body, httpOptions);
      const headers = { ...httpOptions.headers, ...FORM_CONTENT };
      return this.http.post(address, urlEncoded(body), { ...httpOptions, headers });
    });
  }

  /** The request's fields travel in the query. */
  get<Name extends OperationName<Path>>(
    name: Name,
    ...[options]: OptionsArgument<Declared<Path, Name>['reply']>
  ): Operation<Declared<Path, Name>> {
    return this.operation(options, (request, { http }) => {
      const address = [this.address(name), urlEncoded(request)].filter(Boolean).join('?');
      return this.http.get(address, http?.());
    });
  }

  address(name: OperationName<Path>): string {
    return `${this.appData[SERVERS[this.defaults.server ?? 'portal']](this.path)}/${name}`;
  }

  private operation<Reply>(
    options: Options<Reply> | undefined,
    send: (request: unknown, transport: Transport) => Observable<unknown>,
  ): (request?: unknown, transport?: Transport) => Promise<Reply> {
    return async (request, transport) => {
      const settings = { ...this.defaults, ...options, ...transport };
      const limit = settings.timeoutMs ? timeout<unknown>(settings.timeoutMs) : identity;
      const reply = await firstValueFrom(send(request ?? {}, settings).pipe(limit)).catch(
        unparsedText,
      );
      return checkedReply(reply, settings);
    };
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
