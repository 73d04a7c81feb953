import { Component, input, model } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { close, searchOutline } from 'ionicons/icons';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** Narrows a list while the user types. */
@Component({
  selector: 'app-search-field',
  imports: [IonIcon, TranslatePipe],
  host: { class: 'entry', role: 'search' },
  template: `
    <input
      #field
      role="searchbox"
      autocapitalize="none"
      autocomplete="off"
      enterkeyhint="search"
      spellcheck="false"
      [attr.aria-label]="'common.search' | translate"
      [placeholder]="placeholder() || ('common.search' | translate)"
      [value]="text()"
      (input)="text.set(field.value.trim())"
      (keydown.enter)="field.blur()"
    />
    @if (text()) {
      <button
        type="button"
        class="icon"
        [attr.aria-label]="'common.Clear' | translate"
        (click)="text.set(''); field.focus()"
      >
        <ion-icon name="close" />
      </button>
    } @else {
      <span class="icon"><ion-icon name="search-outline" /></span>
    }
  `,
})
export class SearchField {
  /** Without the blank that phone keyboards add after a word. */
  readonly text = model('');
  readonly placeholder = input('');

  constructor() {
    addIcons({ close, searchOutline });
  }
}
