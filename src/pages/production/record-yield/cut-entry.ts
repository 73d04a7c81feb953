/*
 * Takes a cut from a scan or from the form into the open yield test. A scan with a price is added
 * at once, while one without a price goes to the form to be completed. The test's step tells
 * whether the form is open: show sets it to SIXTH and add sets it to FOUR. Unsaved typing is kept
 * under the test's timestamp, and resume brings it back.
 */
import { inject, Injectable, signal } from '@angular/core';
import type { BarcodeEvent } from '@app/domain/barcodes/barcode-event';
import { checkReadyForCuts, checkTypedCut } from '@app/domain/production/yield/checks';
import {
  emptyCut,
  scannedCut,
  withCut,
  withCutWeight,
  withItem,
  withoutCut,
} from '@app/domain/production/yield/cuts';
import { CUT_SCAN, MANUALLY } from '@app/domain/production/yield/operations';
import { type YieldCut, YieldStep } from '@app/domain/production/yield/record';
import { Portal } from '@app/providers/portal/portal';
import { MANUAL_INPUT } from '@app/providers/production/scan-session';
import { YieldService } from '@app/providers/production/yield.service';
import { keepInput } from '@app/providers/storage/input-drafts';
import { Sheets } from '@app/providers/ui/sheets';
import { NoPriceSheet } from './no-price.sheet';
import { YieldTests } from './yield-tests';

/** Adds, corrects and deletes the cuts of the open test. Every change is saved. */
@Injectable()
export class CutEntry {
  private readonly client = inject(YieldService);
  private readonly portal = inject(Portal);
  private readonly sheets = inject(Sheets);
  private readonly tests = inject(YieldTests);

  readonly typed = signal(emptyCut());
  /**
   * The cut as show last put it on the form. While typed is this same object, the user has entered
   * nothing.
   */
  private shown = this.typed();
  private readonly kept = keepInput(
    () => `cut_${this.tests.record().timestamp}`,
    () => (this.isTyped() ? [this.typed()] : undefined),
  );

  async scan(code: BarcodeEvent): Promise<void> {
    if (!this.isReady()) return;
    const found = await this.find(code, CUT_SCAN);
    if (!found) return;
    if (found.noPrice === undefined) return this.add(scannedCut(found.info, code.text));
    // Closing the sheet without agreeing drops the scan.
    if (!(await this.sheets.open(NoPriceSheet, { message: found.noPrice }))) return;
    const cut = { ...emptyCut(this.tests.record().sourcePage), text: code.text };
    this.show(withItem(cut, found.info));
  }

  /** True if the user has typed something into the cut on the form. */
  isTyped(): boolean {
    return this.tests.step() === YieldStep.SIXTH && this.typed() !== this.shown;
  }

  /** Shows the cut that the user was typing when the app was ended. From then on the typed cuts are kept. */
  async resume(): Promise<void> {
    // At the first step nothing is restored, and the kept input is left alone.
    if (this.tests.step() === YieldStep.FIRST) return;
    const [cut] = (await this.kept.restore()) ?? [];
    if (!cut) return;
    // The empty cut becomes the shown one and the restored cut the typed one. They differ, so the
    // restored input still counts as typed and stays kept.
    this.show(emptyCut(this.tests.step()));
    this.typed.set(cut);
  }

  startTyping(): void {
    // If the form is open already, nothing happens, so that a cut being typed is not replaced by
    // an empty one.
    if (this.tests.step() !== YieldStep.SIXTH && this.isReady())
      this.show(emptyCut(this.tests.step()));
  }

  clear(): void {
    // The step is SIXTH by now, so the page that the cut came from is taken from the cut itself.
    this.show(emptyCut(this.typed().sourcePage));
  }

  async lookUpUpc(): Promise<void> {
    const cut = this.typed();
    if (this.tests.step() !== YieldStep.SIXTH || !cut.ifModifyUPC || !cut.upc) return;
    const found = await this.find({ text: cut.upc, format: MANUAL_INPUT }, MANUALLY);
    // The user may have changed the UPC during the request, and then this item no longer belongs
    // to it.
    if (!found || cut.upc !== this.typed().upc) return;
    const known = withItem(cut, found.info);
    // A weight that was typed before the UPC stays.
    this.typed.set({ ...known, weight: known.weight || this.typed().weight });
  }

  async saveTyped(): Promise<void> {
    const cut = this.typed();
    if (this.tests.step() !== YieldStep.SIXTH || !this.tests.passes(checkTypedCut(cut))) return;
    // The weight is locked once the cut is in the test.
    await this.add({ ...cut, ifModifyWeight: false });
  }

  setWeight(cut: YieldCut, weight: string): Promise<void> {
    return this.tests.save(withCutWeight(this.tests.record(), cut, weight));
  }

  delete(cut: YieldCut): Promise<void> {
    return this.tests.save(withoutCut(this.tests.record(), cut));
  }

  private add(cut: YieldCut): Promise<void> {
    // Leaving the form's step first means that the cut no longer counts as typed while it is being
    // saved.
    this.tests.step.set(YieldStep.FOUR);
    return this.tests.save(withCut(this.tests.record(), cut), { overlay: false });
  }

  private show(cut: YieldCut): void {
    this.shown = cut;
    this.typed.set(cut);
    this.tests.step.set(YieldStep.SIXTH);
  }

  private isReady(): boolean {
    return this.tests.passes(checkReadyForCuts(this.tests.record()));
  }

  private async find({ text: codeText, format: codeType }: BarcodeEvent, action: string) {
    // The result is undefined if the call fails, and the callers then stop.
    const orgId = this.tests.draft.orgId() ?? 0;
    return (
      await this.portal.call(() => this.client.findCut({ codeText, codeType, orgId, action }))
    ).reply;
  }
}
