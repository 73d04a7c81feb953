import { CommonLabel } from '@app/common/common-label';
import type { ErrorField } from './portal-reply';

type Fields = Record<string, unknown>;

const REPLY_KINDS = {
  record: isFilledRecord,
  /** A record that only confirms, so it may be empty. */
  receipt: isRecord,
  /** A record, or null where an empty reply has a meaning. */
  optional: (reply: unknown) => reply === null || isRecord(reply),
  list: isList,
  number: (reply: unknown) => typeof reply === 'number',
  text: (reply: unknown) => typeof reply === 'string',
  boolean: (reply: unknown) => typeof reply === 'boolean',
  any: () => true,
};

export type ReplyKind = keyof typeof REPLY_KINDS;

/** What an operation's reply must look like, and how it reports a refusal. */
export interface ReplyRules<Reply = Fields> {
  /** `record` by default. */
  reply?: ReplyKind;
  /** `message` by default. With null a refusal is returned like any reply, for a caller that needs all of it. */
  errorField?: ErrorField | null;
  /** For services whose error field holds this text on success, instead of being empty. */
  successText?: string;
  /** Fields that are lists, unless they are missing or null. */
  lists?: readonly (keyof NonNullable<Reply>)[];
  /** Checks any other fields that the screens rely on. */
  isValid?: (reply: NonNullable<Reply>) => boolean;
}

/** Thrown if the portal refuses a request. The message is the portal's own text. */
export class Refusal extends Error {
  override readonly name: string = 'Refusal';
}

const SESSION_ENDED = 'Login Failed';

/** Thrown if the portal's session has ended. The request has changed nothing there. */
export class SessionEnded extends Refusal {
  override readonly name: string = 'SessionEnded';

  constructor() {
    super(SESSION_ENDED);
  }
}

/** Thrown if the session has ended because the user has gone on in another store or role. Nobody needs to log in. */
export class SessionLeft extends SessionEnded {
  override readonly name = 'SessionLeft';
}

/** Whether the portal has refused the request itself, and not only because its session had ended. */
export function isRefusal(error: unknown): error is Refusal {
  return error instanceof Refusal && !(error instanceof SessionEnded);
}

/** The reply is empty or of the wrong shape: a proxy's login page, for example. */
export class MalformedReply extends Error {
  override readonly name = 'MalformedReply';

  constructor() {
    super(CommonLabel.UNKNOWN_ERROR);
  }
}

/** Returns a reply that follows the rules; throws `Refusal` or `MalformedReply` for any other. */
export function checkedReply<Reply>(reply: unknown, rules: ReplyRules<Reply> = {}): Reply {
  if (isRecord(reply) && tellsSessionEnd(reply)) throw new SessionEnded();
  const refusal = isRecord(reply) && refusalIn(reply, rules);
  if (refusal && typeof refusal === 'string') throw new Refusal(refusal);
  if (refusal || !isWellFormed(reply, rules)) throw new MalformedReply();
  return reply as Reply;
}

/** A refused login says the same, but it also says that it was not successful. */
function tellsSessionEnd({ message, successful }: Fields): boolean {
  return successful === undefined && String(message ?? '').includes(SESSION_ENDED);
}

function refusalIn<Reply>(reply: Fields, rules: ReplyRules<Reply>): unknown {
  const { errorField = 'message', successText } = rules;
  // A successful login may have a message too.
  if (errorField === null || reply['successful']) return undefined;
  const text = reply[errorField in reply ? errorField : 'message'];
  if (successText === undefined) return text;
  return text === successText ? undefined : text || CommonLabel.UNKNOWN_ERROR;
}

function isWellFormed<Reply>(reply: unknown, rules: ReplyRules<Reply>): boolean {
  const { reply: kind = 'record', lists = [], isValid = () => true } = rules;
  if (!REPLY_KINDS[kind](reply)) return false;
  if (reply === null) return true;
  const fields = reply as NonNullable<Reply>;
  return lists.every((name) => isList(fields[name] ?? [])) && isValid(fields);
}

export function isRecord(value: unknown): value is Fields {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

/** Whether it is a record with at least one field. */
export function isFilledRecord(value: unknown): boolean {
  return isRecord(value) && Object.keys(value).length > 0;
}

/** The records of a list from outside, which may hold anything else too, or be no list at all. */
export function recordsIn<T extends object>(list: readonly T[] | null | undefined): T[] {
  return Array.isArray(list) ? (list.filter(isRecord) as T[]) : [];
}

export function isList(value: unknown): value is unknown[] {
  return Array.isArray(value) && !value.includes(null);
}
