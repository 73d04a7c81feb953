import { pause } from '@app/common/pause';
import type { CameraScan } from './camera-scanner';
import { codeFinder } from './code-finder';

const PAUSE_MS = 100;

/**
 * Shows the camera's picture in a video element and returns the first code in it; null when the signal aborts. Rejects
 * without a camera, or when the user does not allow its use.
 */
export async function readFromCamera(
  video: HTMLVideoElement,
  signal: AbortSignal,
): Promise<CameraScan | null> {
  const camera = await navigator.mediaDevices.getUserMedia({
    video: { facingMode: 'environment', width: { ideal: 1280 }, height: { ideal: 720 } },
  });
  const stop = (): void => camera.getTracks().forEach((track) => track.stop());
  if (signal.aborted) stop();
  signal.addEventListener('abort', stop);
  video.srcObject = camera;
  const findCode = await codeFinder();
  while (!signal.aborted) {
    const isShowing = video.readyState >= video.HAVE_CURRENT_DATA;
    const code = isShowing && (await findCode(video));
    if (code) {
      video.pause();
      return code;
    }
    await pause(PAUSE_MS);
  }
  return null;
}
