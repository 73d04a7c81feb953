/*
 * Lists a few fixed file names, each with a thumbnail once one is there, and shows a file in the
 * viewer on a click. Thumbnails load when the component is created, and both they and the viewer
 * get their address from `address`.
 */
import { Component, inject, signal } from '@angular/core';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { AttachmentThumbnailService } from '@app/providers/devices/attachment-thumbnail.service';
import { AttachmentViewer } from '@app/providers/devices/attachment-viewer';

/** Opens files by their address: the portal on this machine has some under `documents/`. */
@Component({
  selector: 'app-document-viewer-demo',
  template: `
    @for (name of names; track name) {
      <button class="row" (click)="open(name)">
        @if (thumbnails()[name]; as thumbnail) {
          <img alt="" width="107" height="79" [src]="thumbnail" />
        }
        <span>
          <b>{{ name }}</b>
        </span>
      </button>
    }
  `,
})
export class DocumentViewerDemo {
  private readonly service = inject(AttachmentThumbnailService);
  private readonly viewer = inject(AttachmentViewer);
  private readonly portal = inject(AppDataService).get('portal_url', document.baseURI);

  protected readonly names = ['cleaning-plan.pdf', 'opening-list.docx', 'cooler.jpg'];
  protected readonly thumbnails = signal<Record<string, string | null>>({});

  /**
   * The loads run side by side and are not awaited, so the buttons work before the pictures
   * arrive.
   */
  constructor() {
    for (const name of this.names) void this.load(name);
  }

  protected open(name: string): void {
    void this.viewer.show(this.address(name));
  }

  private async load(name: string): Promise<void> {
    const thumbnail = await this.service.ensureThumbnail({ url: this.address(name) });
    // Builds on the current map, because the loads may finish in any order. A null thumbnail
    // leaves the row without an image.
    this.thumbnails.update((all) => ({ ...all, [name]: thumbnail }));
  }

  private address(name: string): string {
    // Without a slash at its end, the last path segment of the base is replaced by `documents`.
    return new URL(`documents/${name}`, this.portal).href;
  }
}
