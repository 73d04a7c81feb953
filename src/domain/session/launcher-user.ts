import { textOf } from '@app/common/records';

/**
 * The user name in a device launcher's session. "profile.login" names the field "login" inside the field "profile",
 * which may be a record or its JSON text.
 */
export function launcherUserName(session: unknown, attribute: string): string {
  const dot = attribute.indexOf('.');
  if (dot < 1) return textOf(member(session, attribute));
  const outer = member(session, attribute.slice(0, dot));
  return textOf(
    member(typeof outer === 'string' ? parsed(outer) : outer, attribute.slice(dot + 1)),
  );
}

function member(record: unknown, name: string): unknown {
  return typeof record === 'object' && record !== null
    ? (record as Record<string, unknown>)[name]
    : undefined;
}

function parsed(json: string): unknown {
  try {
    return JSON.parse(json);
  } catch {
    return undefined;
  }
}
