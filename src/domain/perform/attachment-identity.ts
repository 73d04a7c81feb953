import { isSameValue } from '@app/common/records';
import type { QuestionAttachment, QuestionLog } from '@app/domain/tasks/question-log';
import type { TaskData } from '@app/domain/tasks/task-data';
import { carriedQuestions } from './triggered-tasks';

/** Questions from one template can share their id, but not their number. */
type QuestionName = Pick<QuestionLog, 'questionId' | 'questionNo'>;

/** A saved attachment that the user has removed, until a save has told the portal. */
export interface PendingDeletion {
  question: QuestionName;
  attachment: QuestionAttachment;
}

/**
 * Removes duplicate entries for one file. The entry with more of the portal's data stays, in the position of the first
 * one.
 */
export function dedupeAttachmentList(list: QuestionLog['attachmentList']): QuestionAttachment[] {
  const live: QuestionAttachment[] = [];
  const deleted: QuestionAttachment[] = [];
  for (const attachment of list ?? []) {
    if (!attachment) continue;
    if (attachment.delete) {
      if (!deleted.some((other) => hasSameId(other, attachment))) deleted.push(attachment);
      continue;
    }
    const place = live.findIndex((other) => isSameFile(other, attachment));
    if (place < 0) live.push(attachment);
    else if (scoreOf(attachment) > scoreOf(live[place])) live[place] = attachment;
  }
  return [...live, ...deleted];
}

export function dedupeAllQuestionAttachments(task: TaskData): void {
  for (const question of carriedQuestions(task)) {
    question.attachmentList = dedupeAttachmentList(question.attachmentList);
  }
}

/** A copy to send or to store. It holds content only for attachments that exist nowhere but on this device. */
export function copyForSending(task: TaskData): TaskData {
  const copy = structuredClone(task);
  for (const question of carriedQuestions(copy)) {
    question.attachmentList = dedupeAttachmentList(question.attachmentList).map(
      attachmentForSending,
    );
  }
  return copy;
}

export function hasFilesWithoutId(task: TaskData): boolean {
  return carriedQuestions(task).some(({ attachmentList }) => attachmentList?.some(({ id }) => !id));
}

/**
 * The record that goes out, given the portal's present one. The portal may have files that the record calls new, from a
 * save without an answer for example: they get its ids, so that none is added twice, and a removed one does not stay.
 */
export function withIdsOfFiles(task: TaskData, present: TaskData): TaskData {
  const record = structuredClone(task);
  for (const question of carriedQuestions(record)) {
    const files = question.attachmentList ?? [];
    const stored = filesOf(question, present).filter(
      (file) => file.id && !files.some((one) => hasSameId(one, file)),
    );
    for (const field of ['url', 'attachmentFile'] as const) takeIds(files, stored, field);
    question.attachmentList = files.filter((file) => !file.delete || file.id || file.logId);
  }
  return record;
}

/** Gives each file without an id that of the stored one with the same value, which is then taken. */
function takeIds(
  files: readonly QuestionAttachment[],
  stored: QuestionAttachment[],
  field: 'url' | 'attachmentFile',
): void {
  // The portal has files of one name in the order in which they were added. The local key begins with that time.
  const keyOf = ({ localCacheKey }: QuestionAttachment) => localCacheKey ?? '';
  const byAge = files.toSorted((one, other) => keyOf(one).localeCompare(keyOf(other)));
  for (const file of byAge.filter((one) => !one.id && one[field])) {
    const place = stored.findIndex((one) => one[field] === file[field]);
    if (place < 0) continue;
    const [{ id, url }] = stored.splice(place, 1);
    Object.assign(file, { id: String(id), url, create: false, base64Image: null, data: null });
  }
}

/** For requests that concern the task, and not its answers. */
export function withoutNewFiles(task: TaskData): TaskData {
  const copy = copyForSending(task);
  for (const question of carriedQuestions(copy)) {
    question.attachmentList = question.attachmentList?.filter(({ id }) => id);
  }
  return copy;
}

export function pendingDeletions(task: TaskData): PendingDeletion[] {
  return carriedQuestions(task).flatMap(({ questionId, questionNo, attachmentList }) =>
    (attachmentList ?? [])
      .filter((one) => one?.delete && one.id)
      .map((attachment) => ({ question: { questionId, questionNo }, attachment })),
  );
}

/** Marks the attachments as removed again in a task that was fetched anew. */
export function mergePendingDeletions(task: TaskData, deletions: readonly PendingDeletion[]): void {
  for (const { question: name, attachment } of deletions) {
    const question = carriedQuestions(task).find((one) => isSameQuestion(one, name));
    if (!question) continue;
    const others = (question.attachmentList ?? []).filter((one) => !hasSameId(one, attachment));
    question.attachmentList = [...others, attachment];
  }
}

/**
 * Prepares the portal's reply to a save: what was removed is gone even where the reply still lists it, and the others
 * keep the key under which the device has their content.
 */
export function restoreAttachmentClientState(reply: TaskData, sent: TaskData): void {
  for (const question of carriedQuestions(reply)) {
    const known = filesOf(question, sent);
    const wasRemoved = (attachment: QuestionAttachment) =>
      known.some((one) => one.delete && hasSameId(one, attachment));
    question.attachmentList = (question.attachmentList ?? []).filter(
      (one) => one && !one.delete && !wasRemoved(one),
    );
    for (const attachment of question.attachmentList) {
      const localCacheKey = counterpartOf(attachment, known)?.localCacheKey;
      if (localCacheKey) attachment.localCacheKey = localCacheKey;
    }
  }
}

/** The files of the same question in another record of the task. */
function filesOf(question: QuestionLog, task: TaskData): QuestionAttachment[] {
  return carriedQuestions(task)
    .filter((one) => isSameQuestion(one, question))
    .flatMap(({ attachmentList }) => attachmentList ?? []);
}

function isSameQuestion(one: QuestionName, other: QuestionName): boolean {
  return isSameValue(one.questionId, other.questionId) && one.questionNo === other.questionNo;
}

function attachmentForSending(attachment: QuestionAttachment): QuestionAttachment {
  const { id, url, delete: isDeleted } = attachment;
  return {
    ...attachment,
    ...(!!id && { id: String(id) }),
    ...(!!(id || url || isDeleted) && { base64Image: null, data: null }),
    create: !id && !isDeleted,
  };
}

/**
 * The attachment that was sent for this one. A file sent inside the task returns under a new address, so it can only be
 * recognized by its name.
 */
function counterpartOf(
  attachment: QuestionAttachment,
  known: readonly QuestionAttachment[],
): QuestionAttachment | undefined {
  const live = known.filter((one) => !one.delete);
  const namesakes = live.filter(
    ({ attachmentFile }) => attachmentFile === attachment.attachmentFile,
  );
  return (
    live.find((one) => isSameFile(one, attachment)) ??
    (namesakes.length === 1 ? namesakes[0] : undefined)
  );
}

/** Whether two entries are the same file. File names are not compared, since different files often share one. */
function isSameFile(one: QuestionAttachment, other: QuestionAttachment): boolean {
  if (hasSameId(one, other) || (one.url && one.url === other.url)) return true;
  return !(one.id && other.id) && !!one.localCacheKey && one.localCacheKey === other.localCacheKey;
}

function hasSameId(one: QuestionAttachment, other: QuestionAttachment): boolean {
  return !!one.id && isSameValue(one.id, other.id);
}

function scoreOf({ id, url, localCacheKey }: QuestionAttachment): number {
  return (id ? 100 : 0) + (url ? 10 : 0) + (localCacheKey ? 1 : 0);
}
