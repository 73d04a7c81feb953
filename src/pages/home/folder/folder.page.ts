/*
 * Shows the `id` of its route in the toolbar, in a large title and in the middle of the page. The
 * second header, inside the content, holds the large title that collapses into the toolbar on
 * scrolling. Only the middle text is capitalized by its style, so `inbox` reads Inbox there and
 * stays `inbox` in the titles.
 */
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
// eslint-disable-next-line no-restricted-imports -- only this one lets the large title collapse into the toolbar
import { IonHeader } from '@ionic/angular/ion-header';
import { IonMenuButton } from '@ionic/angular/ion-menu-button';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';

/** A placeholder with fixed English texts that shows the `id` of its address; no screen leads here. */
@Component({
  selector: 'app-folder',
  imports: [IonContent, IonHeader, IonMenuButton, IonTitle, IonToolbar],
  styles: `
    .middle {
      position: absolute;
      inset: 50% 0 auto;
      translate: 0 -50%;
      text-align: center;
    }
    strong {
      text-transform: capitalize;
    }
  `,
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-menu-button slot="start" />
        <ion-title>{{ folder }}</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      <ion-header collapse="condense">
        <ion-toolbar>
          <ion-title size="large">{{ folder }}</ion-title>
        </ion-toolbar>
      </ion-header>
      <div class="middle">
        <strong>{{ folder }}</strong>
        <p>
          Explore
          <a
            href="https://ionicframework.com/docs/components"
            target="_blank"
            rel="noopener noreferrer"
          >
            UI Components
          </a>
        </p>
      </div>
    </ion-content>
  `,
})
export class FolderPage {
  /**
   * Taken from a snapshot, so it is read once, when the page is created. It is null if the route
   * has no `id`, which the template draws as nothing.
   */
  protected readonly folder = inject(ActivatedRoute).snapshot.paramMap.get('id');
}
