import { inject, Injectable, Injector } from '@angular/core';
import { appState } from '@app/common/app-state';
import { requestCredential } from '@app/common/credential';
import type { DeepLinkInfo } from '@app/domain/session/deep-link';
import type { PunchType } from '@app/domain/time/punch';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { Pages } from '@app/providers/navigation/pages';

/**
 * Actions that the header, the home page, menus and cards share. Each is offered where the portal and the device allow
 * it; its code is loaded on first use.
 */
@Injectable({ providedIn: 'root' })
export class HomeActions {
  private readonly appData = inject(AppDataService);
  private readonly injector = inject(Injector);
  private readonly pages = inject(Pages);
  private preparingClock?: Promise<void>;

  /** Whether to show the button that scans a code and opens its task. */
  canScan(): boolean {
    return this.appData.moduleEnabled('task') && this.appData.getBoolean('UPC_TASK_ENABLE');
  }

  async scanToTask(): Promise<void> {
    const { ScanToTask } = await import('@app/providers/tasks/scan-to-task');
    await this.injector.get(ScanToTask).scanBarcode();
  }

  /** Whether to show the button that opens the web clock. */
  canOpenClock(): boolean {
    return this.appData.moduleEnabled('clock') && this.appData.getBoolean('CLOCK_ENABLED_IN_APP');
  }

  /** Open the clock only here: its page needs what `ClockService.prepare` loads. Resolves when the clock has closed. */
  async openClock(punch?: PunchType): Promise<void> {
    const { ClockService } = await import('@app/providers/time/clock.service');
    // Once for a double tap: the portal takes punches only from the clock that was prepared last.
    const prepare = () =>
      (this.preparingClock ??= this.injector
        .get(ClockService)
        .prepare()
        .finally(() => (this.preparingClock = undefined)));
    const { ok } = await this.pages.loadFor('clock', prepare);
    // A double tap or a spoken command would put a second clock on top of the first.
    if (ok && this.pages.current() !== 'clock') await this.pages.open('clock', { punch });
  }

  /** Opens what a deep link names. A bid for another associate is ignored. */
  async openDeepLink({ $link, $route, $args }: DeepLinkInfo): Promise<void> {
    const [, , associateId, bidPostId] = $link.path.split('/');
    if ($link.host === 'bidpost') {
      const isOwn = Number(associateId) === Number(appState.userInfo?.credential.associateId);
      if (isOwn && bidPostId) await this.openBid(Number(bidPostId));
    } else if ($route === '/ims/task/:taskId' && $args?.['taskId']) {
      const { ProductionLinks } = await import('@app/providers/production/production-links');
      await this.injector.get(ProductionLinks).open($args['taskId'], true);
    }
  }

  /** Opens the page on which the user bids for an open shift. */
  async openBid(bidPostId: number): Promise<void> {
    const { SchedulingService } = await import('@app/providers/schedule/scheduling.service');
    await this.pages.loadAndOpen(
      'schedule-bid-request',
      () =>
        this.injector
          .get(SchedulingService)
          .enterShowBidPostDetail(requestCredential({ paramLong1: bidPostId })),
      (mbScheduleDetail) => ({ mbScheduleDetail }),
    );
  }
}
