/*
 * Splits a mail's attachments by their address into pictures and other files, shown as tiles and
 * rows. Both lists are computed from the same input, so they follow it when another mail is shown,
 * and a tap on either hands the attachment to the viewer.
 */
import { Component, computed, inject, input } from '@angular/core';
import { FileIcon } from '@app/components/messages/file-icon';
import { isImage } from '@app/domain/attachments/file-kinds';
import { getAttachmentSizeMB } from '@app/domain/attachments/message-files';
import type { MailAttachment } from '@app/domain/messages/mail';
import { AttachmentViewer } from '@app/providers/devices/attachment-viewer';

/** The files of a mail: pictures as tiles, all others as rows. A tap opens one. */
@Component({
  selector: 'app-attachment-list',
  imports: [FileIcon],
  template: `
    @for (file of files(); track $index) {
      <button type="button" class="row" (click)="open(file)">
        <app-file-icon [name]="file.attachmentName" />
        <span>
          <b>{{ file.attachmentName }}</b>
          @if (sizeText(file.attachmentSize ?? size()); as size) {
            <small>({{ size }})</small>
          }
        </span>
      </button>
    }
    <div class="pictures">
      @for (picture of pictures(); track $index) {
        <button type="button" (click)="open(picture)">
          <img alt="" loading="lazy" [src]="picture.attachmentUrl" />
          <small class="one-line">{{ picture.attachmentName }}</small>
        </button>
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
      overflow-wrap: anywhere;
    }
    .pictures:not(:empty) {
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(140px, 1fr));
      gap: 12px;
      margin-top: 12px;
    }
    .pictures > button {
      display: grid;
      gap: 4px;
      padding: 0;
    }
    img {
      width: 100%;
      aspect-ratio: 4 / 3;
      border-radius: 8px;
      background: var(--surface);
      object-fit: cover;
    }
  `,
})
export class AttachmentList {
  readonly attachments = input.required<readonly MailAttachment[]>();
  /** The size in kilobytes for files without a size of their own. */
  readonly size = input<MailAttachment['attachmentSize']>();

  private readonly viewer = inject(AttachmentViewer);

  /**
   * The template calls this with the file's own size or, without one, the common size; an empty
   * result leaves out the brackets as well.
   */
  protected readonly sizeText = getAttachmentSizeMB;
  /**
   * The address decides here, not the name on display: a file named like a picture whose address
   * is not one becomes a row.
   */
  protected readonly pictures = computed(() =>
    this.attachments().filter(({ attachmentUrl }) => isImage(attachmentUrl)),
  );
  /**
   * An attachment without an address has nothing to open, so it gets no row.
   */
  protected readonly files = computed(() =>
    this.attachments().filter(({ attachmentUrl: url }) => url && !isImage(url)),
  );

  /**
   * The address is optional in the type, hence the fallback; entries from files() do have one.
   */
  protected open({ attachmentUrl, attachmentName }: MailAttachment): Promise<void> {
    return this.viewer.show(attachmentUrl ?? '', attachmentName);
  }
}
