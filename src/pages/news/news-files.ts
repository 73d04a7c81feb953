/*
 * Renders the attachments of a post as buttons that open in the attachment viewer. Label, icon and
 * viewer title all come from `nameOf`, so they agree. A file without a URL is still listed, but
 * its button is disabled.
 */
import { Component, inject, input } from '@angular/core';
import { FileIcon } from '@app/components/messages/file-icon';
import { fileNameOf } from '@app/domain/attachments/file-kinds';
import type { NewsAttachment } from '@app/domain/news/message-board';
import { AttachmentViewer } from '@app/providers/devices/attachment-viewer';

/** All files of a post, one row each. */
@Component({
  selector: 'app-news-files',
  imports: [FileIcon],
  host: { class: 'rows' },
  template: `
    @for (file of files(); track $index) {
      <button class="row" [disabled]="!file.url" (click)="open(file)">
        <app-file-icon [name]="nameOf(file)" />
        <span>
          <b class="one-line">{{ nameOf(file) }}</b>
        </span>
      </button>
    }
  `,
})
export class NewsFiles {
  readonly files = input.required<readonly NewsAttachment[]>();

  private readonly viewer = inject(AttachmentViewer);

  /**
   * An empty file name is treated like a missing one, and the name is then derived from the URL.
   */
  protected nameOf({ attachmentFile, url }: NewsAttachment): string {
    return attachmentFile || fileNameOf(url ?? '');
  }

  protected open(file: NewsAttachment): void {
    // The check also narrows `url` to a string, which the viewer call needs.
    if (file.url) void this.viewer.show(file.url, this.nameOf(file));
  }
}
