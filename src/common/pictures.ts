import { appState } from './app-state';
import { toDataUrl } from './data-url';

export interface Size {
  width: number;
  height: number;
}

/** Pictures that a web view can draw, and so scale. */
export const DRAWABLE = /^image\/(jpeg|png|webp|bmp)$/;

let lastScaling: Promise<unknown> = Promise.resolve();

/**
 * A photo as it is stored and sent: upright, and no larger than the portal wants photos. Rejects a file that the device
 * cannot draw. Photos are scaled one after another: a large one takes 50 MB meanwhile.
 */
export function scalePhoto(photo: Blob, type = 'image/jpeg'): Promise<string> {
  const scaled = lastScaling.then(() => scale(photo, type));
  lastScaling = scaled.catch(() => undefined);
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

/** The size scaled down until neither side exceeds the limit. A smaller picture keeps its size. */
export function scaleDown({ width, height }: Size, maxSide: number): Size {
  const scale = Math.min(1, maxSide / Math.max(width, height));
  const scaled = (length: number) => Math.max(1, Math.round(length * scale));
  return { width: scaled(width), height: scaled(height) };
}

async function draw(image: HTMLImageElement, type: string): Promise<Blob> {
  // Browsers apply the photo's orientation both to the natural size and when drawing.
  const { width, height } = scaleDown(
    { width: image.naturalWidth, height: image.naturalHeight },
    appState.IMG_WIDTH,
  );
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  const pen = canvas.getContext('2d');
  if (!pen) throw new Error('The device has no memory left for a picture.');
  if (type === 'image/jpeg') {
    // JPEG has no transparency: transparent areas would turn black.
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
