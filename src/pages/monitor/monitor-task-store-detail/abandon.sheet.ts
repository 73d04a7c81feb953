/*
 * Lists the stores where a task can be abandoned and sends the request for one of them or for all.
 * Both buttons go through the same method, which differs only in the service call and the
 * instances it is given. A flag lets one request run at a time, and the outcome decides whether
 * the sheet closes or stays open for another try.
 */
import { Component, computed, inject, input } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { Unanswered } from '@app/common/error-text';
import type { MonitorOneTaskData, MonitorOneTaskNode } from '@app/domain/monitor/monitored-task';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { MonitorTaskService } from '@app/providers/monitor/monitor-task.service';
import { Portal } from '@app/providers/portal/portal';
import { Sheet } from '@app/providers/ui/sheets';
import { InstanceRow } from './instance-row';

/** Abandons the task in one store or in all. Confirms whether the portal has agreed. */
@Component({
  selector: 'app-abandon-sheet',
  imports: [InstanceRow, TranslatePipe],
  template: `
    <section>
      <h2>{{ 'supervisor.abandonCode.Abandon' | translate }}</h2>
      @for (instance of instances(); track $index) {
        <div [appInstanceRow]="instance">
          <button
            class="btn"
            [attr.aria-label]="
              ('supervisor.abandonCode.Abandon' | translate) + ', ' + instance.orgName
            "
            (click)="send(monitor.abandonSow2MonitorTaskForOneTask, [instance])"
          >
            {{ 'supervisor.abandonCode.Abandon' | translate }}
          </button>
        </div>
      } @empty {
        <p>{{ 'monitorTask.nothingOpen' | translate }}</p>
      }
      <div class="choices">
        <button class="btn" (click)="cancel()">{{ 'common.cancel' | translate }}</button>
        <button
          class="btn danger"
          [disabled]="!instances().length"
          (click)="send(monitor.abandonAllSow2MonitorTaskForOneTask, instances())"
        >
          {{ 'supervisor.abandonCode.AbandonAll' | translate }}
        </button>
      </div>
    </section>
  `,
})
export class AbandonSheet extends Sheet<boolean> {
  /**
   * The template passes this service's methods as plain values and they are called without their
   * object, so they must not count on the call to supply "this".
   */
  protected readonly monitor = inject(MonitorTaskService);
  private readonly portal = inject(Portal);

  readonly task = input.required<MonitorOneTaskData>();

  /**
   * A missing list becomes an empty one, which shows the message and disables the button for all.
   */
  protected readonly instances = computed(() => this.task().abandonableListOfSelectedTask ?? []);
  /**
   * Stays set after success or refusal; only another kind of failure clears it.
   */
  private isSent = false;

  /**
   * A refusal closes the sheet, since its rows are out of date. After a network failure the user can try again; if the
   * portal may have acted, the page is out of date however the sheet is closed.
   */
  protected async send(
    abandon: (request: MonitorOneTaskData) => Promise<unknown>,
    instances: MonitorOneTaskNode[],
  ): Promise<void> {
    if (this.isSent) return;
    // Set before the first await, so a second click cannot slip in while the request is under way.
    this.isSent = true;
    // The request is the whole task record with a fresh credential and the chosen node ids: one id
    // from a row's button, every listed id from the button for all.
    const { ok, error } = await this.portal.call(() =>
      abandon({
        ...this.task(),
        credential: requestCredential(),
        selectedNodeIdListForAbandon: instances.map(({ sopnodeId }) => sopnodeId),
      }),
    );
    if (ok) this.confirm(true);
    else if (typeof error === 'string') this.confirm(false);
    else {
      // Unlocks the buttons for another try. Of these failures, only Unanswered changes the result
      // that the sheet keeps.
      this.isSent = false;
      if (error instanceof Unanswered) this.keep(false);
    }
  }
}
