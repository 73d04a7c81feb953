import { Component } from '@angular/core';
import { CardFrame } from './card-frame';
import { SollantWidgetBase } from './widget-base';

/** Holds a card's place in the grid while its code is downloaded. */
@Component({
  selector: 'app-pending-card',
  imports: [CardFrame],
  host: { '[attr.data-size]': 'sizeVariant()' },
  template: `
    <app-card-frame [heading]="widgetDisplayTitle()" state="loading" />
  `,
})
export class PendingCard extends SollantWidgetBase {}
