import DOMPurify from 'dompurify';
import { Options, parseAsync, renderDocument } from 'docx-preview';
import { removeUnsafeLinks } from '@app/common/sanitize-html';

const OPTIONS: Partial<Options> = {
  inWrapper: true,
  breakPages: true,
  useBase64URL: true,
  // These are whole web pages inside a document, with their scripts.
  renderAltChunks: false,
};

/**
 * Renders a Word document into an element of its own, without scripts. Its styles stay in a shadow tree, except that
 * they can reach the shadow host: the element around it clips what the document places outside its pages.
 */
export async function renderDocx(file: Blob, options: Partial<Options>): Promise<HTMLElement> {
  const all = { ...OPTIONS, ...options };
  const content = document.createElement('div');
  content.append(...(await renderDocument(await parseAsync(file, all), all)));
  DOMPurify.sanitize(content, { IN_PLACE: true, ADD_TAGS: ['style'] });
  removeUnsafeLinks(content);
  const paper = document.createElement('div');
  paper.attachShadow({ mode: 'open' }).append(content);
  const host = document.createElement('div');
  host.style.cssText = 'contain: content; text-align: start';
  host.append(paper);
  return host;
}

function contentOf(host: HTMLElement): ShadowRoot | null | undefined {
  return host.firstElementChild?.shadowRoot;
}

/** The pages of a rendered document. */
export function pagesOf(host: HTMLElement): HTMLElement[] {
  return [...(contentOf(host)?.querySelectorAll('section') ?? [])];
}

export async function picturesLoaded(host: HTMLElement): Promise<void> {
  const pictures = [...(contentOf(host)?.querySelectorAll('img') ?? [])];
  await Promise.allSettled(pictures.map((picture) => picture.decode()));
}

/** Shows a Word document in an element, with pages as wide as the element. */
export async function showDocx(container: HTMLElement, file: Blob): Promise<void> {
  const host = await renderDocx(file, {
    className: 'docx-full-preview',
    renderHeaders: true,
    renderFooters: true,
  });
  host.classList.add('document-preview-docx-content');
  container.append(host);
  fitPages(host);
  await picturesLoaded(host);
}

function fitPages(host: HTMLElement): void {
  const style = document.createElement('style');
  style.textContent = `
    .docx-full-preview-wrapper { width: max-content; padding: 0; background: none; }
    .docx-full-preview-wrapper > section.docx-full-preview { margin-bottom: 8px; box-shadow: none; }
  `;
  contentOf(host)?.append(style);
  const content = contentOf(host)?.querySelector<HTMLElement>('.docx-full-preview-wrapper');
  if (!content) return;
  let width = 0;
  const fit = () => {
    // Pages that are still opening, or covered, have no size.
    if (!host.clientWidth) return;
    width ||= content.offsetWidth;
    // The page around can enlarge the document through `--zoom`, which has already widened the host.
    const zoom = Number(getComputedStyle(host).getPropertyValue('--zoom')) || 1;
    const scale = host.clientWidth / zoom / width;
    content.style.setProperty('zoom', `calc(var(--zoom, 1) * ${scale.toFixed(4)})`);
  };
  fit();
  // In the next frame: browsers report an error where an observer changes the size that it observes.
  new ResizeObserver(() => requestAnimationFrame(fit)).observe(host);
}
