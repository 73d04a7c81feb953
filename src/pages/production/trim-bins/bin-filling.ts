import { computed, inject, signal } from '@angular/core';
import type { BarcodeEvent } from '@app/domain/barcodes/barcode-event';
import { envelope, ImsSurveyType } from '@app/domain/production/envelope';
import type { TrimBin } from '@app/domain/production/grind/envelopes';
import type { MadeRecords } from '@app/domain/production/merged-records';
import { withRecord } from '@app/domain/production/record-list';
import type { ImsStore } from '@app/domain/production/store-list';
import {
  binProblem,
  caseProblem,
  type TrimBinItem,
} from '@app/domain/production/trim-bins/bin-item';
import { Pages } from '@app/providers/navigation/pages';
import { Portal } from '@app/providers/portal/portal';
import { beginDraft, ProductionDraft } from '@app/providers/production/production-draft';
import { ProductionTaskStack } from '@app/providers/production/production-task-stack';
import { ScanSession } from '@app/providers/production/scan-session';
import { TrimBinsService } from '@app/providers/production/trim-bins.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { BinActions } from './bin-actions';
import { OpenBinCase } from './open-bin-case';

const FILLING_PAGES = [
  'manage-add-bin',
  'manage-bin-detail',
  'manage-bin-item',
  'manage-bin-summary',
];

/**
 * The filling of one bin, shared by its page, the case page and the summary, which are stacked in that order. The scans
 * of all three wait in the queue of the first, so that none is lost while the pages change.
 */
export class BinFilling {
  private readonly actions = inject(BinActions);
  private readonly bins = inject(TrimBinsService);
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);
  /** The label that opened the case page: a scanner may report it once more there. */
  private openingCode?: BarcodeEvent;

  /** Undefined until the server has created a new bin. */
  readonly bin = signal<TrimBin | undefined>(undefined);
  readonly scans = new ScanSession((code) => this.read(code));
  readonly open: OpenBinCase;
  private readonly cases = computed(() => {
    const filed = this.draft.records();
    const begun = this.open.begun();
    return begun ? withRecord(filed, begun, 'timestamp') : filed;
  });
  readonly count = computed(() => this.cases().length);
  private readonly restore: () => Promise<MadeRecords<TrimBinItem> | undefined>;

  constructor(readonly draft: ProductionDraft<TrimBinItem>) {
    this.open = new OpenBinCase(draft);
    this.restore = draft.keepInput(
      () => `bin_${this.bin()?.id}`,
      () => draft.unsent(this.cases()),
    );
  }

  /** Begins with a new bin, or continues with one of the store's list. */
  async begin(bin: TrimBin): Promise<void> {
    this.bin.set(bin);
    await this.scans.enqueue(async () => this.draft.resume(await this.restore()));
  }

  /** Takes a scan of the case page or the summary, which lie on top of the bin's page. */
  take(code: BarcodeEvent): void {
    void this.scans.enqueue(() => this.read(code));
  }

  addManually(): Promise<unknown> {
    return this.scans.enqueue(() => {
      this.open.beginManual();
      return this.showCase();
    });
  }

  async edit(item: TrimBinItem): Promise<void> {
    await this.scans.enqueue(async () => {
      this.open.edit(item);
      await this.showCase();
      this.askForSecondLabel();
    });
  }

  async review(): Promise<void> {
    await this.scans.enqueue(() => {
      const item = this.open.item();
      const problem = item && caseProblem(item);
      if (problem) return this.uiTool.warn(problem);
      this.open.file();
      if (this.pages.current() === 'manage-bin-item') void this.pages.open('manage-bin-summary');
    });
  }

  async showCase(): Promise<void> {
    if (this.pages.current() !== 'manage-bin-item') this.openingCode = this.waitingCode();
    if (!(await this.pages.backTo('manage-bin-item'))) void this.pages.open('manage-bin-item');
  }

  /** Tells the user why the bin cannot be submitted. */
  canSubmit(): boolean {
    const problem = binProblem(this.draft.records());
    if (problem) this.uiTool.warn(problem);
    return !problem;
  }

  async submit(): Promise<void> {
    await this.scans.enqueue(async () => {
      const bin = this.bin();
      // A scan in the queue may have opened another case meanwhile.
      if (!bin || this.open.item() || !this.canSubmit()) return;
      const recordOf = (itemList: readonly TrimBinItem[]) =>
        envelope(ImsSurveyType.trimBins, String(this.draft.orgId()), {
          recordList: [{ timestamp: Date.now(), extra: { itemList } }],
          extra: { binId: bin.id },
        });
      const submit = () => this.draft.submit(recordOf, this.bins.submitTrimBinsData);
      if (!(await this.portal.call(submit)).ok) return;
      this.draft.load([]);
      this.uiTool.toast('ImsTask.Submitted');
      await this.draft.goHome();
    });
  }

  askAndExit(): Promise<void> {
    return this.actions.askAndExit(this.count());
  }

  private async read(code: BarcodeEvent): Promise<void> {
    const opening = this.openingCode;
    this.openingCode = undefined;
    if (!this.bin() || (code.text === opening?.text && code.format === opening.format)) return;
    // A scan that had to wait was made before the alert that is shown now, and must not close it unread.
    if (!this.scans.hasBacklog) await this.uiTool.dismissOpenOverlays('physical-scan');
    if (!(await this.open.read(code)) || !this.isOpen()) return;
    await this.showCase();
    this.askForSecondLabel();
  }

  /** The user may have gone back to the store's bins during a lookup. */
  private isOpen(): boolean {
    return FILLING_PAGES.includes(this.pages.current());
  }

  private waitingCode(): BarcodeEvent | undefined {
    return this.open.needsSecondLabel() ? this.open.item() : undefined;
  }

  /** Does not ask if the next scan is already waiting: it may be the second label. */
  private askForSecondLabel(): void {
    if (this.open.needsSecondLabel() && this.scans.pending() === 1)
      this.uiTool.warn('ImsTask.Case.SecondLabel');
  }
}

const fillings = new ProductionTaskStack<BinFilling>();

/** Call this in a field initializer of the bin's own page. The filling ends with that page. */
export function beginFilling(store: ImsStore): BinFilling {
  const draft = beginDraft<TrimBinItem>({ isDeepLink: false, storeList: [store] });
  const filling = new BinFilling(draft);
  fillings.begin(filling);
  return filling;
}

/** Call this in a field initializer of the pages on top of the bin's page. */
export function currentFilling(): BinFilling {
  return fillings.current();
}
