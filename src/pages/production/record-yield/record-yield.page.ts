/*
 * Runs the whole cutting test: it receives scans and taps, and passes them by step to the helpers
 * for primals and cuts. All three helpers are provided here, so they share one `YieldTests` with
 * the child components, which holds the open record and the step. On the first step a code is a
 * primal; later it is a cut. While a cut is being typed, codes are set aside or ignored, and the
 * ones set aside are handled once that cut is saved or dropped.
 */
import { Component, computed, effect, inject, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { text } from '@app/common/text';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { recordActions } from '@app/components/controls/record-actions';
import { TotalsSheet } from '@app/components/production/totals.sheet';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { BarcodeEvent } from '@app/domain/barcodes/barcode-event';
import { checkComplete } from '@app/domain/production/yield/checks';
import { totalWeight } from '@app/domain/production/yield/cuts';
import { type YieldCut, type YieldRecord, YieldStep } from '@app/domain/production/yield/record';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { handleBack } from '@app/providers/navigation/back-question';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { asScanned, ScanSession } from '@app/providers/production/scan-session';
import { Sheets } from '@app/providers/ui/sheets';
import { UiTool } from '@app/providers/ui/ui-tool';
import { CutCard } from './cut-card';
import { CutEntry } from './cut-entry';
import { CutList } from './cut-list';
import { PrimalCard } from './primal-card';
import { PrimalEntry } from './primal-entry';
import { WeightSheet } from './weight.sheet';
import { YieldStart } from './yield-start';
import { YieldTests } from './yield-tests';

/**
 * The cutting test: how much retail product a primal yields. Whatever changes the step or talks to the server waits in
 * the queue of the scans, so that a cut lands in its own test and the saves arrive in order.
 */
@Component({
  selector: 'app-record-yield',
  imports: [
    CommonHeader,
    CutCard,
    CutList,
    IonContent,
    PageFooter,
    PageHeader,
    IonToolbar,
    PrimalCard,
    TranslatePipe,
    YieldStart,
  ],
  providers: [CutEntry, PrimalEntry, YieldTests],
  templateUrl: './record-yield.page.html',
  styles: `
    .choices {
      flex: auto;
    }
    .choices > .btn {
      font-size: 1.9rem;
    }
    .own-line {
      flex-basis: 24rem;
    }
  `,
})
export class RecordYieldPage {
  private readonly cuts = inject(CutEntry);
  private readonly sheets = inject(Sheets);
  private readonly uiTool = inject(UiTool);
  private readonly content = viewChild(IonContent);
  /** Codes that were already waiting when a cut without a price asked for its weight. They follow that cut. */
  private readonly deferred: BarcodeEvent[] = [];
  /**
   * Set after each scanned cut and counted down per code while a cut is being typed. With
   * `pending()` at 4 it becomes 3: the next three codes are deferred, and a fourth is ignored.
   */
  private codesToDefer = 0;

  protected readonly tests = inject(YieldTests);
  protected readonly primal = inject(PrimalEntry);
  protected readonly scans = new ScanSession((code) => this.route(code), asScanned);
  protected readonly total = computed(() => totalWeight(this.tests.record()).toFixed(2));

  constructor() {
    handleBack(() => this.goBack());
    holdsUnsaved(
      () => this.tests.unsent().length > 0 || this.cuts.isTyped(),
      'record.yield.leaveUnsent',
    );
    // Reads the step and the content, so it runs on a change of step and again when the content
    // appears.
    effect(() => this.tests.step() && void this.content()?.scrollToTop());
    // Enqueued during construction, so a code scanned early waits behind the loading of the
    // stores.
    this.enqueue(() => this.tests.loadStores());
  }

  protected loadStore(): void {
    this.enqueue(() => this.tests.loadStore());
  }

  protected retry(): void {
    this.enqueue(() => this.tests.retry());
  }

  protected openPrimal(record?: YieldRecord): void {
    // Both calls form one entry of the queue, so no scan gets between opening the test and
    // `resume`.
    this.enqueue(async () => {
      await this.primal.open(record);
      await this.cuts.resume();
    });
  }

  protected lookUpGtin(): void {
    this.enqueue(() => this.primal.lookUpGtin());
  }

  protected typeCut(): void {
    this.enqueue(() => this.cuts.startTyping());
  }

  protected lookUpUpc(): void {
    this.enqueue(() => this.cuts.lookUpUpc());
  }

  protected saveCut(): void {
    this.enqueue(async () => {
      await this.cuts.saveTyped();
      // Runs in the same entry as the save, so the deferred codes come before anything enqueued
      // later.
      await this.processDeferred();
    });
  }

  protected deleteTest(record?: YieldRecord): void {
    this.enqueue(() => this.tests.delete(record ?? this.tests.record()));
  }

  /**
   * Deleting goes through the queue directly. Editing first opens a sheet, and only the resulting
   * change is enqueued.
   */
  protected offerActions(cut: YieldCut): void {
    const remove = () => this.enqueue(() => this.cuts.delete(cut));
    void this.uiTool.menu(
      cut.name,
      recordActions(() => this.editWeight(cut), remove),
    );
  }

  protected async finish(): Promise<void> {
    // Only the catching up is queued. The check and the sheet run outside, so scans go on while
    // the user reads the totals.
    const record = await this.scans.enqueue(() => this.tests.catchUp());
    if (!record || !this.tests.passes(checkComplete(record))) return;
    const figures: [string, string][] = [
      ['record.yield.cutsScanned', String(record.taskCutDatas?.length)],
      ['record.yield.totalWeight', text('record.yield.pounds', { weight: this.total() })],
    ];
    if (!(await this.sheets.open(TotalsSheet, { figures }))) return;
    this.enqueue(async () => {
      // `submit` requires a fresh `catchUp`. If that yields nothing, neither branch runs and the
      // test stays open.
      const present = await this.tests.catchUp();
      // The confirmed totals lack a cut that somebody has scanned while the sheet was open.
      if (present === record) await this.tests.submit(record);
      else if (present) void this.finish();
    });
  }

  protected goBack(): void {
    this.enqueue(async () => {
      const step = this.tests.step();
      if (step === YieldStep.FIRST) return this.tests.draft.leave('goBack');
      // If the user declines, the step and the typed cut stay as they are. The question is awaited
      // inside the queue, so scans wait for the answer.
      if (this.cuts.isTyped() && !(await this.mayDropCut())) return;
      // Two steps go back to where their record or cut came from; any other, such as `FIFTH`, has
      // no entry and falls back to `FIRST`.
      const previous: Partial<Record<YieldStep, YieldStep>> = {
        FOUR: this.tests.record().sourcePage,
        SIXTH: this.cuts.typed().sourcePage,
      };
      this.tests.step.set(previous[step] ?? YieldStep.FIRST);
      // Must follow the change of step, because nothing is processed while the step is still
      // `SIXTH`.
      await this.processDeferred();
    });
  }

  private mayDropCut(): Promise<boolean> {
    return this.uiTool.confirm('common.leaveUnsent', { danger: true });
  }

  private async editWeight(cut: YieldCut): Promise<void> {
    const weight = await this.sheets.open(WeightSheet, { item: cut });
    // A cancelled sheet gives no weight, and the cut stays unchanged.
    if (weight) this.enqueue(() => this.cuts.setWeight(cut, weight));
  }

  private async route(code: BarcodeEvent): Promise<void> {
    if (this.tests.step() === YieldStep.FIRST) {
      await this.primal.scan(code);
      return this.cuts.resume();
    }
    if (!this.isTypingCut()) {
      await this.cuts.scan(code);
      this.codesToDefer = this.scans.pending() - 1;
    } else if (this.codesToDefer-- > 0) this.deferred.push(code);
  }

  /**
   * Stops as soon as a code asks for a typed weight again. If the second of three codes does so,
   * the third stays in `deferred` until that cut is done.
   */
  private async processDeferred(): Promise<void> {
    while (!this.isTypingCut()) {
      const code = this.deferred.shift();
      if (!code) return;
      await this.route(code);
    }
  }

  private isTypingCut(): boolean {
    return this.tests.step() === YieldStep.SIXTH;
  }

  /**
   * For callers that need no result; `finish` uses the session directly because it awaits the
   * record.
   */
  private enqueue(step: () => unknown): void {
    void this.scans.enqueue(step);
  }
}
