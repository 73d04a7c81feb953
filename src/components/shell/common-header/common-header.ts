import {
  afterNextRender,
  booleanAttribute,
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  Injector,
  input,
  output,
} from '@angular/core';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { arrowBack, barcodeOutline, notificationsOutline, timeOutline } from 'ionicons/icons';
import { appState } from '@app/common/app-state';
import { useSollant30Dashboard } from '@app/common/home-routes';
import { Avatar } from '@app/components/controls/avatar/avatar';
import { Glyph } from '@app/components/controls/glyph/glyph';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { HomeActions } from '@app/providers/home/home-actions';
import { NotificationService } from '@app/providers/messages/notification.service';
import { HomeNavigation } from '@app/providers/navigation/home-navigation';
import { Pages } from '@app/providers/navigation/pages';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { keepStatusBarWhite } from './status-bar';

const MAX_SHOWN = 99;
/** The request for the bell's count waits until the page has slid in and is filled: it would delay both. */
const REFRESH_DELAY_MS = 600;

/**
 * The first row of nearly every screen; what belongs to one page stands in a second row of its own. Without a user
 * there are only Back and the title.
 */
@Component({
  selector: 'app-common-header',
  imports: [Avatar, Glyph, IonToolbar, TranslatePipe],
  templateUrl: './common-header.html',
})
export class CommonHeader {
  readonly title = input.required<string>();
  /** Small print over the title. */
  readonly greeting = input('');
  readonly showBackButton = input(true, { transform: booleanAttribute });
  /** Back only tells the page, which decides where to go. */
  readonly customBack = input(false, { transform: booleanAttribute });
  /** The header of a sheet: Back closes it, and nothing leads elsewhere. */
  readonly isModal = input(false, { transform: booleanAttribute });
  readonly showUserBadge = input(true, { transform: booleanAttribute });
  /** False leaves the avatar without its menu. */
  readonly haveSideMenuButton = input(true, { transform: booleanAttribute });
  readonly haveEndButton = input(true, { transform: booleanAttribute });
  readonly showClock = input(false, { transform: booleanAttribute });
  readonly backEvent = output();

  protected readonly icons = { arrowBack, barcodeOutline, notificationsOutline, timeOutline };
  protected readonly actions = inject(HomeActions);
  protected readonly home = inject(HomeNavigation);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef);
  private readonly injector = inject(Injector);
  private readonly notifications = inject(NotificationService);
  private readonly pages = inject(Pages);

  protected readonly shownUser = computed(() => (this.isModal() ? null : appState.userInfo));
  protected readonly canScan = computed(() => !!appState.userInfo && this.actions.canScan());
  protected readonly canOpenClock = computed(
    () => this.showClock() && !!appState.userInfo && this.actions.canOpenClock(),
  );
  protected readonly unread = computed(() => {
    const total = this.notifications.unreadTotal();
    return total > MAX_SHOWN ? `${MAX_SHOWN}+` : total;
  });
  /** The classic shell's bell has a dot in place of the count. */
  protected readonly hasDot = !useSollant30Dashboard(inject(AppDataService));
  private popover?: Promise<void>;

  constructor() {
    const destroyed = inject(DestroyRef);
    afterNextRender(() => {
      const refresh = setTimeout(() => {
        if (this.shownUser()) void this.notifications.notifyRefresh();
      }, REFRESH_DELAY_MS);
      destroyed.onDestroy(() => clearTimeout(refresh));
      if (appState.isNative) destroyed.onDestroy(keepStatusBarWhite(this.host.nativeElement));
    });
  }

  protected goBack(): void {
    if (this.isModal()) void this.host.nativeElement.closest('ion-modal')?.dismiss();
    else if (this.customBack()) this.backEvent.emit();
    else void this.pages.leave();
  }

  /** A second tap, while the popover is still on its way, opens no other. */
  protected openNotifications(tap: Event): void {
    this.popover ??= this.showNotifications(tap).finally(() => (this.popover = undefined));
  }

  private async showNotifications(tap: Event): Promise<void> {
    void this.notifications.notifyRefresh();
    const { openNotifyPopover } = await import('../notify-popover/open');
    await openNotifyPopover(this.injector, tap);
    void this.notifications.notifyRefresh();
  }
}
