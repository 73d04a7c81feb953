import { Component, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { TranslatePipe } from '@ngx-translate/core';
import { addIcons } from 'ionicons';
import { arrowBack } from 'ionicons/icons';
import { Pages } from '@app/providers/pages.service';

/** The first row of nearly every screen; what belongs to one page stands in a second row of its own. */
@Component({
  selector: 'app-common-header',
  imports: [IonIcon, IonToolbar, TranslatePipe],
  template: `
    <ion-toolbar>
      @if (isBack()) {
        <button
          slot="start"
          class="icon"
          [attr.aria-label]="'common.back' | translate"
          (click)="pages.back()"
        >
          <ion-icon name="arrow-back" />
        </button>
      }
      <h1>{{ title() }}</h1>
    </ion-toolbar>
  `,
})
export class CommonHeader {
  readonly title = input.required<string>();
  readonly isBack = input(true);

  protected readonly pages = inject(Pages);

  constructor() {
    addIcons({ arrowBack });
  }
}
