import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Modals } from '@app/providers/ui/modals';
import { NumberPadSheet } from '@app/components/controls/number-pad/number-pad.sheet';
import { Pages } from '@app/providers/navigation/pages';

/** The number pad as a page of its own, without a question. Keys that would close the sheet go back. */
@Component({
  selector: 'app-number-pad-route',
  imports: [IonContent, NumberPadSheet],
  providers: [
    {
      provide: Modals,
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
