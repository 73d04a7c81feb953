/*
 * Draws a row of three to five buttons and turns a tap into navigation, a sheet or the side menu.
 * Which module tabs are offered, and which section is marked, comes from ClassicTabs, the state
 * that all these bars share. This component adds the fixed tabs and gives each tab its own action.
 * A tap passes through one check, which drops it when the tab's page is already on screen.
 */
import { Component, computed, inject } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { PageFooter } from '@app/components/controls/page-bars';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { HomeNavigation } from '@app/providers/navigation/home-navigation';
import { Modules } from '@app/providers/navigation/modules.service';
import { Pages } from '@app/providers/navigation/pages';
import { Sheets } from '@app/providers/ui/sheets';
import { ClassicTabs, type ModuleTab } from './classic-tabs';

/**
 * Section and page are optional because quick links and the menu lead to no page of their own and
 * are never marked as current.
 */
interface Tab
  extends Pick<ModuleTab, 'labelKey' | 'picture'>, Partial<Pick<ModuleTab, 'section' | 'page'>> {
  open: () => unknown;
}

/** The tab bar of the classic shell, which `app-common-footer` shows there. */
@Component({
  selector: 'app-common-tab',
  imports: [PageFooter, IonIcon, TranslatePipe],
  template: `
    <ion-footer class="places">
      @for (tab of shown(); track tab.labelKey) {
        <button
          [attr.aria-current]="tab.section === tabs.section() ? 'page' : null"
          (click)="open(tab)"
        >
          <ion-icon [src]="'assets/svg/v20/' + tab.picture + '.svg'" />
          <span class="one-line">{{ tab.labelKey | translate }}</span>
        </button>
      }
    </ion-footer>
  `,
  styles: `
    :host {
      z-index: 10;
      order: 1;
    }
    .places {
      flex-wrap: nowrap;
    }
    /* Long names take the room that short ones leave, and no more. */
    button {
      flex: 1 1 auto;
      grid-template-columns: minmax(0, 1fr);
      min-width: 0;
      max-width: 30%;
    }
    .one-line {
      max-width: 100%;
    }
  `,
})
export class CommonTab {
  protected readonly tabs = inject(ClassicTabs);
  private readonly home = inject(HomeNavigation);
  private readonly modules = inject(Modules);
  private readonly pages = inject(Pages);
  private readonly sheets = inject(Sheets);

  /**
   * A module tab that is not offered contributes an empty array, so its button is left out without
   * a gap. The three fixed tabs are fields initialised further down; this works because a computed
   * runs at its first read, after the fields are set.
   */
  protected readonly shown = computed(() => [
    this.homeTab,
    ...this.moduleTabs(this.tabs.communication()),
    this.links,
    ...this.moduleTabs(this.tabs.moduleTab()),
    this.menu,
  ]);

  private readonly homeTab: Tab = {
    section: 'home',
    page: 'dashboard-main',
    labelKey: 'supervisor.supervisor.Home',
    picture: 'Home',
    open: () => this.home.goHome(),
  };
  private readonly links: Tab = {
    labelKey: 'additionalTranslation.QuickLinks',
    picture: 'Quick-Links',
    open: () => this.openLinks(),
  };
  private readonly menu: Tab = {
    labelKey: 'common.menu',
    picture: 'Menu',
    open: () => this.home.openSideMenu(),
  };

  /** From deeper in its section, a tab leads back to the section's first page. */
  protected open({ page, open }: Tab): void {
    // A tab without a page has undefined here, so it opens whenever a page name is current. On
    // tickets-list a tap on the Tickets tab does nothing.
    if (page !== this.pages.current()) open();
  }

  private moduleTabs(tab: ModuleTab | undefined): Tab[] {
    // Opened by the module's key, not by its page: Tickets for the page tickets-list.
    return tab ? [{ ...tab, open: () => this.modules.open(tab.module) }] : [];
  }

  private async openLinks(): Promise<void> {
    // The sheet's code is fetched at the first tap; later taps get the module that is already
    // loaded.
    const { QuickLinksSheet } = await import('../quick-links/quick-links.sheet');
    await this.sheets.open(QuickLinksSheet);
  }
}
