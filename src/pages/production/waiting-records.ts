/*
 * Shows a banner with the draft's waiting count and has it counted again whenever an
 * `outboxArrived` event comes in. At a count of zero there is no banner.
 */
import { Component, inject, input } from '@angular/core';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { onEvent } from '@app/providers/navigation/events.service';
import { ProductionDraft } from '@app/providers/production/production-draft';
import { OfflineRecords } from '@app/providers/production/offline-records';

/** Tells how many records of the store the server does not have yet. */
@Component({
  selector: 'app-waiting-records',
  imports: [TranslatePipe],
  template: `
    @if (draft().waiting(); as count) {
      <p class="banner">{{ 'ImsTask.Offline.Waiting' | translate: { count } }}</p>
    }
  `,
})
export class WaitingRecords<R extends object> {
  private readonly offline = inject(OfflineRecords);

  readonly draft = input.required<ProductionDraft<R>>();

  constructor() {
    // The draft is read when the event arrives: a required input has no value yet during
    // construction.
    onEvent('outboxArrived', () => this.offline.countWaiting(this.draft()));
  }
}
