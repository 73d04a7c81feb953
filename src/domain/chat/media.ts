import { ChatContentType, type ChatMessage } from './chat-message';

export interface VideoUpload {
  /** The video in Base64. */
  paramString1: string;
  /** Its file extension, with the dot. */
  paramString2: string;
}

/** A limit because a video is sent as text in one request, and the device holds several copies of it meanwhile. */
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

/** The fields of a photo message. The photo is part of the message; it has been scaled down before. */
export function photoFields(photo: string): Partial<ChatMessage> {
  const attachContent = photo.replace(JPEG_PREFIX, '');
  return {
    contentType: ChatContentType.Image,
    attach: { attachContent, attachName: 'upload.jpeg', autoShrink: false },
  };
}
