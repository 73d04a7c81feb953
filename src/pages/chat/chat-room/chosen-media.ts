/*
 * Shows the draft's media as buttons, videos before photos, and takes a tapped one out of the
 * draft. It keeps no list of its own: it reads and writes the signals of the shared ChatDraft, so
 * a removal also changes what the composer will send. Removing a video makes the shared posters
 * forget its picture too.
 */
import { Component, inject, type WritableSignal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { close, videocam } from 'ionicons/icons';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ChatDraft } from '@app/providers/chat/chat-drafts';
import { VideoPosters } from './video-posters';

/** The photos and videos selected for the next message. Tapping one removes it. */
@Component({
  selector: 'app-chosen-media',
  imports: [IonIcon, TranslatePipe],
  host: { class: 'photos' },
  template: `
    @for (video of draft.videos(); track $index) {
      <button
        [attr.aria-label]="'community.chat.removeVideo' | translate"
        (click)="remove(draft.videos, $index); posters.forget(video)"
      >
        @if (posters.of(video)(); as poster) {
          <img alt="" [src]="poster" />
        }
        <ion-icon class="kind" name="videocam" />
        <ion-icon name="close" />
      </button>
    }
    @for (photo of draft.photos(); track $index) {
      <button
        [attr.aria-label]="'community.chat.removePhoto' | translate"
        (click)="remove(draft.photos, $index)"
      >
        <img alt="" [src]="photo" />
        <ion-icon name="close" />
      </button>
    }
  `,
  styles: `
    button {
      position: relative;
    }
    ion-icon {
      position: absolute;
      inset: 3px 3px auto auto;
      padding: 3px;
      border-radius: 50%;
      background: rgb(0 0 0 / 60%);
      color: #fff;
      font-size: 16px;
    }
    .kind {
      inset: auto auto 3px 3px;
    }
  `,
})
export class ChosenMedia {
  protected readonly draft = inject(ChatDraft);
  protected readonly posters = inject(VideoPosters);

  constructor() {
    addIcons({ close, videocam });
  }

  /**
   * Goes by position because the same file may have been chosen twice: removing index 1 from [a,
   * a, b] leaves [a, b], where a comparison by content would drop both. The filter builds a new
   * array, which the signal needs to notice the change.
   */
  protected remove(list: WritableSignal<readonly string[]>, index: number): void {
    list.update((files) => files.filter((_, place) => place !== index));
  }
}
