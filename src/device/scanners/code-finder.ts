import type { CameraScan } from './camera-scanner';

/** Finds a code in the current picture of a video. */
export type CodeFinder = (video: HTMLVideoElement) => Promise<CameraScan | null>;

/** The detector that some browsers have. */
interface Detector {
  detect(picture: HTMLVideoElement): Promise<{ rawValue: string; format: string }[]>;
}

interface Browser {
  BarcodeDetector?: { new (): Detector; getSupportedFormats(): Promise<string[]> };
}

/** The browser's own detector, or a decoder that is loaded where there is none. */
export async function codeFinder(): Promise<CodeFinder> {
  const { BarcodeDetector } = window as Browser;
  const formats = (await BarcodeDetector?.getSupportedFormats()) ?? [];
  if (!BarcodeDetector || !formats.length) return (await import('./code-decoder')).findCode;
  const detector = new BarcodeDetector();
  return async (video) => {
    const [code] = await detector.detect(video);
    return code ? { text: code.rawValue, format: code.format.toUpperCase() } : null;
  };
}
