import { Component, inject } from '@angular/core';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { HomeActions } from '@app/providers/home/home-actions';
import { CardFrame } from '../shared/card-frame';
import { SollantWidgetBase } from '../shared/widget-base';

/** Leads to the web clock. Only the clock punches and knows the time worked, so the card claims neither. */
@Component({
  selector: 'app-widget-sollant-time-punch',
  imports: [CardFrame, TranslatePipe],
  host: { '[attr.data-size]': 'sizeVariant()' },
  template: `
    <app-card-frame
      [heading]="widgetDisplayTitle()"
      [state]="actions.canOpenClock() ? 'filled' : 'empty'"
      [none]="'sollant.dashboard.placeholder' | translate"
    >
      <button class="btn primary" style="width: 100%" (click)="actions.openClock()">
        {{ 'home.home.Clock' | translate }}
      </button>
    </app-card-frame>
  `,
})
export class TimePunchCard extends SollantWidgetBase {
  protected readonly actions = inject(HomeActions);
}
