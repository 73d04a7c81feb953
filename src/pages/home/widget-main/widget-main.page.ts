/*
 * Shows the home dashboard and decides when it loads: at construction, on return to the page, on a
 * new day and on several app events. The cards' data and the chosen place live in HomeDashboard,
 * which is provided here together with its helpers, so they share the lifetime of this page. The
 * computed fields derive the greeting, shift and place from that state and from two clocks, and
 * follow both without further calls.
 */
import { Component, computed, DestroyRef, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { chevronDown } from 'ionicons/icons';
import { appState } from '@app/common/app-state';
import { shortTime } from '@app/common/dates/display';
import { readClockTime } from '@app/common/dates/reading';
import { text } from '@app/common/text';
import { Choices } from '@app/components/controls/choices';
import { PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { CommonFooter } from '@app/components/shell/footer-bar/common-footer';
import { ListState } from '@app/components/controls/list-state/list-state';
import { firstName, greetingKey, shiftFact } from '@app/domain/home/greeting';
import type { HomeContext } from '@app/domain/home/widgets';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { DeepLinkService } from '@app/providers/navigation/deep-link.service';
import { onEvent } from '@app/providers/navigation/events.service';
import { HomeActions } from '@app/providers/home/home-actions';
import { onReturn, whileShown } from '@app/providers/navigation/page-lifecycle';
import { quietly } from '@app/providers/portal/portal';
import { currentTime, onNewDay, storeTime } from '@app/providers/ui/current-time';
import { CardOutlet } from '@app/widgets/shared/card-outlet';
import { DataSets } from './data-sets';
import { HomeDashboard } from './home-dashboard';
import { HomeSlices } from './home-slices';
import { PendingExceptions } from './pending-exceptions';

/**
 * The record type demands an entry for each HomeContext, so a new place fails to compile until it
 * has a text here. The order of the entries is also the order in which choosePlace offers them.
 */
const PLACES: Record<HomeContext, string> = {
  AWAY: 'sollant.dashboard.contextAway',
  AT_WORK: 'sollant.dashboard.contextAtWork',
};

/** Where every user lands: the cards that the portal has laid out for the place where the user is. */
@Component({
  selector: 'app-widget-main',
  imports: [
    CommonFooter,
    CommonHeader,
    IonContent,
    PageHeader,
    IonIcon,
    IonToolbar,
    ListState,
    CardOutlet,
    TranslatePipe,
  ],
  providers: [DataSets, HomeDashboard, HomeSlices, PendingExceptions],
  templateUrl: './widget-main.page.html',
})
export class WidgetMainPage {
  protected readonly home = inject(HomeDashboard);
  private readonly choices = inject(Choices);

  protected readonly user = computed(() => appState.userInfo);
  /**
   * Two clocks are kept apart: the greeting follows this one, while the shift is judged by the
   * time of the store.
   */
  private readonly now = currentTime();
  private readonly storeNow = storeTime();

  protected readonly firstName = computed(() => firstName(this.user()?.associateName));
  protected readonly greetingKey = computed(() => greetingKey(this.now()));
  /** Formatted here: a pipe would keep the time format of the previous language. */
  protected readonly shift = computed(() => {
    // Without a fact about the shift, the empty value is passed on as it is, and no time is
    // formatted.
    const fact = shiftFact(this.home.schedule(), this.storeNow());
    return fact && { ...fact, time: shortTime(readClockTime(fact.time)) };
  });
  protected readonly place = computed(() => PLACES[this.home.homeContext()]);

  constructor() {
    addIcons({ chevronDown });
    const actions = inject(HomeActions);
    // The subscription is ended with the page. Otherwise a destroyed page would go on opening
    // links next to its successor.
    const links = inject(DeepLinkService).follow((link) => void actions.openDeepLink(link));
    inject(DestroyRef).onDestroy(() => links.unsubscribe());
    onEvent('reloadSideMenu', (user) => {
      // An event that carries a user leaves the cards alone; only one without a user empties them.
      if (!user) this.home.clear();
    });
    onEvent('homeDashboardReload', () => this.load({ force: true }));
    onEvent('outboxArrived', () => this.loadAnew());
    onEvent('userReturned', () => this.loadAnew());
    this.load();
    onReturn(() => this.load());
    onNewDay(() => this.load());
    // The outer function does nothing by itself. It hands back the function that forgets the
    // running load.
    whileShown(() => () => this.home.forgetRunningLoad());
  }

  protected load(options?: { force: boolean }): void {
    void this.home.load(options);
  }

  /** A load that is still running may lack what the portal knows by now. */
  private loadAnew(): void {
    // Forgetting comes first, so that the load on the next line does not have to rely on the older
    // one.
    this.home.forgetRunningLoad();
    quietly(() => this.load());
  }

  protected async choosePlace(): Promise<void> {
    // Object.entries types its keys as plain strings; the cast restores the HomeContext type that
    // the choice is handed on with.
    const places = Object.entries(PLACES) as [HomeContext, string][];
    const items = places.map(([value, key]) => ({
      value,
      label: text(key),
    }));
    const title = text('sollant.dashboard.contextFocus');
    const chosen = await this.choices.choose(items, this.home.homeContext(), { title });
    // Closing the choice without picking leaves the place as it was.
    if (chosen) await this.home.selectHomeContext(chosen);
  }
}
