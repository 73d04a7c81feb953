/*
 * Shows the photo in a modal dialog, waits for one of three buttons and turns the choice into the
 * editor's outcome. The promise of ask resolves with the label of the pressed button, and edit
 * compares these labels, so both must use the same words. For Mark, the photo is redrawn on a
 * canvas and comes back as a JPEG data URL.
 */
import type { PhotoEdit } from '@app/device/camera/photo-editor';

/** The photo editor of the simulated phone: it writes "Edited" on the photo, keeps it as it was, or fails. */
export const simulatedPhotoEditor = {
  edit: async ({ imageBase64 }: PhotoEdit) => {
    const choice = await ask(imageBase64);
    if (choice === 'Fail') throw new Error('The simulated editor failed.');
    // Keep gives an empty image instead of a copy of the photo.
    return { imageBase64: choice === 'Mark' ? await mark(imageBase64) : '' };
  },
};

function ask(photo: string): Promise<string> {
  const dialog = document.createElement('dialog');
  dialog.setAttribute('aria-label', 'Photo editor');
  const picture = Object.assign(new Image(), { src: photo, alt: 'The photo' });
  picture.style.cssText = 'display: block; max-width: 100%; max-height: 50vh';
  dialog.append(picture);
  document.body.append(dialog);
  dialog.showModal();
  return new Promise((resolve) => {
    for (const choice of ['Mark', 'Keep', 'Fail']) {
      const button = Object.assign(document.createElement('button'), { textContent: choice });
      button.style.cssText = 'margin: 12px 12px 0 0; padding: 12px';
      button.addEventListener('click', () => {
        dialog.remove();
        resolve(choice);
      });
      dialog.append(button);
    }
  });
}

async function mark(photo: string): Promise<string> {
  const picture = Object.assign(new Image(), { src: photo });
  // Until the picture has loaded its natural size is 0, which would give an empty canvas.
  await picture.decode();
  const { naturalWidth: width, naturalHeight: height } = picture;
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  const pen = canvas.getContext('2d');
  if (!pen) return '';
  pen.drawImage(picture, 0, 0);
  pen.fillStyle = 'magenta';
  // On a photo of 800 by 600 pixels the font size is 100px, and the text starts at x 40 with its
  // baseline at y 300.
  pen.font = `bold ${Math.round(width / 8)}px sans-serif`;
  pen.fillText('Edited', width / 20, height / 2);
  return canvas.toDataURL('image/jpeg');
}
