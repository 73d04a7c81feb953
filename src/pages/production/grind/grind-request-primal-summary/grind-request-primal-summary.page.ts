/*
 * Shows the primals of the open draft as forms, takes further ones by scan or by hand, and submits
 * them once the user has confirmed the totals. The draft's records are the one shared state: rows
 * and totals are computed from them, and changes go back through the draft. Lookups, additions,
 * deletions and the checks before submission run in the scan session's queue, while typing changes
 * the draft at once. Code that has waited for a lookup therefore has to read the items again.
 */
import {
  afterNextRender,
  Component,
  computed,
  ElementRef,
  inject,
  Injector,
  viewChildren,
} from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { trashOutline } from 'ionicons/icons';
import { formatIonDateTime } from '@app/common/dates/control-texts';
import { text } from '@app/common/text';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { FixedParameters } from '@app/components/production/fixed-parameters';
import { CaseFormFields } from '@app/components/production/case-form';
import { TotalsSheet } from '@app/components/production/totals.sheet';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { BarcodeEvent } from '@app/domain/barcodes/barcode-event';
import type { CaseField } from '@app/domain/production/case-labels/case-fields';
import {
  foundPrimal,
  type GrindPrimalItem,
  isBegun,
  isWholeGtin,
  manualPrimal,
  nearestOpenGtin,
  primalEnvelope,
  primalForm,
  primalProblems,
  requestTotals,
  withPrimalValue,
} from '@app/domain/production/grind/requests';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { afterEntering } from '@app/providers/navigation/page-lifecycle';
import { currentPage } from '@app/providers/navigation/pages';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { currentDraft } from '@app/providers/production/production-draft';
import { GrindService } from '@app/providers/production/grind.service';
import { asScanned, MANUAL_INPUT, ScanSession } from '@app/providers/production/scan-session';
import { Sheets } from '@app/providers/ui/sheets';
import { UiTool } from '@app/providers/ui/ui-tool';
import { confirmDeletion } from '../confirm-deletion';
import { PrimalLookups } from '../primal-lookups';
import { ProductionTaskExit } from '@app/providers/production/production-task-exit';

const FOCUS_MS = 100;

/** The primals of a request: completed, added to, and submitted as one record. */
@Component({
  selector: 'app-grind-request-primal-summary',
  imports: [
    CaseFormFields,
    FixedParameters,
    IonIcon,
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    IonToolbar,
    TranslatePipe,
  ],
  templateUrl: './grind-request-primal-summary.page.html',
})
export class GrindRequestPrimalSummaryPage {
  private readonly draft = currentDraft<GrindPrimalItem>();
  private readonly grind = inject(GrindService);
  private readonly injector = inject(Injector);
  private readonly lookups = inject(PrimalLookups);
  private readonly sheets = inject(Sheets);
  private readonly uiTool = inject(UiTool);
  /**
   * Used by position: the form at an index has to belong to the item at the same index.
   */
  private readonly forms = viewChildren(CaseFormFields);
  private readonly cards = viewChildren<ElementRef<HTMLElement>>('card');

  protected readonly taskExit = inject(ProductionTaskExit);
  protected readonly baseInfo = currentPage('grind-request-primal-summary').parameters.baseInfo;
  protected readonly scans = new ScanSession((code) => this.lookUp(code), asScanned);
  protected readonly items = this.draft.records;
  /**
   * Follows the draft, so a value that a lookup fills in reaches the form without further steps.
   */
  protected readonly rows = computed(() =>
    this.items().map((item) => ({ item, form: primalForm(item) })),
  );
  protected readonly totals = computed(() => requestTotals(this.items()));
  protected readonly today = formatIonDateTime(new Date());

  constructor() {
    // The function reads the items when it is called. Items that are not begun do not count as
    // unsaved.
    holdsUnsaved(() => this.items().some(isBegun));
    addIcons({ trashOutline });
    afterEntering(() => this.focusGtin(nearestOpenGtin(this.items(), 0)));
  }

  /**
   * Not queued, so it can run while a lookup is waiting for its reply.
   */
  protected type(position: number, { field, value }: { field: CaseField; value: string }): void {
    this.replace(this.items()[position], withPrimalValue(this.items()[position], field, value));
  }

  /**
   * Leaving another field needs no work, as `type` has already stored its value.
   */
  protected leave(position: number, field: CaseField): void {
    if (field === 'gtin') void this.scans.enqueue(() => this.lookUpGtin(position));
  }

  protected addManually(): Promise<void> {
    // Checked inside the queue, so that a scan ahead of this tap has been appended before the last
    // item is judged.
    return this.scans.enqueue(() => {
      if (!this.isLastComplete()) return;
      this.append(manualPrimal());
      // With two complete items, the new one is the third, and position 2 gets the focus.
      this.focusGtin(this.items().length - 1);
    });
  }

  protected async delete(position: number): Promise<void> {
    if (!(await confirmDeletion(this.uiTool, this.items()[position].itemName))) return;
    await this.scans.enqueue(() =>
      this.draft.update((items) => items.filter((_item, index) => index !== position)),
    );
    // The position now belongs to the item that followed the deleted one: after deleting position
    // 1 of A, B, C, the search starts at C.
    this.focusGtin(nearestOpenGtin(this.items(), position));
  }

  protected async finish(): Promise<void> {
    // Waits for the scans made before the tap, so that the totals include them.
    if (!(await this.scans.enqueue(() => this.areAllComplete()))) return;
    const yes = 'ImsTask.Grind.Request.modal.button.finalize';
    if (!(await this.sheets.open(TotalsSheet, { figures: this.totals(), yes }))) return;
    // Only defined here and run after the second check. The envelope is made from the items that
    // the draft passes in at that time.
    const submit = () =>
      this.draft.submit(
        (items) => primalEnvelope(this.baseInfo, items),
        this.grind.submitGrindRequestPrimal,
      );
    // Checked again, after the scans in the queue: the scanner works while the totals are shown.
    await this.scans.enqueue(async () => {
      if (this.areAllComplete()) await this.taskExit.submitAndExit(submit);
    });
  }

  private async lookUp(code: BarcodeEvent): Promise<void> {
    const primal = await this.lookups.findUnlistedByLabel(
      this.baseInfo.storeSelected,
      code,
      this.items(),
    );
    // The last item is judged only when there is a primal to append, because the check itself
    // warns the user. If it fails, the primal is dropped and has to be scanned again.
    if (primal && this.isLastComplete()) this.append(primal);
  }

  private async lookUpGtin(position: number): Promise<void> {
    const item = this.items().at(position);
    if (!item?.ifModifyGtin) return;
    // Set in both directions, so a corrected GTIN also clears an earlier error.
    const typed = { ...item, gtinError: !isWholeGtin(item.gtin) };
    this.replace(item, typed);
    if (typed.gtinError) {
      void this.uiTool.showToast(text('ImsTask.Primal.InvalidGtin'), undefined, 'top');
      return this.focusGtin(position);
    }
    const product = await this.lookups.findByGtin(this.baseInfo.storeSelected, typed.gtin);
    // The user goes on typing during the lookup. A GTIN that was corrected meanwhile has its own one.
    const present = this.items().at(position);
    // Built on the present item, since `typed` may lack what was entered in other fields during
    // the lookup. It would also no longer be found by `replace`, which compares references.
    if (product && present?.gtin === typed.gtin)
      this.replace(present, foundPrimal(present, MANUAL_INPUT, product));
  }

  /**
   * An empty list counts as complete, so that the first item can be added.
   */
  private isLastComplete(): boolean {
    const last = this.items().at(-1);
    return !last || this.passes(primalProblems(last, this.items().length - 1));
  }

  private areAllComplete(): boolean {
    const problems = this.items()
      .map(primalProblems)
      .find(({ length }) => length);
    return this.passes(problems ? [text('ImsTask.Primal.Check.Empty'), ...problems] : []);
  }

  /**
   * Reports the problems itself, in one warning, so callers only have to stop on false.
   */
  private passes(problems: string[]): boolean {
    if (problems.length) this.uiTool.warn(problems.join('<br>'));
    return !problems.length;
  }

  private append(primal: GrindPrimalItem): void {
    this.draft.update((items) => [...items, primal]);
    // The new card exists only after the next rendering. The injector is passed because this runs
    // outside an injection context.
    afterNextRender(() => this.cards().at(-1)?.nativeElement.scrollIntoView({ block: 'nearest' }), {
      injector: this.injector,
    });
  }

  /**
   * Finds the item by reference. One that has been replaced or deleted meanwhile matches nothing,
   * and the items stay as they are.
   */
  private replace(item: GrindPrimalItem, changed: GrindPrimalItem): void {
    this.draft.update((items) => items.map((other) => (other === item ? changed : other)));
  }

  private focusGtin(position: number): void {
    // A negative position means no focus. Without this check, `at(-1)` would pick the last form.
    if (position >= 0)
      afterNextRender(() => this.forms().at(position)?.focusLater('gtin', FOCUS_MS), {
        injector: this.injector,
      });
  }
}
