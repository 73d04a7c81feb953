/** Compares as text, since ids, flags and numbers arrive as numbers or as text. */
export function isSameValue(one: unknown, other: unknown): boolean {
  return String(one) === String(other);
}

/** Whether two plain records are equal, with their fields in the same order. */
export function isAlike(one: unknown, other: unknown): boolean {
  return JSON.stringify(one) === JSON.stringify(other);
}

/** A field that is shown or read as a text: some arrive as numbers. Anything else counts as empty. */
export function textOf(value: unknown): string {
  return typeof value === 'string' || typeof value === 'number' ? String(value) : '';
}

export function isNullOrEmpty(value: unknown): value is null | undefined | '' {
  return value === null || value === undefined || value === '';
}

/** For ids: some portals send 0 for one that a record does not have. */
export function isNoId(id: unknown): id is null | undefined | '' {
  return isNullOrEmpty(id) || isSameValue(id, 0);
}

export function clone<T>(record: T): T {
  return structuredClone(record);
}

/** Whether the record carries the field, whatever its value. */
export function hasProperty(record: object | null | undefined, name: string): boolean {
  return !!record && name in record;
}

export function getBoolean(value: unknown, whenNeither = false): boolean {
  if (value === true || value === 'true') return true;
  if (value === false || value === 'false') return false;
  return whenNeither;
}

/** The items whose value is the given one, or among the given ones, in the order of the items. */
export function getItemsByIds<T extends { value: unknown }>(
  items: readonly T[] | null | undefined,
  ids: unknown,
): T[] {
  const wanted: unknown[] = Array.isArray(ids) ? ids : [ids];
  return (items ?? []).filter((item) => wanted.some((id) => isSameValue(id, item.value)));
}

/** Whether a filter leaves some of its options out. No choice means all, and so does the value 0. */
export function leavesOut(
  options: readonly { value: unknown }[] | null | undefined,
  chosen: unknown,
): boolean {
  const ids = [chosen ?? []].flat();
  if (!ids.length || ids.some((id) => isSameValue(id, 0))) return false;
  return getItemsByIds(options, ids).length < (options?.length ?? Infinity);
}

export function getItemsJoinName(items: readonly { label: string }[] | null | undefined): string {
  return (items ?? []).map((item) => item.label).join(', ');
}

/** The label of the chosen item, or nothing. */
export function labelOf(
  items: readonly { value: unknown; label: string }[] | null | undefined,
  value: unknown,
): string {
  return getItemsByIds(items, value).at(0)?.label ?? '';
}

/** The list cut into pages, the last one shorter. */
export function paging<T>(list: readonly T[], pageSize: number): T[][] {
  const pages = Array.from({ length: Math.ceil(list.length / pageSize) }, (_, page) => page);
  return pages.map((page) => list.slice(page * pageSize, (page + 1) * pageSize));
}

/** A copy of the set without the value, or with it if the set lacks it. */
export function toggled<T>(set: ReadonlySet<T>, value: T): Set<T> {
  const copy = new Set(set);
  if (!copy.delete(value)) copy.add(value);
  return copy;
}
