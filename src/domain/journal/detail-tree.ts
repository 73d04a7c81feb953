import { isNullOrEmpty } from '@app/common/records';

/** A section or a question of a logged run. */
export interface JournalDetailNode {
  detailTreeNode: TreeNodeFields;
  childMobileJournalDetailDataList?: JournalDetailNode[] | null;
}

type Value = string | number | null;

/** The portal numbers these fields instead of naming them. */
export interface TreeNodeFields {
  /** A section. Counts from the third level on. */
  object3?: boolean | null;
  /** The section's title or the question. */
  object5?: string | null;
  /** The start of a section of the fourth level. */
  object6?: string | null;
  /** The answer. */
  object7?: Value;
  /** The employee. */
  object8?: string | null;
  /** No line below the entry. */
  object9?: boolean | null;
  /** The temperature. */
  object10?: Value;
  /** The UPC. */
  object12?: Value;
  /** The name of the item. */
  object14?: Value;
  /** What the employee has added to the answer. */
  object22?: Value;
  /** The section's status, in words and as a code. */
  object23?: string | null;
  object24?: Value;
  /** The addresses of a picture and of a file. */
  object26?: string | null;
  object27?: string | null;
  /** False: failed. */
  object28?: boolean | null;
  /** The start of any other section. */
  object29?: string | null;
}

export const DEEPEST_LEVEL = 6;

const PENDING = 2;
const VIOLATIONS = [0, 7];
const DONE = [1, 19];

export function isSection({ object3 }: TreeNodeFields, level: number): boolean {
  return level <= 2 ? level === 1 : !!object3;
}

export function sectionStart(fields: TreeNodeFields, level: number): string {
  return (level === 4 ? fields.object6 : fields.object29) ?? '';
}

export function sectionStatus(fields: TreeNodeFields): 'pending' | 'violation' | 'neutral' {
  const code = isNullOrEmpty(fields.object24) ? NaN : Number(fields.object24);
  if (code === PENDING) return 'pending';
  const hasFailed = DONE.includes(code) && fields.object28 === false;
  return hasFailed || VIOLATIONS.includes(code) ? 'violation' : 'neutral';
}

/** What a question has beside its answer, each with the key of its label. An item is named only with its UPC. */
export function extraValues({ object10, object12, object14, object22 }: TreeNodeFields) {
  return [
    { label: 'supervisor.journal.UPC', value: object12 },
    { label: 'supervisor.journal.ItemName', value: isNullOrEmpty(object12) ? null : object14 },
    { label: 'supervisor.journal.Temp', value: object10 },
    { label: 'supervisor.journal.Note', value: object22 },
  ].filter(({ value }) => !isNullOrEmpty(value));
}
