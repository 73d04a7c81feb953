import { isImage } from '@app/domain/attachments/file-kinds';
import type { NewsAttachment, NewsPost } from './message-board';

/** An attachment that can be shown or opened. */
export interface Medium extends NewsAttachment {
  kind: 'picture' | 'file' | 'audio' | 'video';
  url: string;
}

/** What stands for a post in a list. */
export interface Thumbnail {
  /** The address of its picture. */
  cover?: string;
  /** Further pictures, files and players. */
  others: Medium[];
}

/** A post with a preview shows only that; any other shows its attachments. */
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

/** The same after the preview picture, which is not repeated. */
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
