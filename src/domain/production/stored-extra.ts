import { isRecord } from '@app/domain/portal/reply-check';

/** The server gives every `extra` that it keeps back as a JSON text. */
export interface StoredExtra {
  extra?: { value?: string } | null;
}

/** Nothing for a text that holds no record: one damaged entry must not hide the others. */
export function readRecord<R extends object>(json: unknown): R | undefined {
  try {
    const record: unknown = JSON.parse(String(json));
    return isRecord(record) ? (record as R) : undefined;
  } catch {
    return undefined;
  }
}
