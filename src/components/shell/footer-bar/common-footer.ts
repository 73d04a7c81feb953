/*
 * Shows the footer and handles what can lie over the page: the quick links, the More list and the
 * assistant. Pinned entries, the active state and the More list live in FooterMenuUiService, which
 * all footers share, while the quick links and the long press belong to this footer alone. When
 * the overlay element appears, an effect focuses it and registers a Back handler, which is removed
 * when the element goes. Starting a navigation closes everything first, by a direct path that does
 * not wait for that effect.
 */
import {
  ChangeDetectorRef,
  Component,
  computed,
  DestroyRef,
  effect,
  ElementRef,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import { close, flash } from 'ionicons/icons';
import { useSollant30Dashboard } from '@app/common/home-routes';
import { Glyph } from '@app/components/controls/glyph/glyph';
import { PageFooter } from '@app/components/controls/page-bars';
import { onBackButton } from '@app/device/app';
import { HOME_ICON, MORE_ICON, toActiveIconSrc } from '@app/domain/home/footer-icons';
import { FooterMenuItem, pinnedMenuLabel } from '@app/domain/home/footer-menu';
import { HOME, MORE } from '@app/domain/home/footer-routes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { Sheets } from '@app/providers/ui/sheets';
import { CommonTab } from '../common-tab/common-tab';
import { IlvoOpenerService } from '../ilvo/ilvo-opener';
import { SollantQuickLinksPanel } from '../quick-links/quick-links-panel';
import { FooterMenuUiService } from './footer-menu-ui.service';

interface Tab extends Pick<FooterMenuItem, 'id' | 'labelKey' | 'iconSrc' | 'badge'> {
  open: () => Promise<void>;
}

const LONG_PRESS_MS = 500;
/** The same as that of Ionic's overlays. */
const BACK_PRIORITY = 100;

/**
 * The footer with its five buttons, or the classic shell's tab bar. What the middle button and More open is shown over
 * the page.
 */
@Component({
  selector: 'app-common-footer',
  imports: [CommonTab, Glyph, PageFooter, SollantQuickLinksPanel, TranslatePipe],
  host: { '(keydown.escape)': 'closeOverlays()' },
  templateUrl: './common-footer.html',
  styleUrl: './common-footer.css',
})
export class CommonFooter {
  protected readonly ui = inject(FooterMenuUiService);
  private readonly ilvoOpen = inject(IlvoOpenerService);
  private readonly sheets = inject(Sheets);
  private readonly view = inject(ChangeDetectorRef);
  private readonly overlay = viewChild<ElementRef<HTMLElement>>('overlay');

  protected readonly icons = { close, flash };
  /**
   * Read once when the footer is created, so a later change of this setting shows only in a footer
   * created after it.
   */
  protected readonly isClassic = !useSollant30Dashboard(inject(AppDataService));
  protected readonly linksOpen = signal(false);
  /** Null is the button in the middle. */
  protected readonly tabs = computed(() => {
    // Takes at most two pinned items. With one, right is undefined and is filtered out, which
    // leaves home, left, the middle and More; null has to survive the filter because it holds the
    // middle place.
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
    open: () => this.ui.goHome(),
  };
  private readonly more: Tab = {
    id: MORE,
    labelKey: 'sollant.footer.more',
    iconSrc: MORE_ICON,
    open: () => this.ui.toggleMore(),
  };

  private longPress?: ReturnType<typeof setTimeout>;
  /**
   * True from the end of a long press until the assistant is closed, so that the tap which ends
   * the press can be ignored.
   */
  private isIlvoOpen = false;
  /**
   * Kept in a field so that leave can call it without waiting for the effect's cleanup.
   */
  private stopBack?: () => void;

  constructor() {
    const leaving = inject(Router).events.subscribe((event) => {
      if (event instanceof NavigationStart && this.overlay()) this.leave();
    });
    // Clearing the timer here keeps a press that is still held from opening the assistant after
    // the footer is gone.
    inject(DestroyRef).onDestroy(() => {
      leaving.unsubscribe();
      this.release();
    });
    // Runs again when the overlay element appears or disappears. The cleanup runs before the next
    // run and on destroy, so one overlay has one Back handler. After leave the same function is
    // called a second time, so it must tolerate that.
    effect((whenClosed) => {
      const overlay = this.overlay();
      if (!overlay) return;
      overlay.nativeElement.focus();
      this.stopBack = onBackButton(BACK_PRIORITY, () => this.closeOverlays());
      whenClosed(this.stopBack);
    });
  }

  /** Holding the middle place opens the assistant. */
  protected press(): void {
    // Drops an earlier timer first, so two presses in a row cannot leave two of them running.
    this.release();
    if (this.linksOpen() || !this.ilvoOpen.isEnabled()) return;
    // Opens after 500 ms of holding; a release before that cancels it, and the tap just toggles
    // the quick links.
    this.longPress = setTimeout(() => void this.openIlvo(), LONG_PRESS_MS);
  }

  protected release(): void {
    clearTimeout(this.longPress);
  }

  protected toggleLinks(): void {
    // Without this check, the tap that follows a long press would open the quick links along with
    // the assistant.
    if (this.isIlvoOpen) return;
    this.ui.isOpen.set(false);
    this.linksOpen.update((isOpen) => !isOpen);
  }

  protected closeOverlays(): void {
    this.ui.isOpen.set(false);
    this.linksOpen.set(false);
  }

  /** Renders at once: a covered page is not drawn and runs no effects, so it would keep handling the Back button. */
  private leave(): void {
    this.closeOverlays();
    this.view.detectChanges();
    this.stopBack?.();
  }

  protected async openReorder(): Promise<void> {
    const { FooterMenuOrderSheet } = await import('./footer-menu-order.sheet');
    await this.sheets.open(FooterMenuOrderSheet);
  }

  private async openIlvo(): Promise<void> {
    this.closeOverlays();
    // The finger is still down: its tap follows.
    this.isIlvoOpen = true;
    // The flag is reset also when opening fails; otherwise the middle button would ignore taps
    // from then on.
    await this.ilvoOpen.open('quicklink').finally(() => (this.isIlvoOpen = false));
  }

  private tabOf(item: FooterMenuItem): Tab {
    // Hands on the item itself, not the copy made here: the service looks it up in the pinned
    // items by identity, and a copy would be taken for an entry of More.
    return { ...item, open: () => this.ui.open(item) };
  }
}
