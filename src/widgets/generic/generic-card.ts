import { Component } from '@angular/core';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { CardFrame } from '../shared/card-frame';
import { SollantWidgetBase } from '../shared/widget-base';

/** Shown for every code that has no card of its own. */
@Component({
  selector: 'app-widget-sollant-generic',
  imports: [CardFrame, TranslatePipe],
  host: { '[attr.data-size]': 'sizeVariant()' },
  template: `
    <app-card-frame
      [heading]="widgetDisplayTitle()"
      [state]="widgetBodyLoading() ? 'loading' : 'empty'"
      [none]="'sollant.dashboard.placeholder' | translate"
    />
  `,
})
export class GenericCard extends SollantWidgetBase {}
