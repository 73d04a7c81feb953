import { inject, Injectable } from '@angular/core';
import { MenuController } from '@ionic/angular/menu-controller';
import { firstValueFrom, fromEvent, map, merge, ReplaySubject } from 'rxjs';
import { appState } from '@app/common/app-state';
import { sollant30DashboardHomeRoute, useSollant30Dashboard } from '@app/common/home-routes';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { EventsService } from './events.service';
import { Pages } from './pages';
import { Unsaved } from './unsaved';

const CLASSIC_MENU = 'sec-menu';
const PROFILE_MENU = 'sollant30-profile-menu';
const MAX_SWITCH_MS = 60_000;

/** The ways back to the home screen of the shell in use. The home reads the user from `appState`. */
@Injectable({ providedIn: 'root' })
export class HomeNavigation {
  private readonly appData = inject(AppDataService);
  private readonly events = inject(EventsService);
  private readonly menus = inject(MenuController);
  private readonly pages = inject(Pages);
  private readonly unsaved = inject(Unsaved);
  private readonly menuDrawn = new ReplaySubject<void>(1);

  /** Goes home at the user's request, and asks first if another page holds unsent input. */
  async goHome(): Promise<boolean> {
    return (await this.unsaved.confirmDiscard(document.body)) && this.navigateToHomeDashboard();
  }

  /** Puts the home screen in the place of all other pages; false when that did not work. */
  async navigateToHomeDashboard(): Promise<boolean> {
    await this.menus.close();
    this.syncSideMenuSwipeGestures();
    return this.pages.root(sollant30DashboardHomeRoute(this.appData));
  }

  /** Goes home and has the home screen load everything again. */
  async reloadHomeDashboard(): Promise<void> {
    const isHome = await this.navigateToHomeDashboard();
    if (isHome && useSollant30Dashboard(this.appData)) {
      this.events.publish('homeDashboardReload');
    }
  }

  /**
   * Ends a role switch on the home screen. The classic home reports when the new role's data is there, and the
   * switch waits for it; the new home shows its own progress and is told to reload.
   */
  async completeRoleSwitchToHome(timeoutMs = MAX_SWITCH_MS): Promise<boolean> {
    const isNewHome = useSollant30Dashboard(this.appData);
    appState.pendingRoleSwitchHomeRefresh = true;
    const loaded = this.homeLoaded(timeoutMs);
    try {
      if (!(await this.navigateToHomeDashboard())) return false;
      this.events.publish('homeDashboardReload');
      if (!isNewHome) await loaded.signal;
      return true;
    } finally {
      loaded.forget();
      appState.pendingRoleSwitchHomeRefresh = false;
    }
  }

  /** The home screens call it when the data of the new role has arrived, and when they give up loading it. */
  signalHomeRoleScopedReady(): void {
    this.events.publish('homeRoleScopedReady');
  }

  /**
   * Opens the side menu of the shell in use. After the first login the menu is drawn a moment later than the home
   * screen; it does not open if the user has tapped something else by then.
   */
  async openSideMenu(): Promise<void> {
    const nextTap = fromEvent(document, 'pointerdown');
    const isDrawn = merge(this.menuDrawn.pipe(map(() => true)), nextTap.pipe(map(() => false)));
    if (await firstValueFrom(isDrawn)) await this.menus.open();
  }

  /** The side menu calls it when it can be opened. */
  signalSideMenuDrawn(): void {
    this.menuDrawn.next();
  }

  /** Each shell opens its own side menu by a swipe. */
  syncSideMenuSwipeGestures(): void {
    const isNewHome = useSollant30Dashboard(this.appData);
    void this.menus.swipeGesture(!isNewHome, CLASSIC_MENU);
    void this.menus.swipeGesture(isNewHome, PROFILE_MENU);
  }

  private homeLoaded(timeoutMs: number): { signal: Promise<void>; forget: () => void } {
    let forget = (): void => undefined;
    const signal = new Promise<void>((resolve) => {
      const timer = setTimeout(resolve, timeoutMs);
      const wait = this.events.subscribe('homeRoleScopedReady', () => resolve());
      forget = () => {
        clearTimeout(timer);
        wait.unsubscribe();
      };
    });
    return { signal, forget };
  }
}
