import { attachmentName } from '@app/domain/attachments/attachment';
import { isImage } from '@app/domain/attachments/file-kinds';
import type { QuestionAttachment, QuestionLog } from '@app/domain/tasks/question-log';
import type { RuleProfile } from './rule-profile';

/** The bits of `attachmentType` and `attachmentTypeRequired`. */
const PHOTO = 1;
const ANY_FILE = 32;
/** Kinds that the app cannot capture. A question that takes only one of them shows no attachments. */
const NOT_OFFERED = [0, 8, 16];

/** The condition for each code of `attachmentRequiredType`. */
const REQUIRED_WHEN: Partial<Record<number, (question: QuestionLog) => boolean>> = {
  0: () => true,
  1: ({ compliance }) => compliance === true,
  2: ({ compliance }) => compliance === false,
};

export type AttachmentKind = 'photo' | 'file';

export function takesAttachments({ attachmentType }: QuestionLog): boolean {
  return !NOT_OFFERED.includes(Number(attachmentType ?? 0));
}

/**
 * `attachmentRequiredType` has one code for each bit, in the same order: the first is for photos, the last for files.
 */
export function isPhotoRequired(question: QuestionLog): boolean {
  return hasBit(question.attachmentTypeRequired, PHOTO) && ruleHolds(question, 0);
}

export function isAnyFileRequired(question: QuestionLog): boolean {
  const { attachmentType, attachmentTypeRequired } = question;
  const hasRule = hasBit(attachmentType, ANY_FILE) && hasBit(attachmentTypeRequired, ANY_FILE);
  return hasRule && ruleHolds(question, -1);
}

/**
 * Whether an attachment is required. Such a question offers attachments whatever its format, since the task could not
 * be completed otherwise.
 */
export function requiresAttachment(question: QuestionLog): boolean {
  return !!question.attachmentType && (isPhotoRequired(question) || isAnyFileRequired(question));
}

/** The attachment that is still missing, if one is required. Any attachment meets either requirement. */
export function missingAttachment(question: QuestionLog): AttachmentKind | undefined {
  if (!question.attachmentType || getAttachmentsSize(question.attachmentList)) return undefined;
  if (isAnyFileRequired(question)) return 'file';
  return isPhotoRequired(question) ? 'photo' : undefined;
}

export function getAttachmentsSize(list: QuestionLog['attachmentList']): number {
  return (list ?? []).filter((attachment) => attachment && !attachment.delete).length;
}

export function isAttachmentImage(attachment: QuestionAttachment): boolean {
  return isImage(attachmentName(attachment));
}

/** How the attachment manager is offered: the key of the note on its button, and whether it takes any file. */
export function attachmentOffer(
  question: QuestionLog,
  { attachments }: RuleProfile,
): { note: string; anyFile: boolean } | undefined {
  const takesAny = attachments !== 'managerForRequiredPhoto';
  const anyFile = takesAny && hasBit(question.attachmentType, ANY_FILE);
  if (anyFile && isAnyFileRequired(question)) return { note: 'v15.AnyFilerequired', anyFile };
  if (isPhotoRequired(question)) return { note: 'v15.Photorequired', anyFile };
  if (!takesAny) return undefined;
  return { note: anyFile ? 'v15.AnyFileoptional' : 'v15.Photooptional', anyFile };
}

/** One line under a question: the attachments of one kind, and how to add another. */
export interface AttachmentGroup {
  kind: AttachmentKind;
  required: boolean;
  /** Both kinds are optional, so one button offers camera, gallery and documents. */
  combined: boolean;
  attachments: QuestionAttachment[];
}

export function attachmentGroups(question: QuestionLog): AttachmentGroup[] {
  const shown = (question.attachmentList ?? []).filter(
    (one) => one && !one.delete && (one.url || one.base64Image),
  );
  const photos = shown.filter(isAttachmentImage);
  const files = shown.filter((one) => !isAttachmentImage(one));
  const needsPhoto = isPhotoRequired(question);
  const needsFile = isAnyFileRequired(question);
  const takesPhotos = needsPhoto || hasBit(question.attachmentType, PHOTO);
  const takesFiles = hasBit(question.attachmentType, ANY_FILE);
  const combined = takesPhotos && takesFiles && !needsPhoto && !needsFile;
  if (combined) return [{ kind: 'photo', required: false, combined, attachments: shown }];

  // Without a group for photos, pictures are listed with the files, and the other way around.
  const photoGroup = { required: needsPhoto, attachments: takesFiles ? photos : shown };
  const fileGroup = { required: needsFile, attachments: takesPhotos ? files : shown };
  const groups: AttachmentGroup[] = [];
  if (takesPhotos) groups.push({ kind: 'photo', combined, ...photoGroup });
  if (takesFiles) groups.push({ kind: 'file', combined, ...fileGroup });
  return groups;
}

/**
 * It stays in the list, so that the next save deletes it on the portal. That may have a file without an id too, if no
 * answer came to its save.
 */
export function removeAttachment(attachment: QuestionAttachment): void {
  if (attachment.id) attachment.id = String(attachment.id);
  Object.assign(attachment, { delete: true, create: false, base64Image: null, data: null });
}

/** The attachments that exist only on this device. */
export function unuploadedAttachments(questions: readonly QuestionLog[]): QuestionAttachment[] {
  return questions
    .flatMap(({ attachmentList }) => attachmentList ?? [])
    .filter((one) => one?.create && !one.delete && !one.url && one.base64Image);
}

function hasBit(bits: number | null | undefined, bit: number): boolean {
  return Number(bits) > 0 && (Number(bits) & bit) !== 0;
}

function ruleHolds(question: QuestionLog, position: number): boolean {
  const code = String(question.attachmentRequiredType ?? '')
    .split(',')
    .at(position);
  return REQUIRED_WHEN[parseInt(code ?? '', 10)]?.(question) ?? false;
}
