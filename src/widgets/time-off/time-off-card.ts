import { Component } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@ngx-translate/core';
import { addIcons } from 'ionicons';
import { airplaneOutline } from 'ionicons/icons';
import { CardFrame } from '../shared/card-frame';
import { SollantWidgetBase } from '../shared/widget-base';

/** A sample of what a list of time-off requests looks like. It shows the same to everybody. */
@Component({
  selector: 'app-widget-sollant-time-off',
  imports: [CardFrame, IonIcon, TranslatePipe],
  host: { '[attr.data-size]': 'sizeVariant()' },
  templateUrl: './time-off-card.html',
})
export class TimeOffCard extends SollantWidgetBase {
  constructor() {
    super();
    addIcons({ airplaneOutline });
  }
}
