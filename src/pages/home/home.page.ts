/*
 * Greets the user with organisation, name and position, and offers two buttons in the footer: one
 * opens the settings through `Pages`, the other logs out through the session.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { TranslatePipe } from '@ngx-translate/core';
import { appState } from '@app/common/app-state';
import { CommonHeader } from '@app/components/common-header/common-header';
import { Pages } from '@app/providers/pages.service';
import { SessionService } from '@app/providers/session.service';

/** Where every user lands. */
@Component({
  selector: 'app-home',
  imports: [CommonHeader, IonContent, IonFooter, IonHeader, TranslatePipe],
  template: `
    <ion-header>
      <app-common-header [title]="user?.currentOrg?.name ?? ''" [isBack]="false" />
    </ion-header>
    <ion-content>
      <h1>{{ user?.associateName }}</h1>
      <p>{{ user?.currentPosition?.name }}</p>
    </ion-content>
    <ion-footer>
      <button class="btn" (click)="openSettings()">
        {{ 'updateInfo.info.Setting' | translate }}
      </button>
      <button class="btn" (click)="session.logout()">
        {{ 'updateInfo.info.Logout' | translate }}
      </button>
    </ion-footer>
  `,
})
export class HomePage {
  /**
   * Protected and not private, because the template calls `logout` on it directly.
   */
  protected readonly session = inject(SessionService);
  private readonly pages = inject(Pages);
  /**
   * Read once, when the page is created, so replacing `appState.userInfo` later does not change
   * what this page shows. Each part is optional in the template, so a missing user leaves the
   * texts empty.
   */
  protected readonly user = appState.userInfo;

  protected openSettings(): void {
    void this.pages.open('settings');
  }
}
