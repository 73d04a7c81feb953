/*
 * A static page with a header and one input, on which the measurement waits as the sign that the
 * page is open.
 */
import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';

@Component({
  selector: 'app-other',
  imports: [IonContent, IonHeader, IonToolbar],
  template: `
    <ion-header>
      <ion-toolbar>Other page</ion-toolbar>
    </ion-header>
    <ion-content>
      <input aria-label="Answer" />
    </ion-content>
  `,
})
export class OtherPage {}
