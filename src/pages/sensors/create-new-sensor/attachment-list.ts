/*
 * Connects the attachment rows to the AttachmentDrafts object that the form passes in, which owns
 * all the state. Adding opens a sheet that works on the same object, so new entries appear through
 * its list signal. Opening an entry leads to the photo editor or to the viewer, depending on what
 * the entry holds.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import {
  add,
  attachOutline,
  cameraOutline,
  documentTextOutline,
  trashOutline,
} from 'ionicons/icons';
import { isImage, isPdf } from '@app/domain/attachments/file-kinds';
import type { SensorAttachment } from '@app/domain/sensors/sensor';
import { primaryPhoto } from '@app/domain/sensors/sensor-form';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { AttachmentViewer } from '@app/providers/devices/attachment-viewer';
import { Photos } from '@app/providers/devices/photos';
import { Sheets } from '@app/providers/ui/sheets';
import type { AttachmentDrafts } from './attachment-drafts';
import { AttachmentSourceSheet } from './attachment-source.sheet';

@Component({
  selector: 'app-sensor-attachments',
  imports: [IonIcon, TranslatePipe],
  host: { class: 'rows' },
  templateUrl: './attachment-list.html',
  styles: `
    h2 {
      font-weight: var(--strong);
    }
    .end {
      margin-inline-end: -12px;
    }
    .photos {
      flex: none;
      overflow: visible;
    }
    .check > input {
      flex: none;
    }
    .btn {
      width: 100%;
    }
  `,
})
export class AttachmentList {
  private readonly photos = inject(Photos);
  private readonly sheets = inject(Sheets);
  private readonly viewer = inject(AttachmentViewer);

  readonly drafts = input.required<AttachmentDrafts>();

  /**
   * Entries change in place, so this is computed again only because the drafts put a new array
   * into the signal after a change.
   */
  protected readonly primary = computed(() => primaryPhoto(this.drafts().list()));
  /**
   * A template reaches only members of its class, so the imported functions are made available
   * here.
   */
  protected readonly isImage = isImage;
  protected readonly isPdf = isPdf;

  constructor() {
    addIcons({ add, attachOutline, cameraOutline, documentTextOutline, trashOutline });
  }

  protected async add(): Promise<void> {
    await this.sheets.open(AttachmentSourceSheet, { drafts: this.drafts() });
  }

  protected open(attachment: SensorAttachment): Promise<void> {
    const { fileName, fileUrl, base64Image } = attachment;
    // The order matters for an entry with both content and a URL: it is edited if it is an image
    // and editing is possible, and otherwise shown from its URL. The content goes to the viewer
    // only if there is no URL.
    if (base64Image && isImage(fileName) && this.photos.canEdit)
      return this.drafts().edit(attachment);
    if (fileUrl) return this.viewer.show(fileUrl);
    return this.viewer.showAttachment({ attachmentFile: fileName, base64Image });
  }
}
