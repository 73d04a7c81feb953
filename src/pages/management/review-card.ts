/*
 * A frame around one request, with a radio button to select it and a button to expand it. It keeps
 * no state of its own: taps go to the shared review object, and the two computed values read the
 * result back from it. The radio button listens to clicks rather than changes, because a tap on
 * the selected card has to reach `select` again, which then retries a failed load.
 */
import { Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronDownOutline, chevronUpOutline } from 'ionicons/icons';
import type { RequestListItem } from '@app/domain/requests/request-list';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { idOf, type RequestReview } from './request-review';

/** A request to select and to expand. The page provides its content; the part marked `head` is always shown. */
@Component({
  selector: 'app-review-card',
  imports: [IonIcon, TranslatePipe],
  host: { class: 'card', '[class.selected]': 'isSelected()' },
  template: `
    <div class="top">
      <label class="row check">
        <input
          type="radio"
          [name]="review().groupName"
          [checked]="isSelected()"
          (click)="review().select(item())"
        />
        <ng-content select="[head]" />
      </label>
      <button
        class="icon"
        [attr.aria-expanded]="isExpanded()"
        [attr.aria-label]="
          ('schedule.timeoff.Details' | translate) + ' ' + review().describe(item()).applicant
        "
        (click)="review().toggle(item())"
      >
        <ion-icon [name]="isExpanded() ? 'chevron-up-outline' : 'chevron-down-outline'" />
      </button>
    </div>
    @if (isExpanded()) {
      <ng-content />
    }
  `,
  styles: `
    :host(:not(:first-child)) {
      margin-top: 12px;
    }
    :host(.selected) {
      box-shadow: inset 0 0 0 2px var(--accent);
    }
    .top {
      display: flex;
      align-items: center;
      margin-inline-end: -10px;
    }
    .row {
      min-width: 0;
      padding: 0;
      border: 0;
    }
  `,
})
export class ReviewCard {
  readonly review = input.required<RequestReview>();
  /**
   * Pass the list's own entry, not a copy: `select` compares the object itself with the selected
   * one when it decides whether to load again.
   */
  readonly item = input.required<RequestListItem>();

  /**
   * Compares ids, because a newer list brings new objects for the same requests.
   */
  protected readonly isSelected = computed(() => this.review().selectedId() === idOf(this.item()));
  /**
   * The signals read inside the review's method are tracked here as well, so the card follows a
   * change of the expanded set.
   */
  protected readonly isExpanded = computed(() => this.review().isExpanded(this.item()));

  constructor() {
    // Ionicons registers these under their names with hyphens, such as chevron-down-outline, which
    // the template uses.
    addIcons({ chevronDownOutline, chevronUpOutline });
  }
}
