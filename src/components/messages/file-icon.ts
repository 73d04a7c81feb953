/*
 * Draws one icon for a file name: the name goes through `messageFileIcon`, and the result is the
 * key into a fixed table of pictures.
 */
import { Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import {
  attachOutline,
  documentOutline,
  documentTextOutline,
  imageOutline,
  videocamOutline,
} from 'ionicons/icons';
import { type MessageFileIcon, messageFileIcon } from '@app/domain/attachments/message-files';

/**
 * The `Record` type makes the compiler demand a picture for every `MessageFileIcon`, so a new kind
 * cannot be added without one.
 */
const PICTURES: Record<MessageFileIcon, string> = {
  'v20-pdf': documentTextOutline,
  document: documentOutline,
  image: imageOutline,
  videocam: videocamOutline,
  'new-attachment': attachOutline,
};

/** The tag of a file's row: the kind of file, by its name. */
@Component({
  selector: 'app-file-icon',
  imports: [IonIcon],
  host: { class: 'tag' },
  template: '<ion-icon [icon]="picture()" />',
})
export class FileIcon {
  readonly name = input<string | null>();

  protected readonly picture = computed(() => PICTURES[messageFileIcon(this.name())]);
}
