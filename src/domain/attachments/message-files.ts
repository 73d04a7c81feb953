import { textOf } from '@app/common/records';

/** How the files of mails and news are named to the reader. */

type Name = string | null | undefined;

export type MessageFileIcon = 'v20-pdf' | 'document' | 'image' | 'videocam' | 'new-attachment';

const ICONS: readonly (readonly [RegExp, MessageFileIcon])[] = [
  [/\.pdf$/i, 'v20-pdf'],
  [/\.(docx?|xlsx?)$/i, 'document'],
  [/\.(jpe?g|png|bmp)$/i, 'image'],
  [/\.(mp4|avi|flv|mpe?g|rmvb|m4v)$/i, 'videocam'],
];

const BADGES: readonly (readonly [RegExp, string])[] = [
  [/^(JPE?G|PNG|GIF|BMP)$/, 'IMG'],
  [/^DOCX$/, 'DOC'],
  [/^XLSX$/, 'XLS'],
  [/^$/, 'FILE'],
];

export function messageFileIcon(name: Name): MessageFileIcon {
  return ICONS.find(([ending]) => ending.test(name ?? ''))?.[1] ?? 'new-attachment';
}

/** "IMG", "PDF" and so on; a name without a dot is its own badge. */
export function fileBadge(name: Name): string {
  const ending = textOf(name).replace(/^.*\./s, '').toUpperCase();
  return BADGES.find(([pattern]) => pattern.test(ending))?.[1] ?? ending;
}

/** "1.50 MB", of 1536 or "1,536" kilobytes; empty for what is no size. */
export function getAttachmentSizeMB(kilobytes: unknown): string {
  const size =
    typeof kilobytes === 'string' ? parseFloat(kilobytes.replace(/[^\d.]/g, '')) : kilobytes;
  if (typeof size !== 'number' || Number.isNaN(size)) return '';
  return size / 1024 >= 0.01 ? `${(size / 1024).toFixed(2)} MB` : '<0.01 MB';
}
