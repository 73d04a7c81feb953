import { ChatContentType, type ChatMessage } from './chat-message';

export interface VideoUpload {
  /** The video in Base64. */
  paramString1: string;
  /** Its file extension, with the dot. */
  paramString2: string;
}

/** A photo or video that stands in the room before the portal has echoed it. Its content is the local data. */
export interface PendingMedia extends ChatMessage {
  /** Where a video's upload has put it. */
  videoURL?: string;
  /** The id of the socket on which it has gone out. */
  connection?: string;
}

/** A video travels as text in one request, and the device holds it several times meanwhile. */
export const MAX_VIDEO_BYTES = 25 * 1024 * 1024;

const BASE64 = 'base64,';
const JPEG_PREFIX = `data:image/jpeg;${BASE64}`;

export function videoUpload(video: string): VideoUpload {
  const start = video.indexOf(BASE64);
  if (start < 1) return { paramString1: video, paramString2: '.mp4' };
  const subtype = /\/([^;]*);/.exec(video.slice(0, start))?.[1].toLowerCase();
  return {
    paramString1: video.slice(start + BASE64.length),
    paramString2: `.${subtype === 'quicktime' ? 'mov' : subtype || 'mp4'}`,
  };
}

/** A photo travels inside its message. It has been scaled on the device. */
export function photoFields(photo: string): Partial<ChatMessage> {
  const attachContent = photo.replace(JPEG_PREFIX, '');
  return {
    contentType: ChatContentType.Image,
    attach: { attachContent, attachName: 'upload.jpeg', autoShrink: false },
  };
}

/** The pending row that one of the user's own messages stands for: the video uploaded to its address, else the oldest. */
export function pendingRowOf(
  echo: ChatMessage,
  pending: readonly PendingMedia[],
): PendingMedia | undefined {
  const alike = pending.filter(({ contentType }) => contentType === Number(echo.contentType));
  return alike.find(({ videoURL }) => videoURL && videoURL === echo.content) ?? alike.at(0);
}
