/*
 * Stacks the media of a post in the given order, each video with its own player and each picture
 * as an image. Whether a picture can be tapped to open it in the viewer is up to the parent. With
 * no media the host element is empty and hidden, so it leaves no gap in the layout around it.
 */
import { booleanAttribute, Component, inject, input } from '@angular/core';
import { NewsPlayer } from '@app/components/news/news-player';
import type { Medium } from '@app/domain/news/media';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { AttachmentViewer } from '@app/providers/devices/attachment-viewer';

/** The pictures and videos of a post, as wide as the page. */
@Component({
  selector: 'app-news-media',
  imports: [NewsPlayer, TranslatePipe],
  template: `
    @for (medium of media(); track $index) {
      @let name = medium.attachmentFile || ('news.picture' | translate);
      @if (medium.kind === 'video') {
        <video
          appNewsPlayer
          controls
          playsinline
          preload="metadata"
          [src]="medium.url"
          [attr.poster]="medium.preview"
        ></video>
      } @else if (opensPictures()) {
        <button type="button" (click)="viewer.show(medium.url)">
          <img [src]="medium.url" [alt]="name" />
        </button>
      } @else {
        <img [src]="medium.url" [alt]="name" />
      }
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: 12px;
    }
    :host(:empty) {
      display: none;
    }
    button {
      padding: 0;
    }
    img,
    video {
      display: block;
      width: 100%;
      border-radius: 12px;
    }
  `,
})
export class NewsMedia {
  readonly media = input.required<readonly Medium[]>();
  /**
   * The transform lets a template write the bare attribute `opensPictures`, which counts as true.
   * Left out, pictures are plain images.
   */
  readonly opensPictures = input(false, { transform: booleanAttribute });

  /**
   * Not private, because the template calls it directly.
   */
  protected readonly viewer = inject(AttachmentViewer);
}
