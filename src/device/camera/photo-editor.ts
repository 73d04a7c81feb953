import { registerPlugin } from '@capacitor/core';
import { hasPlugIn } from '@app/device/platform';

export interface PhotoEdit {
  /** The photo as a data URL. */
  imageBase64: string;
  /** Whether the editor offers corrections, and whether it offers effects. */
  APP_IMAGE_CORRECTIONS: boolean;
  APP_IMAGE_EFFECTS: boolean;
}

interface PhotoEditorPlugIn {
  /** The picture comes back as base64 text or as a data URL, and empty when the user kept the photo as it was. */
  edit(photo: PhotoEdit): Promise<{ imageBase64?: string | null }>;
}

const PhotoEditor = registerPlugin<PhotoEditorPlugIn>('PhotoEditor');

/** Only some native shells have a photo editor. */
export const hasPhotoEditor = (): boolean => hasPlugIn('PhotoEditor');

/** Lets the user edit a photo; undefined when they kept it unchanged. */
export async function editPhoto(photo: PhotoEdit): Promise<string | undefined> {
  const { imageBase64 } = await PhotoEditor.edit(photo);
  return imageBase64 || undefined;
}
