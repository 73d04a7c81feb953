import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { CommonHeader } from '@app/components/common-header/common-header';
import { CommonFooter } from '@app/components/footer-bar/common-footer';
import { HomeNavigation } from '@app/providers/home-navigation';
import { shownUser } from '../shown-user';

/** The home of portals that keep the classic one. */
@Component({
  selector: 'app-dashboard-main',
  imports: [CommonFooter, CommonHeader, IonContent, IonHeader],
  template: `
    <ion-header>
      <app-common-header
        showClock
        [title]="user()?.currentOrg?.name ?? ''"
        [showBackButton]="false"
      />
    </ion-header>
    <ion-content>
      <h1>{{ user()?.associateName }}</h1>
      <p>{{ user()?.currentPosition?.name }}</p>
    </ion-content>
    <app-common-footer />
  `,
})
export class DashboardMainPage {
  private readonly navigation = inject(HomeNavigation);
  private readonly shown = shownUser();
  protected readonly user = this.shown.user;

  ionViewWillEnter(): void {
    this.shown.refresh();
    this.navigation.signalHomeRoleScopedReady();
  }
}
