import { Component, input, linkedSignal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { newspaperOutline } from 'ionicons/icons';

/**
 * The small picture of a post, or an icon if it has none or the picture cannot be loaded. The parent component sets its
 * size.
 */
@Component({
  selector: 'app-news-picture',
  imports: [IonIcon],
  template: `
    @if (shown(); as url) {
      <img alt="" loading="lazy" decoding="async" [src]="url" (error)="shown.set(undefined)" />
    } @else {
      <ion-icon name="newspaper-outline" />
    }
  `,
  styles: `
    :host {
      position: relative;
      display: grid;
      flex: none;
      place-items: center;
      overflow: hidden;
      border: 1px solid var(--line);
      border-radius: 8px;
      color: var(--muted);
    }
    img {
      position: absolute;
      width: 100%;
      height: 100%;
      object-fit: cover;
    }
  `,
})
export class NewsPicture {
  readonly url = input<string>();

  protected readonly shown = linkedSignal(this.url);

  constructor() {
    addIcons({ newspaperOutline });
  }
}
