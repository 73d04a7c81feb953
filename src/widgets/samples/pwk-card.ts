/*
 * Draws a fixed card for a portal outside the app: a name, a disabled button and a hint. It uses
 * the ordinary card frame instead of the sample frame, so it carries no sample chip, and it passes
 * the frame nothing but a heading.
 */
import { Component } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { openOutline } from 'ionicons/icons';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { SollantWidgetBase } from '@app/widgets/shared/widget-base';

/** A preview of an outside portal. No setting names its address, so the button is disabled. */
@Component({
  selector: 'app-widget-sollant-pwk',
  imports: [CardFrame, IonIcon, TranslatePipe],
  host: { '[attr.data-size]': 'sizeVariant()' },
  template: `
    <app-card-frame [heading]="'sollant.widgets.SOLLANT_PWK' | translate">
      <div class="row">
        <span>
          <b>{{ 'sollant.widgets.pwk.portal' | translate }}</b>
        </span>
        <button class="btn" disabled>
          {{ 'sollant.widgets.pwk.open' | translate }}
          <ion-icon name="open-outline" />
        </button>
      </div>
      <small>{{ 'sollant.widgets.pwk.demoHint' | translate }}</small>
    </app-card-frame>
  `,
})
export class PwkCard extends SollantWidgetBase {
  constructor() {
    super();
    // The template refers to the icon as open-outline, and ion-icon finds that name only after
    // this registration.
    addIcons({ openOutline });
  }
}
