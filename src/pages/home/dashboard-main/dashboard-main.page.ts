import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { Subscription } from 'rxjs';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { CommonFooter } from '@app/components/shell/footer-bar/common-footer';
import { DeepLinkService } from '@app/providers/navigation/deep-link.service';
import { HomeActions } from '@app/providers/home/home-actions';
import { HomeNavigation } from '@app/providers/navigation/home-navigation';
import { loggedInUser } from '@app/providers/session/logged-in-user';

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
  private readonly actions = inject(HomeActions);
  private readonly deepLinks = inject(DeepLinkService);
  private readonly navigation = inject(HomeNavigation);
  private readonly shown = loggedInUser();
  protected readonly user = this.shown.user;
  private links?: Subscription;

  ionViewWillEnter(): void {
    this.shown.refresh();
    this.navigation.signalHomeRoleScopedReady();
    this.links = this.deepLinks.follow((link) => void this.actions.openDeepLink(link));
  }

  ionViewWillLeave(): void {
    this.links?.unsubscribe();
  }
}
