import { NgComponentOutlet } from '@angular/common';
import { Component, computed, DestroyRef, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import type { ScrollCustomEvent } from '@ionic/core/components';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { addIcons } from 'ionicons';
import { chevronDown } from 'ionicons/icons';
import { Choices } from '@app/components/choices';
import { CommonHeader } from '@app/components/common-header/common-header';
import { CommonFooter } from '@app/components/footer-bar/common-footer';
import { ListState } from '@app/components/list-state/list-state';
import { firstName, greetingKey, shiftFact } from '@app/domain/home/greeting';
import type { HomeContext } from '@app/domain/home/widgets';
import { APStrPipe } from '@app/pipes/time-pipes';
import { DeepLinkService } from '@app/providers/deep-link.service';
import { EVENT_HOME_DASHBOARD_RELOAD, EventsService } from '@app/providers/events.service';
import { HomeActions } from '@app/providers/home-actions';
import { cardOf } from '@app/widgets/cards';
import { shownUser } from '../shown-user';
import { DataSets } from './data-sets';
import { HomeDashboard } from './home-dashboard';
import { HomeSlices } from './home-slices';
import { LoadErrors } from './load-errors';
import { PendingExceptions } from './pending-exceptions';

const PLACES: Record<HomeContext, string> = {
  AWAY: 'sollant.dashboard.contextAway',
  AT_WORK: 'sollant.dashboard.contextAtWork',
};

/** Where every user lands: the cards that the portal has laid out for the place where the user is. */
@Component({
  selector: 'app-widget-main',
  imports: [
    APStrPipe,
    CommonFooter,
    CommonHeader,
    IonContent,
    IonHeader,
    IonIcon,
    IonToolbar,
    ListState,
    NgComponentOutlet,
    TranslatePipe,
  ],
  providers: [DataSets, HomeDashboard, HomeSlices, LoadErrors, PendingExceptions],
  templateUrl: './widget-main.page.html',
})
export class WidgetMainPage {
  protected readonly home = inject(HomeDashboard);
  private readonly choices = inject(Choices);
  private readonly translate = inject(TranslateService);

  private readonly shown = shownUser((user) => {
    if (!user) this.home.clear();
  });
  protected readonly user = this.shown.user;
  private readonly now = signal(new Date());

  protected readonly firstName = computed(() => firstName(this.user()?.associateName));
  protected readonly greetingKey = computed(() => greetingKey(this.now()));
  protected readonly shift = computed(() => shiftFact(this.home.schedule(), this.now()));
  protected readonly place = computed(() => PLACES[this.home.homeContext()]);
  protected readonly isCompact = signal(false);
  protected readonly cardOf = cardOf;

  constructor() {
    addIcons({ chevronDown });
    const actions = inject(HomeActions);
    const follows = [
      inject(EventsService).subscribe(EVENT_HOME_DASHBOARD_RELOAD, () =>
        this.load({ force: true }),
      ),
      inject(DeepLinkService).follow((link) => void actions.openDeepLink(link)),
    ];
    inject(DestroyRef).onDestroy(() => follows.forEach((follow) => follow.unsubscribe()));
  }

  ionViewWillEnter(): void {
    this.load();
  }

  protected load(options?: { force: boolean }): void {
    this.shown.refresh();
    this.now.set(new Date());
    void this.home.load(options);
  }

  protected async choosePlace(): Promise<void> {
    const places = Object.entries(PLACES) as [HomeContext, string][];
    const items = places.map(([value, key]) => ({
      value,
      label: this.translate.instant(key) as string,
    }));
    const current = this.home.homeContext();
    const title = this.translate.instant('sollant.dashboard.contextFocus') as string;
    const chosen = await this.choices.choose(items, current, { title });
    if (chosen && chosen !== current) await this.home.selectHomeContext(chosen);
  }

  /** The second row makes room for the cards. It comes back at the very top, which its own height cannot reach. */
  protected onScroll({ detail: { scrollTop } }: ScrollCustomEvent): void {
    if (scrollTop > 80) this.isCompact.set(true);
    else if (scrollTop < 8) this.isCompact.set(false);
  }
}
