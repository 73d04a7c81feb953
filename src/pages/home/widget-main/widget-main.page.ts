import { NgComponentOutlet } from '@angular/common';
import {
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import type { ScrollCustomEvent } from '@ionic/core/components';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { addIcons } from 'ionicons';
import { chevronDown } from 'ionicons/icons';
import { Choices } from '@app/components/controls/choices';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { CommonFooter } from '@app/components/shell/footer-bar/common-footer';
import { ListState } from '@app/components/controls/list-state/list-state';
import { firstName, greetingKey, shiftFact } from '@app/domain/home/greeting';
import type { HomeContext } from '@app/domain/home/widgets';
import { APStrPipe } from '@app/pipes/time-pipes';
import { DeepLinkService } from '@app/providers/navigation/deep-link.service';
import {
  EVENT_HOME_DASHBOARD_RELOAD,
  EventsService,
} from '@app/providers/navigation/events.service';
import { HomeActions } from '@app/providers/home/home-actions';
import { loggedInUser } from '@app/providers/session/logged-in-user';
import { cardOf } from '@app/widgets/cards';
import { DataSets } from './data-sets';
import { HomeDashboard } from './home-dashboard';
import { HomeSlices } from './home-slices';
import { LoadErrors } from './load-errors';
import { PendingExceptions } from './pending-exceptions';

const PLACES: Record<HomeContext, string> = {
  AWAY: 'sollant.dashboard.contextAway',
  AT_WORK: 'sollant.dashboard.contextAtWork',
};

/** Scrolled by less, the cards stand at the top. */
const TOP = 8;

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

  private readonly shown = loggedInUser((user) => {
    if (!user) this.home.clear();
  });
  protected readonly user = this.shown.user;
  private readonly now = signal(new Date());
  private minutes?: ReturnType<typeof setInterval>;

  protected readonly firstName = computed(() => firstName(this.user()?.associateName));
  protected readonly greetingKey = computed(() => greetingKey(this.now()));
  protected readonly shift = computed(() => shiftFact(this.home.schedule(), this.now()));
  protected readonly place = computed(() => PLACES[this.home.homeContext()]);
  protected readonly isCompact = signal(false);
  private readonly secondRow = viewChild<string, ElementRef<HTMLElement>>('secondRow', {
    read: ElementRef,
  });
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
    this.minutes = setInterval(() => this.now.set(new Date()), 60_000);
  }

  ionViewWillLeave(): void {
    clearInterval(this.minutes);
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

  /**
   * The second row makes room for the cards, and comes back at the very top. As the cards may move down by its height
   * when it goes, it goes only where that does not lead to the top.
   */
  protected onScroll({ detail: { scrollTop } }: ScrollCustomEvent): void {
    const { offsetHeight = 0 } = this.secondRow()?.nativeElement ?? {};
    if (scrollTop < TOP) this.isCompact.set(false);
    else if (scrollTop > TOP + offsetHeight) this.isCompact.set(true);
  }
}
