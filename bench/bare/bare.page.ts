/*
 * An Ionic page with one input and one button; the button fetches a small resource and then
 * navigates forward to `other`.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';

@Component({
  selector: 'app-bare',
  imports: [IonContent, IonHeader, IonToolbar],
  template: `
    <ion-header>
      <ion-toolbar>Bare page</ion-toolbar>
    </ion-header>
    <ion-content>
      <input aria-label="Name" />
      <button (click)="openOther()">Open</button>
    </ion-content>
  `,
})
export class BarePage {
  private readonly nav = inject(NavController);

  protected async openOther(): Promise<void> {
    // The body is read to its end before the navigation starts, so the page that opens follows its
    // data.
    await (await fetch('data')).text();
    await this.nav.navigateForward('other');
  }
}
