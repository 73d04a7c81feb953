/*
 * Shows one button for each source of an attachment and closes with the user's selection. A click
 * hands the source of its row to confirm, which is inherited from Sheet and typed by
 * AttachmentSource.
 */
import { Component } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@ngx-translate/core';
import { addIcons } from 'ionicons';
import { cameraOutline, documentOutline, imagesOutline } from 'ionicons/icons';
import { Sheet } from '@app/providers/ui/sheets';

export type AttachmentSource = 'camera' | 'gallery' | 'document';

/**
 * The order here is the order of the buttons. Each source also serves as the track key, so it must
 * not occur twice.
 */
const SOURCES: readonly { source: AttachmentSource; icon: string; key: string }[] = [
  { source: 'camera', icon: 'camera-outline', key: 'task.TaskAttachment.Camera' },
  { source: 'gallery', icon: 'images-outline', key: 'task.TaskAttachment.Gallary' },
  { source: 'document', icon: 'document-outline', key: 'task.TaskAttachment.Document' },
];

/** Asks where an attachment comes from. */
@Component({
  selector: 'app-attachment-source',
  imports: [IonIcon, TranslatePipe],
  template: `
    <h2>{{ 'task.TaskAttachment.TakeOrUpload' | translate }}</h2>
    @for (choice of sources; track choice.source) {
      <button type="button" class="row" (click)="confirm(choice.source)">
        <ion-icon [name]="choice.icon" />
        <span>{{ choice.key | translate }}</span>
      </button>
    }
  `,
})
export class AttachmentSourceSheet extends Sheet<AttachmentSource> {
  protected readonly sources = SOURCES;

  constructor() {
    super();
    // Registers the icons under their names with hyphens, so cameraOutline is found as
    // "camera-outline". An icon added to SOURCES has to be registered here too.
    addIcons({ cameraOutline, documentOutline, imagesOutline });
  }
}
