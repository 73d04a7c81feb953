import type { PDFDocumentProxy, PDFPageProxy, RenderTask } from 'pdfjs-dist';
import { drawPage, openPdf } from './pdf';

const RESIZE_DELAY_MS = 150;

/** One page. It is drawn only while it is near the screen: a long manual would fill a small device's memory. */
class PdfPage {
  readonly canvas = document.createElement('canvas');
  isVisible = false;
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
    // The old picture stays visible until the new one is complete.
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
  private resizeTimer?: ReturnType<typeof setTimeout>;
  private readonly visibilityObserver = new IntersectionObserver((entries) =>
    this.updateVisibility(entries),
  );
  private readonly resizeObserver = new ResizeObserver(() => {
    clearTimeout(this.resizeTimer);
    this.resizeTimer = setTimeout(() => this.draw(), RESIZE_DELAY_MS);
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
      this.visibilityObserver.observe(canvas);
    });
    this.resizeObserver.observe(this);
  }

  disconnectedCallback(): void {
    // Moving an element also disconnects it, but it is back at once.
    queueMicrotask(() => {
      if (!this.isConnected) this.free();
    });
  }

  free(): void {
    clearTimeout(this.resizeTimer);
    this.visibilityObserver.disconnect();
    this.resizeObserver.disconnect();
    for (const page of this.pages) page.clear();
    void this.pdf?.loadingTask.destroy();
  }

  private updateVisibility(entries: IntersectionObserverEntry[]): void {
    for (const { target, isIntersecting } of entries) {
      const page = this.pages.find(({ canvas }) => canvas === target);
      if (page) page.isVisible = isIntersecting;
    }
    this.draw();
  }

  /** Draws what is on the screen and the pages beside it, and clears the others. */
  private draw(): void {
    this.pages.forEach((page, index) => {
      const isNear = this.pages
        .slice(Math.max(0, index - 1), index + 2)
        .some((one) => one.isVisible);
      if (isNear) void page.draw();
      else page.clear();
    });
  }
}

customElements.define('app-pdf-pages', PdfPages);

/** Shows a PDF in an element, with pages as wide as the element. */
export async function showPdf(container: HTMLElement, content: ArrayBuffer): Promise<void> {
  const pdf = await openPdf(content);
  const pages = new PdfPages();
  pages.className = 'document-preview-pdf-pages';
  pages.style.display = 'block';
  container.append(pages);
  await pages.show(pdf);
  // The user may have left before the document was loaded.
  if (!pages.isConnected) pages.free();
}
