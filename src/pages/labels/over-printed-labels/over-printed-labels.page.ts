/*
 * Shows one item at a time and moves it into the draft's list when the next code is taken or the
 * summary is opened. The shown item lives in a signal apart from the list, so the count and the
 * input kept on the device have to combine the two. Scans, the restoring of kept input and the
 * opening of the summary all pass through the same scan session. The summary answers with an item
 * to show next, and its flag decides whether Back leaves the task or returns to the summary.
 */
import { Component, computed, ElementRef, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { LabelItem } from '@app/components/labels/label-item';
import { CodeField } from '@app/components/production/code-field';
import { QuantityInput } from '@app/components/production/quantity-input';
import { RecordCount } from '@app/components/production/record-count';
import { TaskParameters } from '@app/components/production/task-parameters';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { BarcodeEvent } from '@app/domain/barcodes/barcode-event';
import {
  labelQuantity,
  OVER_PRINTED_RULES,
  type OverPrintedLabelItem,
} from '@app/domain/labels/over-printed';
import { INVALID_QUANTITY } from '@app/domain/production/kinds/item-kind';
import { countWith, withoutRecord, withRecord } from '@app/domain/production/record-list';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { handleBack } from '@app/providers/navigation/back-question';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { holdsUnsaved, Unsaved } from '@app/providers/navigation/unsaved';
import { beginDraft } from '@app/providers/production/production-draft';
import { asScanned, ScanSession } from '@app/providers/production/scan-session';
import { ProductionTaskExit } from '@app/providers/production/production-task-exit';
import { UiTool } from '@app/providers/ui/ui-tool';
import { OverPrintedLookup } from '../over-printed-lookup';

/** Counts the scale labels that were printed in excess, item by item: each code keeps the item shown before it. */
@Component({
  selector: 'app-over-printed-labels',
  imports: [
    CodeField,
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    IonToolbar,
    LabelItem,
    QuantityInput,
    RecordCount,
    TaskParameters,
    TranslatePipe,
  ],
  templateUrl: './over-printed-labels.page.html',
})
export class OverPrintedLabelsPage {
  private readonly element = inject<ElementRef<Element>>(ElementRef).nativeElement;
  private readonly lookup = inject(OverPrintedLookup);
  private readonly pages = inject(Pages);
  private readonly uiTool = inject(UiTool);
  private readonly unsaved = inject(Unsaved);

  protected readonly taskExit = inject(ProductionTaskExit);
  protected readonly draft = beginDraft<OverPrintedLabelItem>(
    currentPage('over-printed-labels').parameters,
    OVER_PRINTED_RULES,
  );
  protected readonly scans = new ScanSession((code) => this.take(code), asScanned);
  protected readonly showsParameters = signal(true);
  protected readonly code = signal('');
  /** A copy: the list changes only when the item is kept or deleted. */
  protected readonly item = signal<OverPrintedLabelItem | undefined>(undefined);
  /** True while the item is an entry that the summary has opened for editing. */
  protected readonly isEditing = signal(false);
  protected readonly count = computed(() => countWith(this.draft.records(), this.item(), 'itemId'));
  /**
   * The key contains the org, so each org has its own kept input: org 12 uses labels_12. The shown
   * item is merged into what is kept, because it is not in the list yet and would otherwise be
   * missing after a restore.
   */
  private readonly restore = this.draft.keepInput(
    () => `labels_${this.draft.orgId()}`,
    () => this.draft.unsent(withShown(this.draft.records(), this.item())),
  );

  constructor() {
    handleBack(() => this.goBack());
    holdsUnsaved(() => this.count() > 0);
    this.loadStore();
  }

  /** Restores only what was kept on the device: the server has no labels before they are submitted. */
  protected loadStore(): void {
    this.show(undefined);
    // Queued in the scan session so that restoring takes its turn with the scans instead of
    // running beside them.
    void this.scans.enqueue(async () => this.draft.resume(await this.restore()));
  }

  /** Leaving drops the list, so Back from an entry that is being edited returns to the summary. */
  protected async goBack(): Promise<void> {
    // An entry opened for editing is still in the list with its old quantity, so only a changed
    // quantity needs the question before it is dropped.
    if (!this.isEditing()) await this.draft.leave('goBack');
    else if (!this.isEdited() || (await this.unsaved.confirmDiscard(this.element)))
      this.cancelEditing();
  }

  protected setQuantity(qty: string): void {
    // Makes a new object, so neither the list's record nor an item read earlier changes. With no
    // item shown, the signal stays undefined.
    this.item.update((item) => item && { ...item, qty });
  }

  protected delete(item: OverPrintedLabelItem): void {
    this.draft.update((records) => withoutRecord(records, item, 'itemId'));
    this.show(undefined);
  }

  protected review(): void {
    // When keep returns false, the summary is not opened and the item stays on screen for
    // correction.
    this.scans.openPageOnce(() => this.keep() && this.openSummary());
  }

  protected cancelEditing(): void {
    this.scans.openPageOnce(() => {
      // Clears the copy without keeping it. If the list holds 3 and the user typed 5, the list
      // still holds 3 when the summary opens.
      this.show(undefined);
      return this.openSummary();
    });
  }

  protected show(item: OverPrintedLabelItem | undefined): void {
    this.item.set(item);
    this.code.set(item?.upc ?? '');
  }

  private async take(code: BarcodeEvent): Promise<void> {
    // The previous item goes into the list before the new code is looked up, so the lookup already
    // sees it there. If its quantity is invalid, the new code is dropped and the item stays.
    if (!this.keep()) return;
    this.code.set(code.text);
    const item = await this.lookup.find(code, this.draft);
    // Without a result the scanned code stays in the field with no item below it; the previous
    // item is already in the list.
    if (!item) return;
    this.show(item);
    this.showsParameters.set(false);
  }

  private isEdited(): boolean {
    const item = this.item();
    const listed = this.draft.records().find(({ itemId }) => itemId === item?.itemId);
    // Compared as text, since the field delivers a string while the list may hold a number: "3"
    // equals 3, but "03" counts as edited. With no item shown the answer is false.
    return !!item && String(item.qty) !== String(listed?.qty);
  }

  /** Moves the shown item, if there is one, into the list. False when its quantity has to be corrected first. */
  private keep(): boolean {
    const item = this.item();
    if (!item) return true;
    if (labelQuantity(item) === undefined) {
      this.uiTool.warn(INVALID_QUANTITY);
      return false;
    }
    // Updates the list before the item is cleared, so the item is never missing from both.
    this.draft.update((records) => withShown(records, item));
    this.show(undefined);
    return true;
  }

  private async openSummary(): Promise<void> {
    if (!this.draft.records().length) return this.uiTool.warn('ImsTask.Error.NothingToSubmit');
    const answer = await this.pages.open('over-printed-labels-summary');
    // Closing the summary without an answer gives undefined: editing ends and the page shows no
    // item. An item from a scan is shown with isEditing false.
    this.isEditing.set(!!answer?.ifEditModel);
    this.show(answer?.info);
  }
}

/**
 * Merges the shown item by itemId and turns its typed quantity into a number. The fallback to 0
 * matters only for the input kept on the device: keep has already refused an item whose quantity
 * is undefined.
 */
function withShown(
  records: readonly OverPrintedLabelItem[],
  item: OverPrintedLabelItem | undefined,
): readonly OverPrintedLabelItem[] {
  return item ? withRecord(records, { ...item, qty: labelQuantity(item) ?? 0 }, 'itemId') : records;
}
