import { appState } from './app-state';
import { toDataUrl } from './data-url';

export interface Size {
  width: number;
  height: number;
}

/** Pictures that a web view can draw, and so scale. */
export const DRAWABLE = /^image\/(jpeg|png|webp|bmp)$/;

let earlier: Promise<unknown> = Promise.resolve();

/**
 * A photo as it is kept and sent: upright, and no larger than the portal wants photos. Fails where the file is no
 * picture that the device can draw. One waits for the other: a large photo takes 50 MB while it is drawn.
 */
export function scalePhoto(photo: Blob, type = 'image/jpeg'): Promise<string> {
  const scaled = earlier.then(() => scale(photo, type));
  earlier = scaled.catch(() => undefined);
  return scaled;
}

async function scale(photo: Blob, type: string): Promise<string> {
  const url = URL.createObjectURL(photo);
  const image = new Image();
  image.src = url;
  try {
    await image.decode();
    return await toDataUrl(await draw(image, type));
  } finally {
    URL.revokeObjectURL(url);
  }
}

/** The size of a picture in a square of so many pixels; a smaller one stays as it is. */
export function fitted({ width, height }: Size, most: number): Size {
  const scale = Math.min(1, most / Math.max(width, height));
  const scaled = (length: number) => Math.max(1, Math.round(length * scale));
  return { width: scaled(width), height: scaled(height) };
}

async function draw(image: HTMLImageElement, type: string): Promise<Blob> {
  // Browsers give an image's natural size, and draw it, as its camera held it.
  const { width, height } = fitted(
    { width: image.naturalWidth, height: image.naturalHeight },
    appState.IMG_WIDTH,
  );
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  const pen = canvas.getContext('2d');
  if (!pen) throw new Error('The device has no memory left for a picture.');
  if (type === 'image/jpeg') {
    // JPEG knows no transparency: what shows nothing would turn black.
    pen.fillStyle = 'white';
    pen.fillRect(0, 0, width, height);
  }
  pen.imageSmoothingQuality = 'high';
  pen.drawImage(image, 0, 0, width, height);
  const drawn = await new Promise<Blob | null>((resolve) =>
    canvas.toBlob(resolve, type, appState.IMG_QUALITY / 100),
  );
  // Safari counts a canvas against the page's memory until it is collected.
  canvas.width = 0;
  if (!drawn) throw new Error('The picture cannot be written.');
  return drawn;
}
