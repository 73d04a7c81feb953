/*
 * Lists the photos held by the shared DraftContent, with buttons that edit or remove one by its
 * position. The component keeps no photos of its own: a button changes the draft, and the draft's
 * signal redraws the rows. After a render it compares the number of photos with the previous one
 * to notice an addition.
 */
import { afterRenderEffect, Component, ElementRef, inject } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { createOutline, trashOutline } from 'ionicons/icons';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { DraftContent } from './draft-content';

/** The photos of the mail that is being written. */
@Component({
  selector: 'app-photo-list',
  imports: [IonIcon, TranslatePipe],
  host: { class: 'rows' },
  template: `
    @for (photo of draft.photos(); track $index) {
      @let name = ('message.message.Attachment' | translate) + ' ' + ($index + 1);
      <div class="row">
        <img alt="" [src]="photo" />
        <span>
          <b>{{ name }}</b>
        </span>
        @if (draft.canEditPhotos) {
          <button
            type="button"
            class="icon"
            [attr.aria-label]="('common.edit' | translate) + ' ' + name"
            (click)="draft.editPhoto($index)"
          >
            <ion-icon name="create-outline" />
          </button>
        }
        <button
          type="button"
          class="icon"
          [attr.aria-label]="'common.removeNamed' | translate: { name }"
          (click)="draft.removePhoto($index)"
        >
          <ion-icon name="trash-outline" />
        </button>
      </div>
    }
  `,
  styles: `
    img {
      width: 72px;
      height: 72px;
      border-radius: 8px;
      object-fit: cover;
    }
  `,
})
export class PhotoList {
  protected readonly draft = inject(DraftContent);

  constructor() {
    addIcons({ createOutline, trashOutline });
    // Scrolls to a new photo, since on a phone it is below the visible area.
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // Undefined until the first run, which then compares the length with itself. A draft that
    // opens with photos therefore does not scroll.
    let shown: number | undefined;
    // Runs after rendering, when the new photo's row is already the last child of the host.
    afterRenderEffect(() => {
      const { length } = this.draft.photos();
      // Going from 2 photos to 3 scrolls, while going from 3 to 2 does not.
      if (length > (shown ?? length)) host.lastElementChild?.scrollIntoView({ block: 'nearest' });
      shown = length;
    });
  }
}
