/*
 * Shows one file in a modal page and tracks whether it is loading, shown or failed. After the
 * first rendering, a video or sound turns the screen to landscape, and if the template holds a
 * container for pages, the document is drawn into it. Drawing uses the file's own render function
 * or else downloads the content and passes it to a PDF or DOCX library. Leaving the page undoes
 * the landscape lock.
 */
import {
  afterNextRender,
  Component,
  computed,
  ElementRef,
  inject,
  input,
  OnDestroy,
  signal,
  viewChild,
} from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { add, arrowBack, remove, shareSocialOutline } from 'ionicons/icons';
import { text } from '@app/common/text';
import { download } from '@app/device/download';
import { openSystemBrowser } from '@app/device/in-app-browser';
import { lockOrientation, unlockOrientation } from '@app/device/orientation';
import { canShare, shareFile } from '@app/device/share';
import { uniqueName } from '@app/domain/attachments/attachment';
import { extensionOf, fileNameOf, isImage } from '@app/domain/attachments/file-kinds';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { AppDataService } from '@app/providers/storage/app-data.service';
import type { ShownFile } from '@app/providers/devices/document-screen';
import { UiTool } from '@app/providers/ui/ui-tool';
import { PageHeader } from '../page-bars';
import { Zoom } from './zoom';

/** Shows a picture, a video, a sound or a document on top of whatever is open. */
@Component({
  selector: 'app-document-viewer',
  imports: [IonContent, PageHeader, IonIcon, IonSpinner, IonToolbar, TranslatePipe, Zoom],
  host: { class: 'ion-page' },
  templateUrl: './document-viewer.html',
  styleUrl: './document-viewer.css',
})
export class DocumentViewer implements OnDestroy {
  private readonly appData = inject(AppDataService);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly uiTool = inject(UiTool);

  readonly file = input.required<ShownFile>();

  protected readonly state = signal<'loading' | 'shown' | 'failed'>('loading');
  protected readonly title = computed(() => {
    const { kind, title, url } = this.file();
    if (kind !== 'picture') return title || fileNameOf(url);
    const viewer = text('common.photoViewer');
    return title ? `${viewer}(${title})` : viewer;
  });
  /**
   * Decides about the orientation both on opening and on leaving, so that only a file that locked
   * the screen releases it.
   */
  protected readonly isPaper = computed(() => !['video', 'audio'].includes(this.file().kind));
  protected readonly canShare = computed(() => this.file().kind === 'picture' && canShare());
  private readonly pages = viewChild<ElementRef<HTMLElement>>('pages');

  constructor() {
    addIcons({ add, arrowBack, remove, shareSocialOutline });
    // The container for the pages can be looked up only once the template is rendered; it stays
    // undefined where the template has none.
    afterNextRender(() => {
      if (!this.isPaper()) void lockOrientation('landscape');
      const pages = this.pages()?.nativeElement;
      if (pages) void this.showPages(pages);
    });
  }

  /**
   * Returns to portrait if the setting asks for it, and otherwise lets the device turn freely.
   */
  ngOnDestroy(): void {
    if (this.isPaper()) return;
    void (this.appData.getBoolean('MOBILE_PORTRAIT_ONLY')
      ? lockOrientation('portrait')
      : unlockOrientation());
  }

  protected back(): void {
    // Only its own modal: a second tap would close what lies below.
    void this.element.closest('ion-modal')?.dismiss();
  }

  protected async share(): Promise<void> {
    const { url } = this.file();
    const named = fileNameOf(url);
    // A photo that only the device has is a data URL.
    const name = isImage(named) ? named : uniqueName([]);
    // The name Cold room.PNG gives image/png, and a jpg becomes image/jpeg, because that is the
    // registered type.
    const type = `image/${extensionOf(name).toLowerCase().replace('jpg', 'jpeg')}`;
    await shareFile(url, name, type).catch((error) => this.uiTool.showError(error));
  }

  protected openOutside(): void {
    openSystemBrowser(this.file().url);
  }

  protected failToPlay(): void {
    this.log('Error streaming');
    this.state.set('failed');
  }

  protected log(text: string): void {
    console.log(text);
  }

  /**
   * Failures end here as a state, so the constructor need not wait for the promise or handle a
   * rejection.
   */
  private async showPages(pages: HTMLElement): Promise<void> {
    try {
      const { url, kind, render } = this.file();
      // A render function takes precedence over the kind, and nothing is downloaded here for it.
      // Without one, whatever is not a PDF is read as DOCX.
      if (render) await render(pages);
      else await (kind === 'pdf' ? showPdf : showDocx)(pages, await download(url));
      this.state.set('shown');
    } catch (error) {
      console.warn('Document preview failed:', error);
      // Drawing may have stopped halfway; the pages added so far are removed.
      pages.replaceChildren();
      this.state.set('failed');
    }
  }
}

async function showPdf(pages: HTMLElement, content: Uint8Array<ArrayBuffer>): Promise<void> {
  // Imported on demand, so the library is loaded only when such a document is opened.
  const library = await import('@app/common/documents/pdf-pages');
  // Passes the whole buffer behind the array, not just the part it views, so the content has to
  // span it.
  await library.showPdf(pages, content.buffer);
}

async function showDocx(pages: HTMLElement, content: Uint8Array<ArrayBuffer>): Promise<void> {
  const library = await import('@app/common/documents/docx');
  await library.showDocx(pages, new Blob([content]));
}
