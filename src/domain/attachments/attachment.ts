/**
 * A photo or file that belongs to a question, a ticket or a sensor. It is stored on the portal (`url`), or new and
 * only on this device (`base64Image`). Members that the app does not know are kept.
 */
export interface Attachment {
  id?: number | string | null;
  url?: string | null;
  /** The content as a data URL; its type says JPEG whatever the file is: the portal knows no other. */
  base64Image?: string | null;
  attachmentFile?: string | null;
  /** Identifies an attachment added on this device until the portal has named it. */
  localCacheKey?: string | null;
  /** Added on this device. */
  create?: boolean;
  /** Removed by the user; the portal is told when the list is saved. */
  delete?: boolean;
  selectedTags?: (string | number)[] | null;
  /** The chosen tags, joined by "|". */
  tags?: string | null;
}

export interface AttachmentTag {
  value: string | number;
  label: string;
}

/** The name of the file, or else its address. */
export function attachmentName({ attachmentFile, url }: Attachment): string {
  return attachmentFile || url || '';
}

/**
 * The keys by which an attachment is recognized. An id or a file name alone is not enough: tasks, tickets and sensors
 * have ids of their own, and files often share a name.
 */
export function identityKeys({ id, url, attachmentFile, localCacheKey }: Attachment): string[] {
  const keys = [
    localCacheKey && `local|${localCacheKey}`,
    url && `url|${url}`,
    id && attachmentFile && `id|${id}|${attachmentFile}`,
  ].filter((key) => !!key) as string[];
  return keys.length || !attachmentFile ? keys : [`file|${attachmentFile}`];
}

/** A name that is not among those taken: the portal would keep only one of two files. */
export function uniqueName(taken: readonly string[], extension = 'jpeg'): string {
  const name = `${Date.now()}${Math.floor(Math.random() * 1000)}.${extension}`;
  return taken.includes(name) ? uniqueName(taken, extension) : name;
}

/** The name of a chosen file, with a number if it is taken: "Manual (2).pdf". */
export function numberedName(name: string, taken: readonly string[]): string {
  const [, stem, extension] = /^(.*?)(\.[^.]*)?$/s.exec(name) ?? [];
  let free = name;
  for (let number = 2; taken.includes(free); number++)
    free = `${stem} (${number})${extension ?? ''}`;
  return free;
}

/** Labels a content as JPEG, the only type that the portal accepts, whatever the file is. */
export function asJpeg(dataUrl: string): string {
  return `data:image/jpeg;base64,${dataUrl.slice(dataUrl.indexOf(',') + 1)}`;
}

/** How many more attachments fit into a list. A limit that is not a number above 0 means no limit. */
export function roomLeft(list: readonly Attachment[], limit: string | undefined): number {
  const most = /^\s*\d+\s*$/.test(limit ?? '') ? Number(limit) : 0;
  if (!most) return Infinity;
  return Math.max(0, most - list.filter((attachment) => !attachment.delete).length);
}
