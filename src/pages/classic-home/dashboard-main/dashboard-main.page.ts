/*
 * Lays out the containers that the portal's landing names and keeps them up to date. The page
 * provides `ClassicHome` and `HomeSchedule` itself, so the containers below it share one instance
 * of each, and both end with the page. `componentOf` turns a container's `xhtml` into a component.
 * The constructor ties loading, deep links and sign-in messages to the time the page is shown, and
 * reloads on events.
 */
import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { timeOutline } from 'ionicons/icons';
import { appState, hasPermission } from '@app/common/app-state';
import { serverLevel } from '@app/common/server-level';
import { text } from '@app/common/text';
import { ListState } from '@app/components/controls/list-state/list-state';
import { loadingTitle } from '@app/components/controls/list-state/loading-title';
import { PageHeader } from '@app/components/controls/page-bars';
import { PullRefresh } from '@app/components/controls/pull-refresh/pull-refresh';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { CommonFooter } from '@app/components/shell/footer-bar/common-footer';
import type { DashboardSectionContainer } from '@app/domain/home/dashboard';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { HomeActions } from '@app/providers/home/home-actions';
import { SignInMessages } from '@app/providers/messages/sign-in-messages';
import { DeepLinkService } from '@app/providers/navigation/deep-link.service';
import { onEvent } from '@app/providers/navigation/events.service';
import { whileShown } from '@app/providers/navigation/page-lifecycle';
import { quietly } from '@app/providers/portal/portal';
import { ClassicHome } from './classic-home';
import { containerOf } from './containers';
import { HomePart } from './home-part';
import { HomeSchedule } from './home-schedule';
import { KpiStrip } from './kpi-strip';
import { ProductionCard } from './production-card';

/**
 * The `xhtml` of the container for hours and pay, used both to find its component and to recognise
 * it in the landing.
 */
const HOURS = 'HoursAndPay';
const MIN_LEVEL_FOR_HOURS_CONTAINER = 26;

/** The classic home, for portals and users that keep it: the containers of the portal's landing, in its columns. */
@Component({
  selector: 'app-dashboard-main',
  imports: [
    CommonFooter,
    CommonHeader,
    HomePart,
    IonContent,
    PageHeader,
    IonIcon,
    IonToolbar,
    ListState,
    ProductionCard,
    PullRefresh,
    TranslatePipe,
  ],
  providers: [ClassicHome, HomeSchedule],
  templateUrl: './dashboard-main.page.html',
  styles: `
    .columns,
    .columns > * {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: 12px;
      align-content: start;
    }
    @media (min-width: 768px) {
      .columns {
        grid-template-columns: repeat(12, minmax(0, 1fr));
      }
      .columns > * {
        grid-column: span var(--width);
      }
    }
  `,
})
export class DashboardMainPage {
  protected readonly home = inject(ClassicHome);
  protected readonly actions = inject(HomeActions);

  protected readonly name = computed(() => appState.userInfo?.associateName ?? '');
  protected readonly role = computed(() => {
    const { currentOrg, currentPosition } = appState.userInfo ?? {};
    // Missing names are dropped before joining, so no stray slash appears: 'North' and 'Clerk'
    // give 'North/Clerk', while 'North' alone stays 'North'.
    return [currentOrg?.name, currentPosition?.name].filter(Boolean).join('/');
  });
  protected readonly title = computed(() =>
    loadingTitle(text('home.home.Home'), this.home.isLoading()),
  );
  /**
   * An arrow function, so that `this` stays bound when the template passes it on.
   */
  protected readonly refresh = () => this.home.refresh();

  /** Older portals have no container for hours and pay: it is shown below all others. */
  private readonly hasHoursContainer = serverLevel() >= MIN_LEVEL_FOR_HOURS_CONTAINER;
  /**
   * On a server of level 25 the hours appear below, if the user has the permission; from level 26
   * on, only the landing decides.
   */
  protected readonly hasHoursBelow = computed(
    () => !this.hasHoursContainer && hasPermission('DDS_SCH_REPORT_MYINFORMATION_BENEFIT_HOURSPAY'),
  );
  /** Also where the app knows none of the containers. */
  protected readonly isEmpty = computed(() =>
    this.home
      .columns()
      .every(({ containers }) => !containers.some((container) => this.componentOf(container))),
  );
  protected readonly keyFigures = KpiStrip;
  /**
   * Looks the component up at every call instead of keeping the first answer.
   */
  protected readonly hours = () => containerOf(HOURS);

  constructor() {
    // Ionicons finds an icon by name only after it has been registered.
    addIcons({ timeOutline });
    // `inject` works only while the page is being constructed, so the services are fetched here
    // and not inside the callbacks, which run later.
    const deepLinks = inject(DeepLinkService);
    whileShown(() => deepLinks.follow((link) => void this.actions.openDeepLink(link)));
    // Runs each time the page is shown, not just when it is created.
    whileShown(() => this.home.enter());
    const signInMessages = inject(SignInMessages);
    whileShown(() => void signInMessages.show());
    onEvent('homeDashboardReload', () => this.home.load({ force: true }));
    // The same forced load as above, but wrapped in `quietly`, since the user did not ask for it.
    onEvent('userReturned', () => quietly(() => this.home.load({ force: true })));
    // Only the tasks are fetched again; the rest of the home stays as it is.
    onEvent('outboxArrived', () => quietly(() => this.home.tasks.update()));
  }

  protected componentOf({ xhtml }: DashboardSectionContainer) {
    // An older server may still name the hours container. It is skipped then, because
    // `hasHoursBelow` takes care of the hours and they would otherwise appear twice.
    return xhtml === HOURS && !this.hasHoursContainer ? null : containerOf(xhtml);
  }
}
