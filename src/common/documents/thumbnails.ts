import { pagesOf, picturesLoaded, renderDocx } from './docx';
import { paint } from './paint';
import { drawPage, openPdf } from './pdf';

const WIDTH = 214;
const HEIGHT = 158;
const BACKGROUND = '#F4F4F4';
const QUALITY = 0.85;

const PDF_WIDTH = 107;
const PDF_MIN_HEIGHT = 79;
const DOCX_WIDTH = 480;
const DOCX_MIN_HEIGHT = 8;

/** A document that failed to render is black. From this share of dark pixels on, there is no thumbnail. */
const BLACK_SHARE = 0.9;
const MAX_DARK_LEVEL = 40;
const SAMPLE_SIZE = 64;

/** A thumbnail of the top of a PDF's first page; null if it could not be drawn. */
export async function pdfThumbnail(content: ArrayBuffer): Promise<string | null> {
  const pdf = await openPdf(content);
  try {
    const page = document.createElement('canvas');
    await drawPage(await pdf.getPage(1), PDF_WIDTH, page).promise;
    const sheet = blank(page.width, Math.max(page.height, PDF_MIN_HEIGHT));
    sheet.drawImage(page, 0, 0);
    return asPicture(crop(sheet.canvas));
  } finally {
    await pdf.loadingTask.destroy();
  }
}

/** A thumbnail of the top of a Word document's first page; null if it could not be drawn. */
export async function docxThumbnail(file: Blob): Promise<string | null> {
  const host = await renderDocx(file, {
    className: 'docx-thumb',
    renderHeaders: false,
    renderFooters: false,
  });
  host.inert = true;
  host.style.cssText += `position: fixed; left: -10000px; width: ${DOCX_WIDTH}px`;
  document.body.append(host);
  try {
    await picturesLoaded(host);
    const [page = host] = pagesOf(host);
    const { width, height } = page.getBoundingClientRect();
    if (height < DOCX_MIN_HEIGHT) return null;
    const pen = blank(WIDTH, HEIGHT);
    const scale = scaleToCover(width, height);
    pen.scale(scale, scale);
    paint(page, pen);
    return asPicture(pen.canvas);
  } finally {
    host.remove();
  }
}

/** Fills a thumbnail with the top of a page, centered. */
function crop(page: HTMLCanvasElement): HTMLCanvasElement {
  const scale = scaleToCover(page.width, page.height);
  const width = page.width * scale;
  const pen = blank(WIDTH, HEIGHT);
  pen.drawImage(page, (WIDTH - width) / 2, 0, width, page.height * scale);
  return pen.canvas;
}

function scaleToCover(width: number, height: number): number {
  return Math.max(WIDTH / width, HEIGHT / height);
}

function blank(width: number, height: number): CanvasRenderingContext2D {
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  const pen = canvas.getContext('2d');
  if (!pen) throw new Error('The device has no memory left for a picture.');
  pen.fillStyle = BACKGROUND;
  pen.fillRect(0, 0, width, height);
  return pen;
}

function asPicture(canvas: HTMLCanvasElement): string | null {
  return isBlack(canvas) ? null : canvas.toDataURL('image/jpeg', QUALITY);
}

function isBlack(canvas: HTMLCanvasElement): boolean {
  const pen = blank(SAMPLE_SIZE, SAMPLE_SIZE);
  pen.drawImage(canvas, 0, 0, SAMPLE_SIZE, SAMPLE_SIZE);
  const { data } = pen.getImageData(0, 0, SAMPLE_SIZE, SAMPLE_SIZE);
  let dark = 0;
  for (let dot = 0; dot < data.length; dot += 4)
    if (Math.max(data[dot], data[dot + 1], data[dot + 2]) < MAX_DARK_LEVEL) dark++;
  return dark > SAMPLE_SIZE * SAMPLE_SIZE * BLACK_SHARE;
}
