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
  /** Names an attachment that was added on this device as long as the portal has not named it. */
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

/** By what an attachment is called: its file's name, else its address. */
export function attachmentName({ attachmentFile, url }: Attachment): string {
  return attachmentFile || url || '';
}

/**
 * What an attachment is known by. A portal counts the ids of tasks, tickets and sensors apart, and two files of one
 * name are common: neither names an attachment by itself.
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

/** The portal knows one kind of content, whatever the file is. */
export function asJpeg(dataUrl: string): string {
  return `data:image/jpeg;base64,${dataUrl.slice(dataUrl.indexOf(',') + 1)}`;
}

/** How many more attachments a list takes, by the portal's limit; a limit that is no number above 0 is none. */
export function roomLeft(list: readonly Attachment[], limit: string | undefined): number {
  const most = /^\s*\d+\s*$/.test(limit ?? '') ? Number(limit) : 0;
  if (!most) return Infinity;
  return Math.max(0, most - list.filter((attachment) => !attachment.delete).length);
}
