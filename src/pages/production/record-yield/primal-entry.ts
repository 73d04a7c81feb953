/*
 * Turns a scanned label, a typed GTIN or a listed test into the record of the open test. Both
 * lookups ask the server through `Portal`, drop an answer that no longer fits, and hand the
 * resulting record to `YieldTests`, which owns it and the step. Locking the fields and moving on
 * to the cuts need no request, only a passed check.
 */
import { inject, Injectable } from '@angular/core';
import { text } from '@app/common/text';
import type { BarcodeEvent } from '@app/domain/barcodes/barcode-event';
import { GTIN_LENGTH } from '@app/domain/production/case-labels/case-fields';
import { gs1Value, PRIMARY_SCAN } from '@app/domain/production/case-labels/label-data';
import type { LabelLookup } from '@app/domain/production/case-labels/operations';
import { ImsSurveyType } from '@app/domain/production/envelope';
import { checkPrimal, checkReadyForCuts } from '@app/domain/production/yield/checks';
import {
  emptyPrimal,
  lockedPrimal,
  scannedPrimal,
  withProduct,
} from '@app/domain/production/yield/primal';
import { type YieldRecord, YieldStep } from '@app/domain/production/yield/record';
import { Portal } from '@app/providers/portal/portal';
import { CaseLabelsService } from '@app/providers/production/case-labels.service';
import { MANUAL_INPUT } from '@app/providers/production/scan-session';
import { UiTool } from '@app/providers/ui/ui-tool';
import { YieldTests } from './yield-tests';

/** The ways to a test's primal: its case label, its typed GTIN, or the pending list. */
@Injectable()
export class PrimalEntry {
  private readonly labels = inject(CaseLabelsService);
  private readonly portal = inject(Portal);
  private readonly tests = inject(YieldTests);
  private readonly uiTool = inject(UiTool);

  async scan(code: BarcodeEvent): Promise<void> {
    if (!this.tests.hasSelection()) return;
    const lookup = { ...this.lookupOf(code), action: PRIMARY_SCAN };
    const { reply } = await this.portal.call(() => this.labels.getRecordItemInfo(lookup));
    // The store may have changed during the request. The lookup keeps the store it was made for,
    // so an answer for another one is dropped.
    if (!reply || lookup.orgId !== this.tests.draft.orgId()) return;
    if (!gs1Value(reply.info.extra?.gtin)) return this.uiTool.warn('record.yield.invalid.notFound');
    const record = scannedPrimal(reply.info, code);
    // `put` lists the test if its GTIN is known but leaves the step alone; `open` then moves to
    // the step named by the record's `sourcePage`.
    this.tests.put(record);
    this.tests.open(record);
  }

  /** Needs the choices of the first step: saving requires them, but the server does not store them with a test. */
  async open(record?: YieldRecord): Promise<void> {
    if (!this.tests.hasSelection()) return;
    if (record) await this.tests.reopen(record);
    else this.tests.open(emptyPrimal());
  }

  async lookUpGtin(): Promise<void> {
    const record = this.tests.record();
    // The call comes from a queue, so the step may have changed before its turn. After a
    // successful lookup has cleared the flag, leaving the field again asks nothing.
    if (this.tests.step() !== YieldStep.FIFTH || !record.ifModifyGtin) return;
    // Empty and too short get different messages, and neither reaches the server.
    if (record.upc.length < GTIN_LENGTH) {
      const problem = record.upc
        ? 'record.yield.invalid.gtinLength'
        : 'record.yield.invalid.noGtin';
      return void this.uiTool.showToast(text(problem), undefined, 'top');
    }
    const code = { text: record.upc, format: MANUAL_INPUT };
    const { reply } = await this.portal.call(() =>
      this.labels.getRecordItemInfoByGtin(this.lookupOf(code)),
    );
    // Any edit puts a new object in place, so this comparison keeps the answer from overwriting
    // what was typed meanwhile.
    if (!reply || record !== this.tests.record()) return;
    if (!gs1Value(reply.info.extra?.gtin)) return this.uiTool.warn('record.yield.invalid.gs1Gtin');
    this.tests.put(withProduct(record, reply.info, code));
  }

  lock(): void {
    const record = this.tests.record();
    // If the check finds a problem, `passes` shows it and the fields stay editable.
    if (this.tests.passes(checkPrimal(record))) this.tests.put(lockedPrimal(record));
  }

  showCuts(): void {
    if (this.tests.passes(checkReadyForCuts(this.tests.record())))
      this.tests.step.set(YieldStep.FOUR);
  }

  private lookupOf({ text: codeText, format: codeType }: BarcodeEvent): LabelLookup {
    // Without a store the lookup carries 0, which the comparison in `scan` then tells apart from
    // the undefined store.
    const orgId = this.tests.draft.orgId() ?? 0;
    return { codeText, codeType, orgId, surveyType: ImsSurveyType.yield };
  }
}
