/*
 * Shows the organisation, name and position of the user, and takes care of links from outside
 * while the page is on screen. On entering, it first reports that the home is ready and then
 * follows the links, handing each one to `HomeActions`.
 */
import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { appState } from '@app/common/app-state';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { CommonFooter } from '@app/components/shell/footer-bar/common-footer';
import { DeepLinkService } from '@app/providers/navigation/deep-link.service';
import { HomeActions } from '@app/providers/home/home-actions';
import { HomeNavigation } from '@app/providers/navigation/home-navigation';
import { whileShown } from '@app/providers/navigation/page-lifecycle';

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
  /**
   * Computed, so the template follows whatever signals are read behind `userInfo`. The user may be
   * missing, hence the `?.` in the template.
   */
  protected readonly user = computed(() => appState.userInfo);

  constructor() {
    // Registered once, but run at each entry.
    whileShown(() => {
      this.navigation.signalHomeRoleScopedReady();
      // The result of `follow` must be returned, as it is how `whileShown` gets hold of what was
      // started.
      return this.deepLinks.follow((link) => void this.actions.openDeepLink(link));
    });
  }
}
