import { isImage } from '@app/domain/attachments/file-kinds';
import type { NewsAttachment, NewsPost } from './message-board';

/** An attachment that can be shown or opened. */
export interface Medium extends NewsAttachment {
  kind: 'picture' | 'file' | 'audio' | 'video';
  url: string;
}

/** The media that a list shows for a post. */
export interface Thumbnail {
  /** The address of its picture. */
  cover?: string;
  /** Further pictures, files and players. */
  others: Medium[];
}

/** The thumbnail of a post: its preview if it has one, else its attachments. */
export function thumbnailOf({ previewAttachment, attachments }: NewsPost): Thumbnail {
  if (previewAttachment?.url)
    return { cover: mediaOf([previewAttachment]).find(isPicture)?.url, others: [] };
  const media = mediaOf(attachments);
  const cover = media.find(isPicture);
  return { cover: cover?.url, others: media.filter((medium) => medium !== cover) };
}

/** The picture of a post on the home page: its preview, else the first among its files. */
export function newsPreviewImage({ previewAttachment, attachments }: NewsPost): string | undefined {
  return mediaOf([previewAttachment, ...(attachments ?? [])]).find(isPicture)?.url;
}

/** The pictures and videos among a post's files. */
export function shownMedia({ attachments }: NewsPost): Medium[] {
  return mediaOf(attachments).filter(({ kind }) => kind === 'picture' || kind === 'video');
}

/** The preview picture followed by the other pictures and videos, without a repeat of the preview. */
export function mediaWithPreview(post: NewsPost): Medium[] {
  const preview = post.previewAttachment;
  return [
    ...mediaOf([preview]).filter(isPicture),
    ...shownMedia(post).filter(({ url }) => url !== preview?.url),
  ];
}

const isPicture = ({ kind }: Medium): boolean => kind === 'picture';

function mediaOf(files: readonly (NewsAttachment | null | undefined)[] | null | undefined) {
  return (files ?? []).flatMap((file): Medium[] => {
    if (!file?.url) return [];
    const kind = kindOf(file.url, file);
    return kind ? [{ ...file, url: file.url, kind }] : [];
  });
}

function kindOf(url: string, { isVideoFile }: NewsAttachment): Medium['kind'] | undefined {
  if (!isVideoFile) return isImage(url) ? 'picture' : 'file';
  if (url.endsWith('mp3')) return 'audio';
  return url.endsWith('mp4') ? 'video' : undefined;
}
