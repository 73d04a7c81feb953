/*
 * Draws one journal item and reports what the user does with it, without changing it. Edits leave
 * as a partial item through `changed`, and the review steps as events without content. The parent
 * has to merge them into its rows and pass the new item back in, or the card keeps showing the old
 * values.
 */
import { Component, computed, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronDown, chevronForward, chevronUp } from 'ionicons/icons';
import { TextField } from '@app/components/controls/form-field/text-field';
import { displayId, type JournalItem, shownCells } from '@app/domain/journal/journal';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** One run of a task in the journal. Unfolded, it shows its entries and can be reviewed. */
@Component({
  selector: 'app-journal-card',
  imports: [IonIcon, TextField, TranslatePipe],
  host: { class: 'card', role: 'group', '[attr.aria-label]': 'item().name' },
  templateUrl: './journal-card.html',
  styles: `
    .head > h2 {
      overflow-wrap: anywhere;
    }
    .head + .facts {
      margin-top: 0;
    }
    .id {
      display: flex;
      flex-wrap: wrap;
      gap: 0 12px;
      align-items: center;
      justify-content: space-between;
      margin: 0 0 -8px;
    }
    .entry-line {
      padding-top: 12px;
      border-top: 1px solid var(--line);
    }
    .whole {
      width: 100%;
    }
  `,
})
export class JournalCard {
  readonly item = input.required<JournalItem>();
  /**
   * Carries only the fields that differ, so the parent must merge it and not put it in place of
   * the item.
   */
  readonly changed = output<Partial<JournalItem>>();
  readonly opened = output();
  readonly reviewBegun = output();
  readonly reviewCancelled = output();
  readonly reviewSubmitted = output();

  /**
   * Computed from the input, so the id and the cells follow when the parent replaces the item.
   */
  protected readonly id = computed(() => displayId(this.item()));
  protected readonly cells = computed(() => shownCells(this.item()));

  constructor() {
    addIcons({ chevronDown, chevronForward, chevronUp });
  }
}
