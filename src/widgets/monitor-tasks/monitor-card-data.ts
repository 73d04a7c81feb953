/*
 * Requests the monitor summary and the task details for one card and keeps the replies in signals
 * that the card merges with the home's data. The progress signals decide whether a request goes
 * out: a failed summary may be asked for again, details just once until startOver. That method has
 * to run at each new load of the home, since it drops pending requests and clears results and
 * progress together.
 */
import { computed, DestroyRef, inject, Injectable, signal } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import type { DashboardData, Sow2Data } from '@app/domain/home/dashboard';
import { buildMonitorSummaryRequest } from '@app/domain/home/dashboard-requests';
import type { MonitorTaskEntry } from '@app/domain/monitor/monitor-entry';
import { DashboardService } from '@app/providers/home/dashboard.service';
import { LoadErrors } from '@app/providers/home/load-errors';
import { Load, Portal } from '@app/providers/portal/portal';
import { UiTool } from '@app/providers/ui/ui-tool';

type Progress = 'unasked' | 'loading' | 'loaded' | 'failed';

/** What the card asks for itself where the home's data lacks it: each once for one load of the home. */
@Injectable()
export class MonitorCardData {
  private readonly dashboard = inject(DashboardService);
  private readonly errors = inject(LoadErrors);
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);
  private readonly summaries = new Load();
  private readonly taskLists = new Load();
  private hasToldFailure = false;

  readonly summary = signal<Sow2Data>({});
  readonly details = signal<MonitorTaskEntry | undefined>(undefined);
  readonly summaryProgress = signal<Progress>('unasked');
  private readonly detailsProgress = signal<Progress>('unasked');
  /**
   * Just the loading of details is made known; when they fail, the card goes on with the rows it
   * has.
   */
  readonly isLoadingDetails = computed(() => this.detailsProgress() === 'loading');

  constructor() {
    // A reply that comes after the card is gone then counts as dropped, and no request for rows
    // follows it.
    inject(DestroyRef).onDestroy(() => this.startOver());
  }

  startOver(): void {
    this.summaries.cancel();
    this.taskLists.cancel();
    this.hasToldFailure = false;
    this.summary.set({});
    this.details.set(undefined);
    this.summaryProgress.set('unasked');
    this.detailsProgress.set('unasked');
  }

  /**
   * Resolves with false while an earlier request is still out, and when the reply was dropped. A failed request may be
   * repeated; its refusal is shown once, and only if the card has nothing else to show.
   */
  async loadSummary(data: DashboardData, shown: MonitorTaskEntry | undefined): Promise<boolean> {
    if (this.summaryProgress() === 'loading') return false;
    // True tells the caller to go on to the rows. A failed summary passes both checks and is
    // requested again.
    if (this.summaryProgress() === 'loaded') return true;
    // Set before the await, so a second call made meanwhile ends at the first check.
    this.summaryProgress.set('loading');
    const call = this.portal.call(
      () => this.dashboard.findSow2Data(buildMonitorSummaryRequest(data, requestCredential())),
      { overlay: false, silent: true, load: this.summaries },
    );
    // Taken before the await, so it stands for this request; taken afterwards it could not tell
    // that a newer one had replaced it.
    const isNewest = this.summaries.current();
    const { ok, reply, error } = await call;
    // A dropped reply must not touch the progress, which may already belong to the next load.
    if (!isNewest()) return false;
    if (ok) this.summary.set(reply);
    this.summaryProgress.set(ok ? 'loaded' : 'failed');
    this.errors.askToLogIn(error);
    // The flag is set only when the message is really shown, so a failure that passed quietly
    // beside an entry does not use up the one message.
    if (typeof error === 'string' && !shown && !this.hasToldFailure) {
      this.hasToldFailure = true;
      this.uiTool.showError(error);
    }
    // Also true after a failure: the home's own entry may still need its rows.
    return true;
  }

  async loadDetails(entry: MonitorTaskEntry, curContainerId: number): Promise<void> {
    if (this.detailsProgress() !== 'unasked') return;
    this.detailsProgress.set('loading');
    // The named fields come after the spread, so they win over fields of the same name in the
    // entry.
    const request = { ...entry, curContainerId, credential: requestCredential(), isRefresh: false };
    const call = this.portal.call(
      () => this.dashboard.findSow2MonitorTaskMainDataMyTasks(request),
      { overlay: false, silent: true, load: this.taskLists },
    );
    const isNewest = this.taskLists.current();
    const { ok, reply } = await call;
    if (ok) this.details.set(reply);
    if (isNewest()) this.detailsProgress.set(ok ? 'loaded' : 'failed');
  }
}
