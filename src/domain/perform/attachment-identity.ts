import { isSameValue } from '@app/common/records';
import type { QuestionAttachment, QuestionLog } from '@app/domain/tasks/question-log';
import type { TaskData } from '@app/domain/tasks/task-data';
import { findQuestionByQuestionId, rootsOf } from './question-tree';
import { carriedQuestions } from './triggered-tasks';

/** A saved attachment that the user has removed, until a save has told the portal. */
export interface PendingDeletion {
  questionId: QuestionLog['questionId'];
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
    question.attachmentList = dedupeAttachmentList(question.attachmentList)
      .filter((attachment) => !attachment.delete || attachment.id || attachment.logId)
      .map(attachmentForSending);
  }
  return copy;
}

export function pendingDeletions(task: TaskData): PendingDeletion[] {
  return carriedQuestions(task).flatMap(({ questionId, attachmentList }) =>
    (attachmentList ?? [])
      .filter((one) => one?.delete && one.id)
      .map((attachment) => ({ questionId, attachment })),
  );
}

/** Marks the attachments as removed again in a task that was fetched anew. */
export function mergePendingDeletions(task: TaskData, deletions: readonly PendingDeletion[]): void {
  for (const { questionId, attachment } of deletions) {
    const question = findQuestionByQuestionId(rootsOf(task), questionId);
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
  const before = carriedQuestions(sent).filter(({ attachmentList }) => attachmentList?.length);
  for (const question of carriedQuestions(reply)) {
    const known = before
      .filter(
        ({ questionId, questionNo }) =>
          isSameValue(questionId, question.questionId) && questionNo === question.questionNo,
      )
      .flatMap(({ attachmentList }) => attachmentList ?? []);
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
