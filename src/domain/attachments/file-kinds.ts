import { textOf } from '@app/common/records';

/** The kind of a file, recognized by the extension of its name or address. */
export type FileKind = 'picture' | 'video' | 'audio' | 'pdf' | 'word' | 'office';

const EXTENSIONS: Record<FileKind, readonly string[]> = {
  picture: ['jpeg', 'png', 'jpg', 'bmp'],
  video: ['mp4'],
  audio: ['mp3'],
  pdf: ['pdf'],
  word: ['docx'],
  office: ['doc', 'ppt', 'pptx', 'xls', 'xlsx'],
};

type Name = string | null | undefined;

export function fileKind(name: Name): FileKind | undefined {
  const extension = extensionOf(withoutQuery(name)).toLowerCase();
  const kinds = Object.keys(EXTENSIONS) as FileKind[];
  return kinds.find((kind) => EXTENSIONS[kind].includes(extension));
}

export const isImage = (name: Name): boolean => fileKind(name) === 'picture';
export const isPdf = (name: Name): boolean => fileKind(name) === 'pdf';
export const isDocx = (name: Name): boolean => fileKind(name) === 'word';

/** The media type of a file that is kept on the device. */
export function documentType(name: Name): string {
  if (isPdf(name)) return 'application/pdf';
  return isDocx(name)
    ? 'application/vnd.openxmlformats-officedocument.wordprocessingml.document'
    : 'application/octet-stream';
}

/** Whether a content is that of a PDF or Word file, whatever its name says. */
export function isDocument(content: Uint8Array): boolean {
  return /^(%PDF|PK)/.test(String.fromCharCode(...content.subarray(0, 4)));
}

/** The icon for a file that has no preview. */
export function fileIcon(name: Name): string {
  const kind = fileKind(name);
  if (kind === 'word' || kind === 'office') return 'document-text-outline';
  return /\.(zip|rar)$/i.test(name ?? '') ? 'archive-outline' : 'document-outline';
}

/** The size of a data URL's content, as text. */
export function fileSize(dataUrl: string): string {
  const kilobytes = (dataUrl.length * 3) / 4 / 1024;
  return kilobytes > 1024 ? `${(kilobytes / 1024).toFixed(2)} MB` : `${kilobytes.toFixed(2)} KB`;
}

/** The extension as written, without the dot; empty if there is none. */
export function extensionOf(name: string): string {
  return /\.([^./]*)$/.exec(name)?.[1] ?? '';
}

/** The last part of an address, decoded for display. */
export function fileNameOf(url: string): string {
  const name = withoutQuery(url).split('/').pop() ?? '';
  try {
    return decodeURIComponent(name);
  } catch {
    return name;
  }
}

/** The file types in a portal's comma list. */
export function allowedExtensions(list: string): string[] {
  const extensions = list.split(',').map((extension) => extension.trim().toLowerCase());
  return extensions.filter(Boolean);
}

function withoutQuery(name: Name): string {
  return textOf(name).split('?')[0];
}
