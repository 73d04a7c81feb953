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

export function sentText({ fileName, base64Image }: ContactAttachment): string {
  return `${fileName};FILENAME;${base64Image}`;
}
