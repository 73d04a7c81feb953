/*
 * Draws a store field and a department field over one report record, which the parent shares
 * through the two-way `report` model. A record with `isStore` set shows its store as read-only
 * text. Otherwise a newly confirmed store is sent to the portal, and the departments in the reply
 * are merged into the record together with that store. A confirmed department choice is merged
 * directly, without a request.
 */
import { Component, computed, inject, input, linkedSignal, model } from '@angular/core';
import { isSameValue } from '@app/common/records';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { TextField } from '@app/components/controls/form-field/text-field';
import type { ReportPerformReply } from '@app/domain/reports/report';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Portal } from '@app/providers/portal/portal';
import { ReportsTaskService } from '@app/providers/reports/reports-task.service';

/** The store and the departments that a report on time and attendance is run for. */
@Component({
  selector: 'app-store-fields',
  imports: [ChoiceField, TextField, TranslatePipe],
  host: { style: 'display: grid; gap: 12px' },
  template: `
    @let shown = report();
    @if (shown.isStore) {
      <app-text-field
        readonly
        [label]="'supervisor.ta.Store' | translate"
        [value]="shown.tempstoreOrgName"
      />
    } @else {
      <app-choice-field
        [label]="'supervisor.ta.Store' | translate"
        [options]="shown.tempstoreItems ?? []"
        [(value)]="store"
        (confirmed)="chooseStore($event)"
      />
    }
    <app-choice-field
      [several]="takesSeveral()"
      [label]="'supervisor.ta.Department' | translate"
      [options]="shown.tempdeptItems ?? []"
      [value]="shown.tempdeptOrgIds"
      (confirmed)="change({ tempdeptOrgIds: $event })"
    />
  `,
})
export class StoreFields {
  readonly report = model.required<ReportPerformReply>();
  /** Returns the record with the values of the other fields. */
  readonly filled = input.required<() => ReportPerformReply>();

  private readonly portal = inject(Portal);
  private readonly reports = inject(ReportsTaskService);

  /** The chosen store. It shows at once, and goes back to the record's store if the departments cannot be loaded. */
  protected readonly store = linkedSignal(() => this.report().tempstoreOrgId);
  /**
   * A missing department value counts as a choice of several, because `?? []` turns null and
   * undefined into an array. Only a value that is present and not an array gives a single choice.
   */
  protected readonly takesSeveral = computed(() =>
    Array.isArray(this.report().tempdeptOrgIds ?? []),
  );

  protected change(changes: Partial<ReportPerformReply>): void {
    // Builds a new object, because a signal does not notify its readers when it gets the same
    // reference back.
    this.report.update((report) => ({ ...report, ...changes }));
  }

  protected async chooseStore(tempstoreOrgId: ReportPerformReply['tempstoreOrgId']): Promise<void> {
    // Confirming the store that the record already has ends here, so the chosen departments stay
    // and no request goes out.
    if (isSameValue(tempstoreOrgId, this.report().tempstoreOrgId)) return;
    // `filled` is called when the request runs, so the current values of the other fields go
    // along. The new store is spread last to win over the one in that record.
    const request = () =>
      this.reports.findDeptsForStoreTemp({ ...this.filled()(), tempstoreOrgId });
    const { ok, reply } = await this.portal.call(request);
    // The record still holds the former store, so the linked signal has no change to follow and
    // must be set back by hand.
    if (!ok) return this.store.set(this.report().tempstoreOrgId);
    const { tempdeptOrgIds, tempdeptItems } = reply;
    // One update for all three, so the record never pairs the new store with the departments of
    // the old one.
    this.change({ tempstoreOrgId, tempdeptOrgIds, tempdeptItems });
  }
}
