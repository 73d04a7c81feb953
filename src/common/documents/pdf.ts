import type { PDFDocumentProxy, PDFPageProxy, RenderTask } from 'pdfjs-dist';
// This build of the library also runs in the web views of older scanners.
import { getDocument, GlobalWorkerOptions, version } from 'pdfjs-dist/legacy/build/pdf.mjs';

/** What the library fetches when a document needs it; the version keeps old copies out of a newer app. */
const asset = (path: string) => new URL(`assets/${path}`, document.baseURI).href;
GlobalWorkerOptions.workerSrc = asset(`pdf.worker.min.mjs?${version}`);

/** Few devices can show a larger canvas. */
const WIDEST = 4096;

/** Opens a document. Whoever opens it ends it with `loadingTask.destroy()`, which frees its worker. */
export function openPdf(content: ArrayBuffer): Promise<PDFDocumentProxy> {
  return getDocument({
    data: content,
    wasmUrl: asset('pdf/wasm/'),
    standardFontDataUrl: asset('pdf/fonts/'),
    isEvalSupported: false,
  }).promise;
}

/** Draws a page so many pixels wide. */
export function drawPage(page: PDFPageProxy, width: number, canvas: HTMLCanvasElement): RenderTask {
  const scale = Math.min(width, WIDEST) / page.getViewport({ scale: 1 }).width;
  const viewport = page.getViewport({ scale });
  canvas.width = Math.floor(viewport.width);
  canvas.height = Math.floor(viewport.height);
  return page.render({ canvas, viewport });
}
