import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';

@Component({
  selector: 'app-bare',
  imports: [IonContent, IonHeader, IonToolbar],
  template: `
    <ion-header>
      <ion-toolbar>Bare page</ion-toolbar>
    </ion-header>
    <ion-content>
      <input aria-label="Name" />
    </ion-content>
  `,
})
export class BarePage {}
