import { NgTemplateOutlet } from '@angular/common';
import {
  afterNextRender,
  Component,
  computed,
  effect,
  inject,
  linkedSignal,
  signal,
} from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonMenu } from '@ionic/angular/ion-menu';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { MenuController } from '@ionic/angular/menu-controller';
import { addIcons } from 'ionicons';
import { barcodeOutline, close, personOutline } from 'ionicons/icons';
import { firstValueFrom, fromEvent, merge, takeUntil } from 'rxjs';
import { appState } from '@app/common/app-state';
import { useSollant30Dashboard } from '@app/common/home-routes';
import { Avatar } from '@app/components/controls/avatar/avatar';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { appInfo } from '@app/device/device-info';
import { UserInfo } from '@app/domain/session/user-info';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { HomeActions } from '@app/providers/home/home-actions';
import { HomeNavigation } from '@app/providers/navigation/home-navigation';
import { Modules } from '@app/providers/navigation/modules.service';
import { Pages } from '@app/providers/navigation/pages';
import { CLASSIC_MENU, PROFILE_MENU } from './entries';

/** The side menu of the home in use, for as long as somebody is logged in. */
@Component({
  selector: 'app-main-menu',
  imports: [
    Avatar,
    IonContent,
    PageFooter,
    PageHeader,
    IonIcon,
    IonMenu,
    IonToolbar,
    NgTemplateOutlet,
    TranslatePipe,
  ],
  templateUrl: './side-menu.html',
})
export class SideMenu {
  private readonly actions = inject(HomeActions);
  private readonly appData = inject(AppDataService);
  private readonly menus = inject(MenuController);
  private readonly modules = inject(Modules);
  private readonly pages = inject(Pages);

  /** The logged-in user; at logout it stays until the menu has closed. */
  private readonly user = signal<UserInfo | null>(null);
  /** Empty or one view. Tracked as a list, each home gets a menu element of its own, with its own swipe gesture. */
  protected readonly views = computed(() => {
    const user = this.user();
    return user ? [this.viewOf(user)] : [];
  });
  /** The content is drawn when the menu first opens: after a login, the home screen needs the processor. */
  protected readonly isDrawn = linkedSignal({ source: this.user, computation: () => false });
  protected readonly version = signal('');
  private transition: Promise<unknown> = Promise.resolve();
  private closing: Promise<unknown> = Promise.resolve();

  constructor() {
    addIcons({ barcodeOutline, close, personOutline });
    effect(() => void this.show(appState.userInfo));
    const home = inject(HomeNavigation);
    afterNextRender(() => home.signalSideMenuDrawn());
    appInfo().then(
      ({ version }) => this.version.set(version),
      () => this.version.set('unknown'),
    );
  }

  protected goToPage(key: string): Promise<void> {
    this.closeMenu();
    return this.modules.open(key);
  }

  protected scan(): Promise<void> {
    this.closeMenu();
    return this.actions.scanToTask();
  }

  protected prepare({ target }: Event): void {
    this.isDrawn.set(true);
    const ends = ['ionDidOpen', 'ionDidClose'].map((name) => fromEvent(target as Element, name));
    this.transition = firstValueFrom(merge(...ends));
    this.pages.browserBack
      .pipe(takeUntil(fromEvent(target as Element, 'ionDidClose')))
      .subscribe(() => this.closeMenu());
  }

  /** A menu that is still opening ignores the call to close. */
  protected closeMenu(): void {
    this.closing = this.transition.then(() => this.menus.close());
  }

  /** Waits until the menu has closed: if it is removed earlier, the pages behind it stay blocked. */
  private async show(user: UserInfo | null): Promise<void> {
    if (!user) await this.closing;
    this.user.set(appState.userInfo);
  }

  private viewOf(user: UserInfo) {
    const menu = useSollant30Dashboard(this.appData) ? PROFILE_MENU : CLASSIC_MENU;
    const role = [user.currentOrg?.name, user.currentPosition?.name];
    return {
      user,
      id: menu.id,
      items: menu.items.filter(({ title }) => this.modules.isOffered(title)),
      role: role.filter((name) => name?.trim()).join(menu.separator),
      canScan: menu === CLASSIC_MENU && this.actions.canScan(),
      canSwitchRole: this.modules.isOffered('SwitchRole'),
      logo: this.appData.getLoginLogoUrl(),
    };
  }
}
