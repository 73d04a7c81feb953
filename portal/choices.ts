import type { Choice } from '@app/domain/session/choice';

/** Records of the company as a list to choose from. */
export function choices(records: readonly { id: number; name: string }[]): Choice[] {
  return records.map(({ id, name }) => ({ value: id, label: name }));
}
