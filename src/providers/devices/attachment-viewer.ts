import { inject, Injectable } from '@angular/core';
import { appState } from '@app/common/app-state';
import { openableAddress } from '@app/common/outside-address';
import { hostOf } from '@app/common/portal-address';
import { text } from '@app/common/text';
import { BrowserWindow, openSystemBrowser, openWindow } from '@app/device/in-app-browser';
import { type Attachment, attachmentName } from '@app/domain/attachments/attachment';
import { FileKind, fileKind, fileNameOf, isImage, isPdf } from '@app/domain/attachments/file-kinds';
import { MalformedReply } from '@app/domain/portal/reply-check';
import { Pages } from '@app/providers/navigation/pages';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { beforeTimeOut } from '@app/providers/session/session-end';
import { closeOnBack } from '@app/providers/ui/close-on-back';
import { Modals } from '@app/providers/ui/modals';
import { UiTool } from '@app/providers/ui/ui-tool';
import { AttachmentThumbnailService } from './attachment-thumbnail.service';
import { DOCUMENT_SCREEN, type ShownFile } from './document-screen';

/** Values of `MOBILE_REPORT_VIEW_OPTION`. With any other, the user is asked each time. */
const IN_APP = 1;
const OUTSIDE = 2;

const MEDIA: readonly (FileKind | undefined)[] = ['picture', 'video', 'audio'];
/** Documents that the app itself can draw. */
const DRAWN: readonly (FileKind | undefined)[] = ['pdf', 'word'];

/**
 * Opens files and pages by their address. Pictures, media, PDF and Word files show in the app. A portal can name
 * pages that show documents in its place: `PDF_VIEWER_URL` for PDF and `ONLINE_VIEWER_URL` for all others.
 */
@Injectable({ providedIn: 'root' })
export class AttachmentViewer {
  private readonly appData = inject(AppDataService);
  private readonly loadScreen = inject(DOCUMENT_SCREEN);
  private readonly modals = inject(Modals);
  private readonly pages = inject(Pages);
  private readonly thumbnails = inject(AttachmentThumbnailService);
  private readonly uiTool = inject(UiTool);
  private viewOption?: number;
  /** Until something covers what was tapped, a second tap would open it twice. */
  private isOpening = false;
  /** The page that was opened last over the app. */
  private window?: BrowserWindow;

  readonly isImage = isImage;
  readonly isPdf = isPdf;

  constructor() {
    // The next user of a shared device must not see it.
    beforeTimeOut(async () => this.window?.close());
  }

  /** Resolves when what it opened in the app is closed again. */
  show(url: string, title?: string): Promise<void> {
    return this.openOnce(() => this.open(url, title));
  }

  /** Previews a picture, PDF or Word file in the app, also one that only this device has. */
  async showAttachment(attachment: Attachment): Promise<void> {
    const url = attachment.url || attachment.base64Image;
    if (!url) return;
    const title = fileNameOf(attachmentName(attachment));
    const kind = /\.doc$/i.test(title) ? 'word' : fileKind(title);
    if (kind !== 'picture' && kind !== 'pdf' && kind !== 'word')
      return this.uiTool.toast('task.taskQuestionList.previewNotSupported');
    const render = (pages: HTMLElement) =>
      kind === 'pdf'
        ? this.thumbnails.renderPdfFullPreview(pages, { ...attachment })
        : this.thumbnails.renderDocxFullPreview(pages, { ...attachment });
    // Photos get no caption: their file names are only digits.
    const caption = kind === 'picture' ? undefined : title;
    return this.openOnce(() => this.showInApp({ url, kind, title: caption, render }));
  }

  private async openOnce(open: () => Promise<void>): Promise<void> {
    if (this.isOpening) return;
    this.isOpening = true;
    await open().finally(() => (this.isOpening = false));
  }

  private async open(url: string, title?: string): Promise<void> {
    const kind = fileKind(url);
    if (kind && MEDIA.includes(kind)) return this.showInApp({ url, kind, title });
    if (kind && !this.isOnlineViewer(url)) return this.showDocument(url, title);
    if (this.isOwnPage(url)) this.window = openWindow(url);
    else this.openInSystemBrowser(url);
  }

  /** Asks where to open a document. */
  popForDoc(url: string, title?: string): Promise<void> {
    return this.uiTool.menu('task.taskQuestionList.Documentation', [
      { label: 'common.view', run: () => this.view(url, title) },
      { label: 'common.openInBrowser', run: () => this.openInSystemBrowser(url) },
    ]);
  }

  async openWebPage(url: string): Promise<void> {
    if (!url) return;
    if (appState.isIOS) return this.openInSystemBrowser(url);
    await this.show(url);
  }

  /** The address can be missing or malformed in the portal's record: the user is told then. */
  openInSystemBrowser(url: string): void {
    if (openableAddress(url)) openSystemBrowser(url);
    else this.uiTool.showError(new MalformedReply());
  }

  private async showDocument(url: string, title?: string): Promise<void> {
    // The portal's choice holds until the app starts anew.
    this.viewOption ??= this.appData.getNumber('MOBILE_REPORT_VIEW_OPTION', 0);
    const canView = DRAWN.includes(fileKind(url)) || !!this.viewerPage(url);
    if (this.viewOption === OUTSIDE || !canView) this.openInSystemBrowser(url);
    else if (this.viewOption === IN_APP) await this.view(url, title);
    else await this.popForDoc(url, title);
  }

  private async view(url: string, title?: string): Promise<void> {
    const page = this.viewerPage(url);
    if (page) this.window = openWindow(page);
    else await this.showInApp({ url, kind: fileKind(url) ?? 'pdf', title });
  }

  private async showInApp(file: ShownFile): Promise<void> {
    const component = await this.loadScreen();
    const name = file.kind === 'picture' ? text('common.photoViewer') : fileNameOf(file.url);
    const modal = await this.modals.create({
      component,
      componentProps: { file },
      htmlAttributes: { 'aria-label': file.title || name },
    });
    // On a tablet, Ionic would show a small window in the middle of the screen.
    for (const side of ['--width', '--height']) modal.style.setProperty(side, '100%');
    const closed = modal.onDidDismiss();
    closeOnBack(modal, this.pages.browserBack);
    await modal.present();
    this.isOpening = false;
    await closed;
  }

  /** The page that shows a document in place of the app, where the portal names one. */
  private viewerPage(url: string): string | undefined {
    const address = encodeURIComponent(url);
    const viewer = this.appData.get(isPdf(url) ? 'PDF_VIEWER_URL' : 'ONLINE_VIEWER_URL');
    if (!viewer) return undefined;
    return isPdf(url)
      ? `${viewer}?url=${address}`
      : `${viewer}/viewerng/viewer?embedded=true&url=${address}`;
  }

  private isOnlineViewer(url: string): boolean {
    const viewer = this.appData.get('ONLINE_VIEWER_URL');
    return !!viewer && url.startsWith(viewer);
  }

  /** Whether a page belongs to the portal's own servers, whose pages know the app's user. */
  private isOwnPage(url: string): boolean {
    const host = hostOf(url);
    const isNamed = (key: string, whenAbsent = '') =>
      this.appData
        .get(key, whenAbsent)
        .split(',')
        .some((word) => word.trim() && host.includes(word.trim().toLowerCase()));
    return (
      isNamed('OWN_HOST_MARKERS', hostOf(this.appData.getBaseUrl())) &&
      !isNamed('SYSTEM_BROWSER_HOSTS')
    );
  }
}
