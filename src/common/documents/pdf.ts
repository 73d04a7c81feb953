import type { PDFDocumentProxy, PDFPageProxy, RenderTask } from 'pdfjs-dist';
// This build of the library also runs in the web views of older scanners.
import { getDocument, GlobalWorkerOptions, version } from 'pdfjs-dist/legacy/build/pdf.mjs';

/** The address of a file that the library loads on demand. */
const asset = (path: string) => new URL(`assets/${path}`, document.baseURI).href;
// The version keeps the cached worker of an older app from being used.
GlobalWorkerOptions.workerSrc = asset(`pdf.worker.min.mjs?${version}`);

/** Larger canvases fail on many devices. */
const MAX_CANVAS_WIDTH = 4096;

/** Opens a document. The caller ends it with `loadingTask.destroy()`, which frees its worker. */
export function openPdf(content: ArrayBuffer): Promise<PDFDocumentProxy> {
  return getDocument({
    data: content,
    wasmUrl: asset('pdf/wasm/'),
    standardFontDataUrl: asset('pdf/fonts/'),
    isEvalSupported: false,
  }).promise;
}

/** Draws a page `width` pixels wide. */
export function drawPage(page: PDFPageProxy, width: number, canvas: HTMLCanvasElement): RenderTask {
  const scale = Math.min(width, MAX_CANVAS_WIDTH) / page.getViewport({ scale: 1 }).width;
  const viewport = page.getViewport({ scale });
  canvas.width = Math.floor(viewport.width);
  canvas.height = Math.floor(viewport.height);
  return page.render({ canvas, viewport });
}
