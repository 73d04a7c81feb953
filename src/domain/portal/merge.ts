import { isNullOrEmpty } from '@app/common/records';

/** A record that the user has changed, and that others may have changed too since it was opened. */
export interface Versions<T> {
  /** As the user opened it. */
  opened: T;
  mine: T;
  /** As the portal has it now. */
  present: T;
  /** The user's own version at the last try to save it, whose answer may have got lost. */
  sent?: T;
}

export function mapVersions<T, U>(
  { opened, mine, present, ...rest }: Versions<T>,
  convert: (version: T) => U,
): Versions<U> {
  const sent = 'sent' in rest && { sent: convert(rest.sent as T) };
  return { opened: convert(opened), mine: convert(mine), present: convert(present), ...sent };
}

/** What both have changed, each in their own way. A missing version was deleted. */
export interface Conflict<T> {
  mine?: T;
  present?: T;
}

/** Says what stays in a conflict; nothing deletes the item. */
export type Decide<T> = (conflict: Conflict<T>) => T | undefined;

export interface ItemRules<T> {
  /** Whether two records are versions of the same thing. */
  isSame(one: T, other: T): boolean;
  /** What makes a difference. */
  content(item: T): unknown;
  /** Merges two versions where parts of each can stay. */
  join?(versions: Versions<T | undefined>, decide: Decide<T>): T | undefined;
}

/** The present list with what the user has added, changed and deleted, and nothing else. */
export function mergeLists<T>(
  { isSame, content, join }: ItemRules<T>,
  { opened, mine, present, sent }: Versions<readonly T[]>,
  decide: Decide<T>,
): T[] {
  const settle = (own: T | undefined, theirs: T | undefined): T | undefined => {
    const find = (list: readonly T[]) => list.find((one) => isSame(one, (own ?? theirs) as T));
    const versions = { opened: find(opened), mine: own, present: theirs };
    const all = { ...versions, ...(sent && { sent: find(sent) }) };
    const winner = changedBy(all, (item) => item && comparable(content(item)));
    return winner
      ? versions[winner]
      : (join?.(all, decide) ?? decide({ mine: own, present: theirs }));
  };
  const merged = [
    ...present.map((theirs) =>
      settle(
        mine.find((own) => isSame(own, theirs)),
        theirs,
      ),
    ),
    ...mine
      .filter((own) => !present.some((theirs) => isSame(theirs, own)))
      .map((own) => settle(own, undefined)),
  ];
  return merged.filter((item) => item !== undefined);
}

/** What the user reads of one conflict. */
export interface ShownConflict extends Conflict<string> {
  /** A key or a ready text. */
  label: string;
}

/** How a record is merged, see `editedRecord`. `T` is what counts as one change. */
export interface RecordRules<R, T> {
  merge(versions: Versions<R>, decide: Decide<T>): R;
  shown(conflict: Conflict<T>): ShownConflict;
}

/** Fields of a form that are changed together. */
interface FieldGroup<R> {
  /** The key of what the user calls them. */
  label: string;
  fields: readonly (keyof R)[];
  /** Fields that go with them, such as the lists from which they are chosen. */
  along?: readonly (keyof R)[];
  /** The values as the user reads them. */
  words(record: R): string;
}

export interface GroupVersion<R> {
  group: FieldGroup<R>;
  record: R;
}

/** For a record of which the user changes some fields. All others are the present ones. */
export function fieldRules<R extends object>(
  groups: readonly FieldGroup<R>[],
): RecordRules<R, GroupVersion<R>> {
  const split = (record: R) => groups.map((group) => ({ group, record }));
  const items: ItemRules<GroupVersion<R>> = {
    isSame: (one, other) => one.group === other.group,
    content: ({ group, record }) => group.fields.map((field) => record[field]),
  };
  return {
    merge: (versions, decide) =>
      mergeLists(items, mapVersions(versions, split), decide).reduce(
        (record, { group, record: from }) => {
          const names = [...group.fields, ...(group.along ?? [])];
          return { ...record, ...Object.fromEntries(names.map((name) => [name, from[name]])) };
        },
        versions.present,
      ),
    shown: ({ mine, present }) => ({
      label: (mine ?? present)?.group.label ?? '',
      mine: mine?.group.words(mine.record),
      present: present?.group.words(present.record),
    }),
  };
}

/** Whose version holds: nobody's where both have changed it. */
function changedBy<T>(
  versions: Versions<T>,
  contentOf: (version: T) => string | undefined,
): 'mine' | 'present' | undefined {
  const [opened, mine, present] = [versions.opened, versions.mine, versions.present].map(contentOf);
  if (mine === present) return 'present';
  // The save whose answer got lost has arrived, and the user has gone on since.
  if ('sent' in versions && contentOf(versions.sent as T) === present) return 'mine';
  if (mine === opened) return 'present';
  return present === opened ? 'mine' : undefined;
}

/** Whether nobody would see a difference. */
export function hasSameContent(one: unknown, other: unknown): boolean {
  return comparable(one) === comparable(other);
}

/** The portal sends the same value as a number or as a text, and an empty one in several ways. */
function comparable(content: unknown): string {
  return JSON.stringify(content, (_key, value: unknown) => {
    if (isNullOrEmpty(value) || value === false) return undefined;
    return typeof value === 'object' ? value : String(value);
  });
}
