import { isRecord } from '@app/domain/portal/reply-check';

/** An entry from the server, which returns every stored `extra` as a JSON text. */
export interface StoredExtra {
  extra?: { value?: string } | null;
}

/** Parses a JSON text; undefined if it has no record, so that a damaged entry does not hide the others. */
export function readRecord<R extends object>(json: unknown): R | undefined {
  try {
    const record: unknown = JSON.parse(String(json));
    return isRecord(record) ? (record as R) : undefined;
  } catch {
    return undefined;
  }
}
