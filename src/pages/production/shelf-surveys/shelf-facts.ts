/*
 * Shows one item as a read-only grid of captions and values. SHELF_LABELS decides which facts
 * appear and in which order: its keys drive the loop, each key gives the caption, and shelfText
 * turns the same key and the current item into the value.
 */
import { Component, input } from '@angular/core';
import {
  SHELF_LABELS,
  type ShelfFact,
  shelfText,
} from '@app/domain/production/shelf-surveys/shelf-facts';
import type { ShelfLocationItem } from '@app/domain/production/shelf-surveys/shelf-item';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** The location of an item as text. */
@Component({
  selector: 'app-shelf-facts',
  imports: [TranslatePipe],
  template: `
    @for (fact of facts; track fact) {
      <span [attr.data-fact]="fact">
        <small>{{ labels[fact] | translate }}</small>
        <b>{{ shelfText(item(), fact) }}</b>
      </span>
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(max(6.6rem, 20%), 1fr));
      gap: 8px;
    }
    span {
      display: grid;
      align-content: space-between;
      overflow-wrap: anywhere;
    }
    [data-fact='startDate'] {
      grid-column: 1 / span 2;
    }
    [data-fact='endDate'] {
      grid-column: span 2;
    }
  `,
})
export class ShelfFacts {
  readonly item = input.required<ShelfLocationItem>();

  protected readonly labels = SHELF_LABELS;
  /**
   * Object.keys returns plain strings, so the cast holds only while the keys of SHELF_LABELS are
   * exactly the members of ShelfFact.
   */
  protected readonly facts = Object.keys(SHELF_LABELS) as ShelfFact[];
  protected readonly shelfText = shelfText;
}
