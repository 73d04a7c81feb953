/** A photo or file attached to a message to support. */
export interface ContactAttachment {
  /** The name under which it is sent. */
  fileName: string;
  /** The original name that the user sees. */
  sourceName: string;
  /** The content as a data URL, empty until the file has been read. */
  base64Image: string;
  isUnreadable: boolean;
}

export function sentText({ fileName, base64Image }: ContactAttachment): string {
  return `${fileName};FILENAME;${base64Image}`;
}
