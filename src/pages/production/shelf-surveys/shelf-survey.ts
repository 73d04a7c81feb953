import { inject } from '@angular/core';
import { appState } from '@app/common/app-state';
import { isAlike } from '@app/common/records';
import type { BarcodeEvent } from '@app/domain/barcodes/barcode-event';
import { ImsSurveyType, nextTimestamp } from '@app/domain/production/envelope';
import { withoutRecord } from '@app/domain/production/record-list';
import {
  pausedItems,
  pauseEnvelope,
  surveyEnvelope,
} from '@app/domain/production/shelf-surveys/envelopes';
import {
  type ShelfLocationItem,
  surveyedItem,
  surveyTime,
} from '@app/domain/production/shelf-surveys/shelf-item';
import { Pages } from '@app/providers/navigation/pages';
import { Portal } from '@app/providers/portal/portal';
import { ProductionDraft } from '@app/providers/production/production-draft';
import { ImsTasksService } from '@app/providers/production/ims-tasks.service';
import { ShelfSurveysService } from '@app/providers/production/shelf-surveys.service';
import { UiTool } from '@app/providers/ui/ui-tool';

/** The pending list of a survey and its requests, for the survey page and the summary. Create it in a field initializer. */
export class ShelfSurvey {
  private readonly ims = inject(ImsTasksService);
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly service = inject(ShelfSurveysService);
  private readonly uiTool = inject(UiTool);
  private readonly submit = this.service.submitShelfData;
  private readonly envelopeOf = (items: readonly ShelfLocationItem[]) =>
    surveyEnvelope(this.orgId(), items);

  constructor(readonly draft: ProductionDraft<ShelfLocationItem>) {}

  async lookUp({ text: upc, format }: BarcodeEvent): Promise<ShelfLocationItem | undefined> {
    const store = this.draft.store();
    if (!store) return undefined;
    const { orgId, orgName: deptName } = store;
    const { reply } = await this.portal.call(() =>
      this.ims.getUpcData({ surveyType: ImsSurveyType.shelfLocation, upc, orgId, format }),
    );
    if (!reply || orgId !== this.draft.orgId()) return undefined;
    const timestamp = nextTimestamp(this.draft.records());
    return surveyedItem(reply.info, {
      upc,
      timestamp,
      deptName,
      userName: appState.userInfo?.associateName,
    });
  }

  /** An item that was edited moves to the end. */
  add(item: ShelfLocationItem): void {
    this.draft.update((items) => [...withoutRecord(items, item, 'timestamp'), item]);
  }

  remove(item: ShelfLocationItem): void {
    this.draft.update((items) => withoutRecord(items, item, 'timestamp'));
  }

  /**
   * Moves the item from the pending list to the server, from which it can be resumed. False if it stays here. An item
   * whose finalization got no answer may be finalized again instead.
   */
  async pause(item: ShelfLocationItem): Promise<boolean> {
    const settles = this.draft.isUnanswered(item) && (await this.draft.askToSettle());
    if (settles === undefined) return false;
    if (!settles) return this.store(item);
    this.add(item);
    return (await this.portal.call(() => this.draft.settle(this.envelopeOf, this.submit))).ok;
  }

  /**
   * Pauses the pending items at a time-out, when nobody can be asked, so that anybody can resume them. Those whose
   * finalization got no answer stay on the device: somebody else would finalize them a second time.
   */
  async pauseAll(): Promise<void> {
    for (const item of this.draft.records())
      if (!this.draft.isUnanswered(item)) await this.store(item);
  }

  private async store(item: ShelfLocationItem): Promise<boolean> {
    const record = pauseEnvelope(this.orgId(), { ...item, pauseTime: surveyTime(new Date()) });
    const { ok } = await this.portal.call(() => this.service.submitShelfEphemeralData(record));
    if (ok) this.remove(item);
    return ok;
  }

  /** Removes the pending items of which the server has the same version. */
  removePaused(paused: readonly ShelfLocationItem[]): void {
    for (const item of paused) if (isAlike(this.pendingOf(item), item)) this.remove(item);
  }

  /** Shows the store's paused items. Resolves with all of them, and with the pending version of the chosen one. */
  async choosePaused(): Promise<
    { chosen: ShelfLocationItem; paused: ShelfLocationItem[] } | undefined
  > {
    if (!this.draft.store()) return undefined;
    const { reply } = await this.pages.loadFor('survey-shelf-location-save', () =>
      this.service.getShelfEphemeralData({ orgId: this.orgId() }),
    );
    if (!reply?.datas) return undefined;
    const paused = pausedItems(reply.datas);
    const chosen = await this.pages.open('survey-shelf-location-save', { recordList: paused });
    return chosen && { chosen: this.pendingOf(chosen) ?? chosen, paused };
  }

  async finalize(): Promise<void> {
    if (!(await this.portal.call(() => this.draft.submit(this.envelopeOf, this.submit))).ok) return;
    this.uiTool.toast('ImsTask.Submitted');
    this.draft.load([]);
    await this.draft.goHome();
  }

  private pendingOf({ timestamp }: ShelfLocationItem): ShelfLocationItem | undefined {
    return this.draft.records().find((item) => item.timestamp === timestamp);
  }

  private orgId(): number {
    return Number(this.draft.orgId());
  }
}
