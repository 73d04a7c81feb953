import { CommonLabel } from './common-label';
import { text } from './text';

/** What callers hand to `showError`: a text, a transport error, or any other record. */
interface ErrorRecord {
  status?: number | string;
  error?: unknown;
  message?: string;
  name?: string;
}

const TRANSPORT_TEXTS: Partial<Record<string, { en: string; es: string }>> = {
  503: {
    en: 'The servers are temporarily down for maintenance. Please try again later.',
    es: 'Los servidores están temporalmente fuera de servicio por mantenimiento. Por favor, inténtelo de nuevo más tarde.',
  },
  0: {
    en: 'Unable to connect to the server. Please check your network connection and attempt to reconnect.',
    es: 'No es posible conectarse al servidor. Por favor revise su conexión de red e intente reconectarse.',
  },
};

/** Thrown when work that outlasts a logout asks for the user. It is not shown: nobody waits for that work any more. */
export class NobodyLoggedIn extends Error {
  constructor() {
    super('Nobody is logged in.');
  }
}

/** Thrown when the portal may have acted on a sending that failed, for example because its answer got lost. */
export class Unanswered extends Error {
  override readonly name = 'Unanswered';
  readonly status?: number;

  constructor(
    override readonly cause: unknown,
    /** Whether the portal recognizes a repetition. */
    readonly canRepeat: boolean,
  ) {
    super(reasonOf(cause));
    this.status = (cause as { status?: number } | null)?.status;
  }
}

/** The message for the user; null for an error that they need not see. */
export function errorText(
  error: unknown,
  { offline = false, language = 'en' } = {},
): string | null {
  if (error instanceof NobodyLoggedIn) return null;
  if (error instanceof Unanswered) return unansweredText(error);
  if (offline) return CommonLabel.NETWORK_ERROR;
  if (!error || isScriptError(error)) return CommonLabel.UNKNOWN_ERROR;
  if (isCodeMissing(error)) return recordText({ status: 0 }, language);
  if (typeof error === 'object') return lineBreaks(recordText(error, language));
  const message = String(error);
  return message.includes('Error 001') ? null : lineBreaks(message);
}

/** Thrown by the JavaScript engine: its message means nothing to a user. */
export function isScriptError(error: unknown): boolean {
  const kinds = [TypeError, RangeError, ReferenceError, SyntaxError];
  return kinds.some((kind) => error instanceof kind) && !isCodeMissing(error);
}

/** Whether lazily loaded code could not be downloaded. Each browser words it differently. */
export function isCodeMissing(error: unknown): boolean {
  const text = error instanceof Error ? error.message : '';
  return /dynamically imported module|importing a module script failed/i.test(text);
}

/** Says first what the server has said, if anything: not that it was out of reach, which reads as "not arrived". */
function unansweredText({ cause, canRepeat }: Unanswered): string {
  const hint = text(canRepeat ? 'common.mayHaveArrived' : 'common.mayHaveArrivedOnce');
  return [lineBreaks(bodyText((cause as ErrorRecord | null)?.error)), hint]
    .filter(Boolean)
    .join('<br>');
}

function recordText(error: ErrorRecord, language: string): string {
  const spanish = language === 'es';
  const { status } = error;
  if (status !== undefined && status !== null) {
    const fixed = TRANSPORT_TEXTS[status];
    if (fixed) return spanish ? fixed.es : fixed.en;
    // The error's own message names the address of the request.
    return bodyText(error.error) || `${CommonLabel.UNKNOWN_ERROR} (${status})`;
  }
  if (spanish && error.name === 'TimeoutError') return 'Se ha agotado el tiempo de espera';
  return error.message || JSON.stringify(error);
}

/** A failing portal answers with a text, with one of its records, or with its web server's own error page. */
function bodyText(body: unknown): string {
  if (typeof body === 'string') return /^\s*<(!doctype|html)/i.test(body) ? '' : body;
  const message = (body as ErrorRecord | null | undefined)?.message;
  return typeof message === 'string' ? message : '';
}

/** The portal writes line breaks as a backslash and an n; up to five in a row make one break. */
export function lineBreaks(text: string): string {
  return text.replace(/(?:\\n){1,5}/g, '<br>');
}

/** Like `lineBreaks`, for the scheduling server's questions, where four in a row stand for an empty line. */
export function questionBreaks(text: string): string {
  return text.replace(/(?:\\n){1,3}/g, '<br>');
}

/** The error's message, for use inside a longer text. */
export function reasonOf(error: unknown): string {
  return error instanceof Error ? error.message : String(error);
}
