import { prepareZXingModule, readBarcodes, ReadResult } from 'zxing-wasm/reader';
import decoder from 'zxing-wasm/reader/zxing_reader.wasm' with { loader: 'file' };
import type { CameraScan } from './camera-scanner';

/** The formats that a phone's scanner reads too, with its names for them. */
const FORMATS = {
  Aztec: 'AZTEC',
  Codabar: 'CODABAR',
  Code39: 'CODE_39',
  Code93: 'CODE_93',
  Code128: 'CODE_128',
  DataMatrix: 'DATA_MATRIX',
  EAN8: 'EAN_8',
  EAN13: 'EAN_13',
  ITF: 'ITF',
  PDF417: 'PDF_417',
  QRCode: 'QR_CODE',
  UPCE: 'UPC_E',
} as const;

type Format = keyof typeof FORMATS;

const canvas = document.createElement('canvas');
const picture = canvas.getContext('2d', { willReadFrequently: true });

// By default, the library downloads its decoder from a public server.
prepareZXingModule({ overrides: { locateFile: () => decoder } });

export async function findCode(video: HTMLVideoElement): Promise<CameraScan | null> {
  const { videoWidth: width, videoHeight: height } = video;
  if (!picture) return null;
  Object.assign(canvas, { width, height });
  picture.drawImage(video, 0, 0);
  const [code] = await readBarcodes(picture.getImageData(0, 0, width, height), {
    formats: Object.keys(FORMATS) as Format[],
    maxNumberOfSymbols: 1,
    textMode: 'Plain',
  });
  return code ? toPhoneFormat(code) : null;
}

/** The decoder pads UPC-E codes with zeros to EAN codes; phones return them as printed. */
function toPhoneFormat({ text, format, extra }: ReadResult): CameraScan {
  if (format === 'UPCE') text = (JSON.parse(extra) as { UPCE: string }).UPCE;
  return { text, format: FORMATS[format as Format] ?? format };
}
