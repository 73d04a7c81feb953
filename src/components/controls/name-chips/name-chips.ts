/*
 * Draws one button per chip, with initials and a title, and hands a tapped chip back through an
 * output. The component keeps no list of its own and removes nothing itself: a chip stays on
 * screen until the parent passes in a list without it.
 */
import { Component, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { close } from 'ionicons/icons';
import { NameAbbreviationsPipe } from '@app/pipes/text-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';

export interface NameChip {
  /**
   * Has to be unique within one list, since the template tracks its buttons by it.
   */
  key: string;
  title: string;
  /** The name whose initials the chip shows, if it is not the title. */
  name?: string | null;
}

/** The selected people or addresses. A tap removes one. */
@Component({
  selector: 'app-name-chips',
  imports: [IonIcon, NameAbbreviationsPipe, TranslatePipe],
  template: `
    @for (chip of chips(); track chip.key) {
      <button
        type="button"
        [attr.aria-label]="'common.removeNamed' | translate: { name: chip.title }"
        (click)="removed.emit(chip)"
      >
        <span class="avatar">
          <span [attr.data-initials]="chip.name || chip.title | nameabbreviations"></span>
        </span>
        <span class="one-line">{{ chip.title }}</span>
        <ion-icon name="close" />
      </button>
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      gap: 8px;
      max-height: 148px;
      overflow-y: auto;
    }
    button {
      display: flex;
      gap: 6px;
      align-items: center;
      max-width: 100%;
      min-height: 44px;
      padding: 0 8px 0 6px;
      border-radius: 22px;
      background: var(--surface);
    }
    .avatar {
      width: 32px;
      height: 32px;
      font-size: 12px;
      line-height: 32px;
    }
  `,
})
export class NameChips<Chip extends NameChip> {
  readonly chips = input.required<readonly Chip[]>();
  /**
   * Emits the same object that came in, typed as the caller's own `Chip`, so further fields on it
   * reach the handler.
   */
  readonly removed = output<Chip>();

  constructor() {
    // Registers the icon under the name by which the template's `ion-icon` looks it up.
    addIcons({ close });
  }
}
