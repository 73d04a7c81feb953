import { scaleDown } from '@app/common/pictures';

const POSTER_PX = 480;
const POSTER_QUALITY = 0.72;
const TIMEOUT_MS = 8000;
/** The very first frame is often black. */
const SEEK_TO_S = 0.1;

/** The first frame of a video as a small JPEG data URL. Fails where the video cannot be read in time. */
export function extractVideoFirstFrame(source: string): Promise<string> {
  return withVideo(source, async (video) => {
    // iOS decodes a video only when it is in the document and has played.
    video.style.cssText =
      'position: fixed; left: -9999px; width: 160px; height: 90px; opacity: 0; pointer-events: none';
    document.body.append(video);
    await next(video, 'loadeddata');
    await video.play().catch(() => undefined);
    video.pause();
    if (Number.isFinite(video.duration) && video.duration > 2 * SEEK_TO_S) {
      video.currentTime = SEEK_TO_S;
      await next(video, 'seeked');
    }
    await new Promise(requestAnimationFrame);
    return currentFrame(video);
  });
}

/** Resolves when the video can be shown, or has failed to load. */
export function preloadVideo(source: string): Promise<unknown> {
  return withVideo(source, (video) => next(video, 'loadeddata')).catch(() => undefined);
}

async function withVideo<T>(source: string, use: (video: HTMLVideoElement) => Promise<T>) {
  const video = document.createElement('video');
  Object.assign(video, { muted: true, playsInline: true, preload: 'auto' });
  if (source.startsWith('http')) video.crossOrigin = 'anonymous';
  video.src = source;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const failure = new Promise<never>((_resolve, reject) => {
    video.onerror = () => reject(new Error('video load error'));
    timer = setTimeout(() => reject(new Error('video frame capture timeout')), TIMEOUT_MS);
  });
  try {
    return await Promise.race([use(video), failure]);
  } finally {
    clearTimeout(timer);
    video.removeAttribute('src');
    // Frees the decoder.
    video.load();
    video.remove();
  }
}

function next(video: HTMLVideoElement, event: string): Promise<unknown> {
  return new Promise((resolve) => video.addEventListener(event, resolve, { once: true }));
}

function currentFrame(video: HTMLVideoElement): string {
  if (!video.videoWidth || !video.videoHeight) throw new Error('no video dimensions');
  const size = scaleDown({ width: video.videoWidth, height: video.videoHeight }, POSTER_PX);
  const canvas = Object.assign(document.createElement('canvas'), size);
  const pen = canvas.getContext('2d');
  if (!pen) throw new Error('canvas unsupported');
  pen.drawImage(video, 0, 0, size.width, size.height);
  return canvas.toDataURL('image/jpeg', POSTER_QUALITY);
}
