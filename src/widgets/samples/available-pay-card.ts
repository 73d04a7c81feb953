/*
 * Draws a sample balance and payday from fixed strings, with a button on the wider sizes that
 * masks the amounts. The mask is a single signal, read through one method for both amounts, so
 * they are hidden and shown together. The withdraw button is disabled.
 */
import { Component, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { eyeOffOutline, eyeOutline } from 'ionicons/icons';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { SollantWidgetBase } from '@app/widgets/shared/widget-base';
import { SampleFrame } from './sample-frame';

/**
 * The same dots stand for every amount, so their number says nothing about its length.
 */
const HIDDEN = '••••';

/** A preview of pay on demand. It has no source of data. */
@Component({
  selector: 'app-widget-available-pay',
  imports: [IonIcon, SampleFrame, TranslatePipe],
  host: { '[attr.data-size]': 'sizeVariant()' },
  template: `
    @let isWide = sizeVariant() !== '1x1';
    <app-sample-frame [heading]="widgetDisplayTitle()">
      <div class="row">
        <span>
          <b class="figure large">{{ shown('$142.75') }}</b>
        </span>
        @if (isWide) {
          <button
            class="icon"
            [attr.aria-label]="'sollant.widget.availablePay.hideBalance' | translate"
            [attr.aria-pressed]="balanceHidden()"
            (click)="balanceHidden.set(!balanceHidden())"
          >
            <ion-icon [name]="balanceHidden() ? 'eye-outline' : 'eye-off-outline'" />
          </button>
        }
      </div>
      <small>{{ 'sollant.widget.availablePay.nextPayday' | translate }}: {{ payday }}</small>
      @if (isWide) {
        <small>
          {{ 'sollant.widget.availablePay.nextPaydayAmount' | translate }}: {{ shown('$842.50') }}
        </small>
      }
      <button class="btn" disabled>{{ 'sollant.widget.availablePay.withdraw' | translate }}</button>
    </app-sample-frame>
  `,
})
export class AvailablePayCard extends SollantWidgetBase {
  protected readonly payday = 'Fri, May 17';
  /**
   * Starts as false, so the amounts are readable until the button is pressed. The 1x1 card has no
   * such button.
   */
  protected readonly balanceHidden = signal(false);

  constructor() {
    super();
    // The template asks for these by their names with hyphens, such as eye-off-outline, which
    // works only once they are registered.
    addIcons({ eyeOffOutline, eyeOutline });
  }

  /**
   * Called from the template, where reading the signal ties the view to it: a toggle redraws
   * $142.75 as dots without further code.
   */
  protected shown(amount: string): string {
    return this.balanceHidden() ? HIDDEN : amount;
  }
}
