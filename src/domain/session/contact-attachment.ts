/** A photo or a file that goes with a question to support. */
export interface ContactAttachment {
  /** The name under which it is sent. */
  fileName: string;
  /** The name that the user knows. */
  sourceName: string;
  /** The content as a data URL, empty until the file has been read. */
  base64Image: string;
  isUnreadable: boolean;
}

/** The file types in a portal's comma list. */
export function allowedExtensions(list: string): string[] {
  const extensions = list.split(',').map((extension) => extension.trim().toLowerCase());
  return extensions.filter(Boolean);
}

/** What stands after the last dot, as written. */
export function extensionOf(fileName: string): string {
  return fileName.slice(fileName.lastIndexOf('.') + 1);
}

export function isImage(fileName: string): boolean {
  return /\.(jpeg|png|jpg|bmp)$/i.test(fileName);
}

/** A name that no other attachment has: the portal would keep only one of the two. */
export function newFileName(extension: string, others: readonly ContactAttachment[]): string {
  const name = `${Date.now()}${Math.floor(Math.random() * 1000)}.${extension}`;
  return others.some(({ fileName }) => fileName === name) ? newFileName(extension, others) : name;
}

/** The portal knows one kind of content, whatever the file is. */
export function asJpeg(dataUrl: string): string {
  return `data:image/jpeg;base64,${dataUrl.slice(dataUrl.indexOf(',') + 1)}`;
}

export function sentText({ fileName, base64Image }: ContactAttachment): string {
  return `${fileName};FILENAME;${base64Image}`;
}
