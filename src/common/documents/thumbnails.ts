import { layOutDocx, pagesOf, picturesLoaded } from './docx';
import { paint } from './paint';
import { drawPage, openPdf } from './pdf';

const WIDTH = 214;
const HEIGHT = 158;
const GROUND = '#F4F4F4';
const QUALITY = 0.85;

const PDF_WIDTH = 107;
const PDF_LEAST_HEIGHT = 79;
const DOCX_WIDTH = 480;
const DOCX_LEAST_HEIGHT = 8;

/** A document that was not drawn right is black; this share of dark dots is no page. */
const BLACK_SHARE = 0.9;
const DARK = 40;
const SAMPLE = 64;

/** The top of a PDF's first page, as a small picture. */
export async function pdfThumbnail(content: ArrayBuffer): Promise<string | null> {
  const pdf = await openPdf(content);
  try {
    const page = document.createElement('canvas');
    await drawPage(await pdf.getPage(1), PDF_WIDTH, page).promise;
    const sheet = blank(page.width, Math.max(page.height, PDF_LEAST_HEIGHT));
    sheet.drawImage(page, 0, 0);
    return asPicture(crop(sheet.canvas));
  } finally {
    await pdf.loadingTask.destroy();
  }
}

/** The top of a Word document's first page, as a small picture. */
export async function docxThumbnail(file: Blob): Promise<string | null> {
  const host = await layOutDocx(file, {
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
    if (height < DOCX_LEAST_HEIGHT) return null;
    const pen = blank(WIDTH, HEIGHT);
    const scale = covering(width, height);
    pen.scale(scale, scale);
    paint(page, pen);
    return asPicture(pen.canvas);
  } finally {
    host.remove();
  }
}

/** Fills the box of a thumbnail with a page, from its top on and in its middle. */
function crop(page: HTMLCanvasElement): HTMLCanvasElement {
  const scale = covering(page.width, page.height);
  const width = page.width * scale;
  const pen = blank(WIDTH, HEIGHT);
  pen.drawImage(page, (WIDTH - width) / 2, 0, width, page.height * scale);
  return pen.canvas;
}

function covering(width: number, height: number): number {
  return Math.max(WIDTH / width, HEIGHT / height);
}

function blank(width: number, height: number): CanvasRenderingContext2D {
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  const pen = canvas.getContext('2d');
  if (!pen) throw new Error('The device has no memory left for a picture.');
  pen.fillStyle = GROUND;
  pen.fillRect(0, 0, width, height);
  return pen;
}

function asPicture(canvas: HTMLCanvasElement): string | null {
  return isBlack(canvas) ? null : canvas.toDataURL('image/jpeg', QUALITY);
}

function isBlack(canvas: HTMLCanvasElement): boolean {
  const pen = blank(SAMPLE, SAMPLE);
  pen.drawImage(canvas, 0, 0, SAMPLE, SAMPLE);
  const { data } = pen.getImageData(0, 0, SAMPLE, SAMPLE);
  let dark = 0;
  for (let dot = 0; dot < data.length; dot += 4)
    if (Math.max(data[dot], data[dot + 1], data[dot + 2]) < DARK) dark++;
  return dark > SAMPLE * SAMPLE * BLACK_SHARE;
}
