/*
 * Adds the shown item to the pick list or takes it off, and opens its details. The item is never
 * changed here: after a successful request the new state is emitted, and the parent has to pass in
 * an updated item before the button changes its label.
 */
import { Component, inject, input, output, signal } from '@angular/core';
import { text } from '@app/common/text';
import { ItemDetailsSheet } from '@app/components/production/item-details.sheet';
import { Refusal } from '@app/domain/portal/reply-check';
import { ImsSurveyType } from '@app/domain/production/envelope';
import type { ImsUpcInfo } from '@app/domain/production/item';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Portal } from '@app/providers/portal/portal';
import { ImsTasksService } from '@app/providers/production/ims-tasks.service';
import { MANUAL_INPUT, ScanSession } from '@app/providers/production/scan-session';
import { Sheets } from '@app/providers/ui/sheets';

/** The pick list and the details, for items that the server knows in detail. */
@Component({
  selector: 'app-inventory-actions',
  imports: [TranslatePipe],
  host: { class: 'choices' },
  template: `
    <button type="button" class="btn" [disabled]="isSending()" (click)="togglePickList()">
      {{
        (item().inPickList ? 'ImsTask.Inventory.PickList.Remove' : 'ImsTask.Inventory.PickList.Add')
          | translate
      }}
    </button>
    <button
      type="button"
      class="btn"
      [attr.aria-label]="'ImsTask.Inventory.Detail.Button' | translate"
      (click)="openDetails()"
    >
      {{ 'ImsTask.Inventory.Detail.ButtonText' | translate }}
    </button>
  `,
})
export class InventoryActions {
  private readonly ims = inject(ImsTasksService);
  private readonly portal = inject(Portal);
  private readonly sheets = inject(Sheets);

  readonly item = input.required<ImsUpcInfo>();
  readonly orgId = input.required<number>();
  /** The request runs in the queue of the scans, so that its reply cannot change the next item. */
  readonly scans = input.required<ScanSession>();
  readonly inPickList = output<boolean>();

  protected readonly isSending = signal(false);

  protected async togglePickList(): Promise<void> {
    // Catches a second tap that arrives before the button is drawn as disabled. The flag is set
    // before queueing, so it also covers the time spent waiting behind scans.
    if (this.isSending()) return;
    this.isSending.set(true);
    await this.scans().enqueue(async () => {
      // The item is read when the queue reaches this step, not at the tap, so the request concerns
      // the item shown by then.
      const { ok, reply } = await this.portal.call(() => this.request(this.item()));
      if (ok) this.inPickList.emit(reply);
    });
    this.isSending.set(false);
  }

  protected async openDetails(): Promise<void> {
    await this.sheets.open(ItemDetailsSheet, { item: this.item() });
  }

  /** Resolves with whether the item is on the pick list now. */
  private async request({ itemId, format, inPickList }: ImsUpcInfo): Promise<boolean> {
    // The methods are taken off the service and called without it, so they have to work without
    // `this`, as arrow function properties do.
    const [send, failure] = inPickList
      ? [this.ims.removeFromPickList, 'ImsTask.Inventory.PickList.RemoveFailed']
      : [this.ims.addToPickList, 'ImsTask.Inventory.PickList.AddFailed'];
    const { msg, message, code } = await send({
      itemId,
      format: format || MANUAL_INPUT,
      orgId: this.orgId(),
      surveyType: ImsSurveyType.inventory,
    });
    // A missing code, 0 or '0' counts as success, while '5' does not. The result is the opposite
    // of the old state: an item that was not on the list gives true.
    if (msg === 'success' && !Number(code ?? 0)) return !inPickList;
    // Runs inside the callback of portal.call. The text is the first that is filled: `msg` unless
    // it is 'success', then `message`, then the general failure text. With msg 'success', code '5'
    // and no message, the general text is used.
    throw new Refusal((msg !== 'success' && msg) || message || text(failure));
  }
}
