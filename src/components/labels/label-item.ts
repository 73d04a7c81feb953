import { Component, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { trashOutline } from 'ionicons/icons';
import { formatMoney } from '@app/domain/production/money';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** The item that labels are made or counted for, with its prices and the page's own fields. */
@Component({
  selector: 'app-label-item',
  imports: [IonIcon, TranslatePipe],
  host: { class: 'card' },
  template: `
    <div class="row">
      <span role="status">
        <small>{{ label() | translate }}</small>
        <b>{{ name() }}</b>
      </span>
      @if (canDelete()) {
        <button
          type="button"
          class="icon"
          [attr.aria-label]="'ImsTask.Button.Delete' | translate"
          (click)="deleted.emit()"
        >
          <ion-icon name="trash-outline" />
        </button>
      }
    </div>
    @if (prices().length) {
      <div class="choices">
        @for (price of prices(); track price[0]) {
          <div>
            <div class="figure large">{{ formatMoney(price[1]) }}</div>
            <small>{{ price[0] | translate }}</small>
          </div>
        }
      </div>
    }
    <ng-content />
  `,
})
export class LabelItem {
  readonly name = input.required<string>();
  /** The key of the word above the name. */
  readonly label = input('ImsTask.Conversion.Item');
  /** Each with the key of its caption. */
  readonly prices = input<readonly (readonly [caption: string, amount: unknown])[]>([]);
  readonly canDelete = input(true);
  readonly deleted = output();

  protected readonly formatMoney = formatMoney;

  constructor() {
    addIcons({ trashOutline });
  }
}
