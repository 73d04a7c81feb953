/*
 * Starts the list of primals in the draft that the previous page has begun, and opens the page
 * that shows it. A first primal comes from a scanned label, from the button for manual entry, or
 * from kept input. This page stays below the list and goes on handling its own scans: `isListOpen`
 * decides whether a new primal opens the list or just joins the draft. When the list closes, the
 * draft is emptied, unless a submission is still unanswered.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { barcodeOutline } from 'ionicons/icons';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { FixedParameters } from '@app/components/production/fixed-parameters';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { BarcodeEvent } from '@app/domain/barcodes/barcode-event';
import { type GrindPrimalItem, isBegun, manualPrimal } from '@app/domain/production/grind/requests';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { afterEntering } from '@app/providers/navigation/page-lifecycle';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { currentDraft } from '@app/providers/production/production-draft';
import { asScanned, ScanSession } from '@app/providers/production/scan-session';
import { PrimalLookups } from '../primal-lookups';
import { ProductionTaskExit } from '@app/providers/production/production-task-exit';

/** Takes the first primal of a request, from its label or to be typed. */
@Component({
  selector: 'app-grind-request-primal-item',
  imports: [
    FixedParameters,
    IonIcon,
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    IonToolbar,
    TranslatePipe,
  ],
  templateUrl: './grind-request-primal-item.page.html',
})
export class GrindRequestPrimalItemPage {
  private readonly draft = currentDraft<GrindPrimalItem>();
  private readonly lookups = inject(PrimalLookups);
  private readonly pages = inject(Pages);
  /**
   * Set just before the list opens and reset in `finally`, so a failed opening does not leave it
   * true and block further entries.
   */
  private readonly isListOpen = signal(false);

  protected readonly taskExit = inject(ProductionTaskExit);
  protected readonly baseInfo = currentPage('grind-request-primal-item').parameters.baseInfo;
  protected readonly scans = new ScanSession((code) => this.lookUp(code), asScanned);

  constructor() {
    addIcons({ barcodeOutline });
    // Input is kept only while the list is open or a submission is unanswered; otherwise there is
    // nothing to restore. Primals that `isBegun` rejects are left out.
    const restore = this.draft.keepInput(
      () => `primals_${this.baseInfo.storeSelected}`,
      () =>
        this.isListOpen() || this.draft.unanswered()
          ? this.draft.unsent(this.draft.records().filter(isBegun))
          : undefined,
    );
    // Waits until the page is entered, because restoring may open the next page at once. The queue
    // makes early scans wait until the kept primals are back in the draft.
    afterEntering(() =>
      this.scans.enqueue(async () => {
        const primals = await restore();
        if (!primals) return;
        this.draft.resume(primals);
        // Not awaited: `openList` ends only when the list closes, and waiting for it here would
        // hold up the queue, so that no scan could join the open list.
        if (primals.made.length) void this.openList();
      }),
    );
  }

  protected addManually(): void {
    // A second tap does nothing, since `openList` sets the flag before it first waits.
    if (!this.isListOpen()) void this.openList(manualPrimal());
  }

  private async lookUp(code: BarcodeEvent): Promise<void> {
    // The records are read when this scan has its turn, so they include the primal of the scan
    // before it, and a repeated label can be recognized.
    const primal = await this.lookups.findUnlistedByLabel(
      this.baseInfo.storeSelected,
      code,
      this.draft.records(),
    );
    // The state is checked after the lookup, as the user may have moved on meanwhile. Of two quick
    // scans, the first opens the list and the second is appended to it. If the list is closed and
    // another page is on the screen, the primal is dropped.
    if (primal && this.isListOpen()) this.draft.update((primals) => [...primals, primal]);
    else if (primal && this.pages.current() === 'grind-request-primal-item')
      void this.openList(primal);
  }

  /** Labels that were scanned before the list was on the screen join it through the draft. */
  private async openList(...primals: GrindPrimalItem[]): Promise<void> {
    // The draft is filled before the page opens, so the list has its primals from the start. After
    // a restore no primals are passed, and the resumed ones stay as they are.
    this.draft.update((listed) => [...listed, ...primals]);
    this.isListOpen.set(true);
    await this.pages
      .open('grind-request-primal-summary', { baseInfo: this.baseInfo })
      .finally(() => this.isListOpen.set(false));
    // What may have arrived is not given up: entered anew, it would be recorded twice.
    if (!this.draft.unanswered()) this.draft.load([]);
  }
}
