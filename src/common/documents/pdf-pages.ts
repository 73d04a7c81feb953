import type { PDFDocumentProxy, PDFPageProxy, RenderTask } from 'pdfjs-dist';
import { drawPage, openPdf } from './pdf';

const SETTLED_MS = 150;

/** One page. It holds a picture only while it is near the screen: a long manual would fill a small device. */
class PdfPage {
  readonly canvas = document.createElement('canvas');
  isSeen = false;
  private width = 0;
  private task?: RenderTask;

  constructor(private readonly page: PDFPageProxy) {
    const { width, height } = page.getViewport({ scale: 1 });
    this.canvas.className = 'document-preview-pdf-page';
    this.canvas.style.cssText = `display: block; width: 100%; margin-bottom: 8px; background: white`;
    this.canvas.style.aspectRatio = `${width} / ${height}`;
  }

  async draw(): Promise<void> {
    const width = Math.floor(this.canvas.clientWidth * devicePixelRatio);
    if (!width || width === this.width) return;
    this.task?.cancel();
    this.width = width;
    // The page keeps its earlier picture until the new one is whole.
    const picture = document.createElement('canvas');
    const task = (this.task = drawPage(this.page, width, picture));
    try {
      await task.promise;
      if (this.task === task) this.show(picture);
    } catch (error) {
      if (this.task === task) console.warn('A page was not drawn:', error);
    }
  }

  clear(): void {
    if (!this.width) return;
    this.task?.cancel();
    this.task = undefined;
    this.width = 0;
    this.canvas.width = this.canvas.height = 0;
    this.page.cleanup();
  }

  private show(picture: HTMLCanvasElement): void {
    Object.assign(this.canvas, { width: picture.width, height: picture.height });
    this.canvas.getContext('2d')?.drawImage(picture, 0, 0);
    picture.width = 0;
  }
}

/** All pages of a PDF, one below the other. The document is freed when this element leaves the screen for good. */
class PdfPages extends HTMLElement {
  private pages: PdfPage[] = [];
  private pdf?: PDFDocumentProxy;
  private settling?: ReturnType<typeof setTimeout>;
  private readonly sight = new IntersectionObserver((entries) => this.look(entries));
  private readonly size = new ResizeObserver(() => {
    clearTimeout(this.settling);
    this.settling = setTimeout(() => this.draw(), SETTLED_MS);
  });

  async show(pdf: PDFDocumentProxy): Promise<void> {
    this.pdf = pdf;
    const numbers = Array.from({ length: pdf.numPages }, (_, index) => index + 1);
    const pages = await Promise.all(numbers.map((number) => pdf.getPage(number)));
    this.pages = pages.map((page) => new PdfPage(page));
    this.pages.forEach(({ canvas }, index) => {
      canvas.role = 'img';
      canvas.ariaLabel = `${index + 1} / ${pages.length}`;
      this.append(canvas);
      this.sight.observe(canvas);
    });
    this.size.observe(this);
  }

  disconnectedCallback(): void {
    // An element that is moved leaves and comes back at once.
    queueMicrotask(() => {
      if (!this.isConnected) this.free();
    });
  }

  free(): void {
    clearTimeout(this.settling);
    this.sight.disconnect();
    this.size.disconnect();
    for (const page of this.pages) page.clear();
    void this.pdf?.loadingTask.destroy();
  }

  private look(entries: IntersectionObserverEntry[]): void {
    for (const { target, isIntersecting } of entries) {
      const page = this.pages.find(({ canvas }) => canvas === target);
      if (page) page.isSeen = isIntersecting;
    }
    this.draw();
  }

  /** Draws what is on the screen and the pages beside it, and clears the others. */
  private draw(): void {
    this.pages.forEach((page, index) => {
      const isNear = this.pages.slice(Math.max(0, index - 1), index + 2).some((one) => one.isSeen);
      if (isNear) void page.draw();
      else page.clear();
    });
  }
}

customElements.define('app-pdf-pages', PdfPages);

/** Puts a PDF into an element, as wide as that is. */
export async function showPdf(container: HTMLElement, content: ArrayBuffer): Promise<void> {
  const pdf = await openPdf(content);
  const pages = new PdfPages();
  pages.className = 'document-preview-pdf-pages';
  pages.style.display = 'block';
  container.append(pages);
  await pages.show(pdf);
  // The document was closed while it was opened.
  if (!pages.isConnected) pages.free();
}
