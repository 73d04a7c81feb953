import { Component, computed, inject, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { attach } from 'ionicons/icons';
import { thumbnailOf } from '@app/domain/news/media';
import type { NewsPost } from '@app/domain/news/message-board';
import { AttachmentViewer } from '@app/providers/devices/attachment-viewer';
import { NewsPicture } from './news-picture';
import { NewsPlayer } from './news-player';

/**
 * A post in a list or, with the class `upright`, in a strip: its picture, the projected texts, then the files and
 * players of a post without a preview.
 */
@Component({
  selector: 'app-news-entry',
  imports: [IonIcon, NewsPicture, NewsPlayer],
  templateUrl: './news-entry.html',
  styleUrl: './news-entry.css',
})
export class NewsEntry {
  readonly post = input.required<NewsPost>();
  readonly chosen = output();

  protected readonly viewer = inject(AttachmentViewer);
  protected readonly thumbnail = computed(() => thumbnailOf(this.post()));

  constructor() {
    addIcons({ attach });
  }
}
