import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonMenu } from '@ionic/angular/ion-menu';
import { IonMenuButton } from '@ionic/angular/ion-menu-button';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { PageHeader } from '@app/components/controls/page-bars';

/** A placeholder with fixed English texts; no screen leads here. */
@Component({
  selector: 'app-side-menu',
  imports: [IonContent, PageHeader, IonMenu, IonMenuButton, IonTitle, IonToolbar],
  template: `
    <ion-menu menuId="first-menu" contentId="main-content">
      <ion-header>
        <ion-toolbar><ion-title>First Menu</ion-title></ion-toolbar>
      </ion-header>
      <ion-content>This is the first menu content.</ion-content>
    </ion-menu>
    <div id="main-content" class="ion-page">
      <ion-header>
        <ion-toolbar>
          <ion-title>Menu</ion-title>
          <ion-menu-button slot="end" menu="first-menu" />
        </ion-toolbar>
      </ion-header>
      <ion-content>Tap the button in the toolbar to open the menu.</ion-content>
    </div>
  `,
})
export class SideMenuPage {}
