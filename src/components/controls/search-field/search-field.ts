/*
 * Offers a search box whose trimmed content is the two-way `text` model. The input keeps its outer
 * blanks as long as its trimmed content equals `text`: 'Maria ' stays as typed while `text` is
 * 'Maria'. When the page or the clear button sets another value, the field shows that instead.
 */
import { Component, input, model } from '@angular/core';
import { close, searchOutline } from 'ionicons/icons';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Glyph } from '../glyph/glyph';

/** Narrows a list while the user types. */
@Component({
  selector: 'app-search-field',
  imports: [Glyph, TranslatePipe],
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
      [value]="field.value.trim() === text() ? field.value : text()"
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
        <span [appGlyph]="icons.close"></span>
      </button>
    } @else {
      <span class="icon"><span [appGlyph]="icons.searchOutline"></span></span>
    }
  `,
})
export class SearchField {
  /** Without the blank that phone keyboards add after a word. */
  readonly text = model('');
  /**
   * While this is empty, the translated word for search is shown.
   */
  readonly placeholder = input('');
  /**
   * The imported icons themselves go to `appGlyph`, so none is registered by name here.
   */
  protected readonly icons = { close, searchOutline };
}
