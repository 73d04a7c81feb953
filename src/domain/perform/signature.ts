import type { TaskData } from '@app/domain/tasks/task-data';

/** What the user signs with. Each task requires one kind, and is sent without the others. */
export type Signature = Pick<
  TaskData,
  'signatureValue' | 'signatureImage' | 'ssnValue' | 'dobValue'
>;

const NOTHING: Signature = {
  signatureValue: undefined,
  signatureImage: undefined,
  ssnValue: undefined,
  dobValue: undefined,
};

/** The fields for each `signatureType`. Of two fields, one is enough. */
const MEMBERS: Partial<Record<string, readonly (keyof Signature)[]>> = {
  0: ['signatureValue', 'signatureImage'],
  1: ['ssnValue'],
  2: ['dobValue'],
};

/** The task with the signature that it asks for, to be completed; null while that is missing. */
export function signTask(task: TaskData, signature: Signature): TaskData | null {
  const members = MEMBERS[String(task.signatureType)];
  const given = members?.filter((member) => signature[member]?.trim());
  if (given?.length === 0) return null;
  const signed = given?.map((member) => [member, signature[member]]) ?? [];
  return { ...task, ...NOTHING, ...Object.fromEntries(signed), doneFlag: true };
}
