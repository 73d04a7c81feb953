import { isSameValue } from '@app/common/records';
import type { Credential } from '@app/domain/session/credential';

/* The request for a box lists the message types, each with its selection. */

export function typeChoices({ booleanItems }: Credential): { value: number; label: string }[] {
  return (booleanItems ?? []).map(({ itemId, itemName }) => ({ value: itemId, label: itemName }));
}

export function chosenTypes({ booleanItems }: Credential): number[] {
  return (booleanItems ?? []).filter(({ isSelected }) => isSelected).map(({ itemId }) => itemId);
}

export function withTypes(request: Credential, ids: readonly number[]): Credential {
  const booleanItems = request.booleanItems?.map((item) => ({
    ...item,
    isSelected: ids.some((id) => isSameValue(id, item.itemId)),
  }));
  return { ...request, booleanItems };
}
