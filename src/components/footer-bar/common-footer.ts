/*
 * Builds the tabs of the footer and keeps two overlays, the quick links and what ui.isOpen stands
 * for, from being open together. The links' state lives here in linksOpen, the other in
 * FooterMenuUiService. The tabs close the links before they act, and toggling the links closes the
 * other overlay first. Escape and the device's back button both end in closeOverlays.
 */
import {
  Component,
  computed,
  effect,
  ElementRef,
  inject,
  linkedSignal,
  viewChild,
} from '@angular/core';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@ngx-translate/core';
import { addIcons } from 'ionicons';
import { close, flash } from 'ionicons/icons';
import { onBackButton } from '@app/device/app';
import { HOME_ICON, MORE_ICON, toActiveIconSrc } from '@app/domain/home/footer-icons';
import { FooterMenuItem, pinnedMenuLabel } from '@app/domain/home/footer-menu';
import { HOME, MORE } from '@app/domain/home/footer-routes';
import { Sheets } from '@app/providers/sheets';
import { SollantQuickLinksPanel } from '../quick-links/quick-links-panel';
import { FooterMenuUiService } from './footer-menu-ui.service';

interface Tab extends Pick<FooterMenuItem, 'id' | 'labelKey' | 'iconSrc' | 'badge'> {
  open: () => void;
}

/** As overlays of the framework have it. */
const BACK_PRIORITY = 100;

/** The five places at the foot of a page. What the middle one and More open lies over the page. */
@Component({
  selector: 'app-common-footer',
  imports: [IonFooter, IonIcon, SollantQuickLinksPanel, TranslatePipe],
  host: { '(keydown.escape)': 'closeOverlays()' },
  templateUrl: './common-footer.html',
  styleUrl: './common-footer.css',
})
export class CommonFooter {
  protected readonly ui = inject(FooterMenuUiService);
  private readonly sheets = inject(Sheets);
  private readonly overlay = viewChild<ElementRef<HTMLElement>>('overlay');

  /** Whoever leaves the page closes the links too. */
  protected readonly linksOpen = linkedSignal({ source: this.ui.url, computation: () => false });
  /** Nothing stands for the middle one. */
  protected readonly tabs = computed(() => {
    // With fewer than two pinned items, left or right is undefined and is filtered out; the null
    // in the middle stays, as it marks the place of the links button. home and more are declared
    // further down, which works because a computed runs only when first read, after the fields are
    // set.
    const [left, right] = this.ui.pinned().map((item) => this.tabOf(item));
    const tabs = [this.home, left, null, right, this.more];
    return tabs.filter((tab) => tab !== undefined);
  });

  protected readonly pinnedMenuLabel = pinnedMenuLabel;
  protected readonly toActiveIconSrc = toActiveIconSrc;

  private readonly home: Tab = {
    id: HOME,
    labelKey: 'sollant.footer.home',
    iconSrc: HOME_ICON,
    // linksOpen falls back to false by itself only when the url changes, so it is also closed here
    // for a tap that leads to the same url.
    open: () => {
      this.linksOpen.set(false);
      void this.ui.goHome();
    },
  };
  private readonly more: Tab = {
    id: MORE,
    labelKey: 'sollant.footer.more',
    iconSrc: MORE_ICON,
    open: () => {
      this.linksOpen.set(false);
      void this.ui.toggleMore();
    },
  };

  constructor() {
    addIcons({ close, flash });
    // Runs again when the overlay element appears or goes. Focus moves into it so that the Escape
    // key bubbles up to the host's listener. The back button's handler is registered only while an
    // overlay exists: its undo function is handed to whenClosed, which runs before the next pass
    // and when the footer is destroyed.
    effect((whenClosed) => {
      const overlay = this.overlay();
      if (!overlay) return;
      overlay.nativeElement.focus();
      whenClosed(onBackButton(BACK_PRIORITY, () => this.closeOverlays()));
    });
  }

  protected toggleLinks(): void {
    this.ui.isOpen.set(false);
    this.linksOpen.update((isOpen) => !isOpen);
  }

  protected closeOverlays(): void {
    this.ui.isOpen.set(false);
    this.linksOpen.set(false);
  }

  protected async openReorder(): Promise<void> {
    // Imported on demand, so the sheet's code loads when someone first reorders the menu.
    const { FooterMenuOrderSheet } = await import('./footer-menu-order.sheet');
    await this.sheets.open(FooterMenuOrderSheet);
  }

  private tabOf(item: FooterMenuItem): Tab {
    return {
      ...item,
      // Follows the spread so that this function is the tab's open, whatever the item carries.
      open: () => {
        this.linksOpen.set(false);
        void this.ui.open(item);
      },
    };
  }
}
