import { computed, inject, Injectable, signal } from '@angular/core';
import { EventType, Router } from '@angular/router';
import { filter } from 'rxjs';
import { sollant30DashboardHomeRoute } from '@app/common/home-routes';
import { routeName } from '@app/common/route-name';
import {
  FOOTER_MENU_MAX_PINNED,
  footerItems,
  FooterMenuItem,
  PRODUCTION_ENTRY,
} from '@app/domain/home/footer-menu';
import { activeTab, HOME, MORE, resolveFooterMenuKey } from '@app/domain/home/footer-routes';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { FooterMenuService } from '@app/providers/home/footer-menu.service';
import { HomeNavigation } from '@app/providers/navigation/home-navigation';
import { Modules } from '@app/providers/navigation/modules.service';

/** The state that the footers share, since each page has a footer of its own. */
@Injectable({ providedIn: 'root' })
export class FooterMenuUiService {
  private readonly appData = inject(AppDataService);
  private readonly home = inject(HomeNavigation);
  private readonly menu = inject(FooterMenuService);
  private readonly modules = inject(Modules);
  private readonly router = inject(Router);

  readonly url = signal(this.router.url);
  /** The footer button that the user tapped last, and the page that it opened. */
  private readonly tapped = signal({ tab: '', url: '' });
  /** Whether the list of the other footer entries is open over the home page. */
  readonly isOpen = signal(false);

  readonly items = computed(() =>
    this.menu.items().filter((item) => this.modules.exists(resolveFooterMenuKey(item))),
  );
  readonly pinned = computed(() => this.items().slice(0, FOOTER_MENU_MAX_PINNED));
  readonly more = computed(() => [
    ...this.items().slice(FOOTER_MENU_MAX_PINNED),
    ...footerItems([PRODUCTION_ENTRY]).filter((item) =>
      this.modules.isOffered(item.footerMenuPath),
    ),
  ]);
  readonly active = computed(() => {
    if (this.isOpen()) return MORE;
    return this.isHome() ? HOME : activeTab(this.url(), this.items(), this.tapped().tab);
  });
  /** The tab that was tapped, until its page is shown. */
  private opening?: { tab: string };

  constructor() {
    this.router.events
      .pipe(filter((event) => event.type === EventType.NavigationEnd))
      .subscribe(() => this.follow());
  }

  async goHome(): Promise<void> {
    this.isOpen.set(false);
    if (!this.isHome()) await this.home.goHome();
  }

  /** Opens or closes the list of the other footer entries, which is shown only over the home page. */
  async toggleMore(): Promise<void> {
    if (this.isOpen()) this.isOpen.set(false);
    else if (this.isHome() || (await this.home.goHome())) this.isOpen.set(true);
  }

  async open(item: FooterMenuItem): Promise<void> {
    const tab = this.pinned().includes(item) ? item.id : MORE;
    // The page that this entry has opened is still shown.
    if (this.tapped().tab === tab && this.tapped().url === this.url()) return;
    this.isOpen.set(false);
    const opening = { tab };
    this.opening = opening;
    await this.modules.open(resolveFooterMenuKey(item));
    // Still set when nothing opened, after a refusal for example.
    if (this.opening === opening) this.opening = undefined;
  }

  /** As a `computed` that no template reads, it would keep the first home page in memory, also after the logout. */
  private isHome(): boolean {
    return routeName(this.url()) === sollant30DashboardHomeRoute(this.appData);
  }

  private follow(): void {
    this.url.set(this.router.url);
    if (this.opening) this.tapped.set({ tab: this.opening.tab, url: this.url() });
    this.opening = undefined;
    if (this.isHome()) this.tapped.set({ tab: '', url: '' });
    else this.isOpen.set(false);
  }
}
