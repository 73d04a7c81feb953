import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { ModalController } from '@ionic/angular/modal-controller';
import { NumberPadPage } from '@app/components/number-pad/number-pad.page';
import { Pages } from '@app/providers/pages.service';

/** The number pad without a question. Its keys that close the sheet lead back here. */
@Component({
  selector: 'app-number-pad-route',
  imports: [IonContent, NumberPadPage],
  providers: [
    {
      provide: ModalController,
      useFactory: (pages = inject(Pages)) => ({ dismiss: () => pages.back() }),
    },
  ],
  template: `
    <ion-content>
      <app-number-pad [questionData]="{}" />
    </ion-content>
  `,
})
export class NumberPadRoutePage {}
