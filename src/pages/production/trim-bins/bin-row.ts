/*
 * Shows the name and creation date of the bin it is given, with a button to delete it. The button
 * hands the bin to `BinActions`, whose answer decides whether the page is left.
 */
import { Component, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { trashOutline } from 'ionicons/icons';
import type { TrimBin } from '@app/domain/production/grind/envelopes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Pages } from '@app/providers/navigation/pages';
import { BinActions } from './bin-actions';

/** The bin that is being filled. Deleting it leads back to the store's bins. */
@Component({
  selector: 'app-bin-row',
  imports: [IonIcon, TranslatePipe],
  host: { class: 'card' },
  template: `
    <div class="row">
      <span>
        <small>{{ 'manage.trim.bins.list.binNameLabel' | translate }}</small>
        <b>{{ bin().name }}</b>
        <small>
          {{ 'manage.trim.bins.list.creationDateLabel' | translate }}: {{ bin().createDate }}
        </small>
      </span>
      <button
        type="button"
        class="icon error"
        [attr.aria-label]="('common.delete' | translate) + ' ' + bin().name"
        (click)="delete()"
      >
        <ion-icon name="trash-outline" />
      </button>
    </div>
  `,
})
export class BinRow {
  private readonly actions = inject(BinActions);
  private readonly pages = inject(Pages);

  readonly bin = input.required<TrimBin>();

  constructor() {
    // Registers the icon under the kebab-case name `trash-outline`, by which the template asks for
    // it.
    addIcons({ trashOutline });
  }

  protected async delete(): Promise<void> {
    // If the question is declined or nothing was deleted, the answer is falsy and the user stays
    // where they are, with the bin still shown.
    if (await this.actions.askAndDelete(this.bin())) await this.pages.backTo('manage-trim-bins');
  }
}
