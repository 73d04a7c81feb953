/*
 * Turns a code into the single item of a draft, lets the user correct its weight and sale date,
 * and loads the primals for the summary page. Lookups, the restoring of kept input and the reading
 * of the item before the next page go through `scans`, so that one waits for the other, while the
 * fields write to the draft directly. `item` and `sellDate` are derived from the draft. `found` is
 * kept beside it only to tell whether a new lookup would discard edits.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { trashOutline } from 'ionicons/icons';
import { formatIonDate } from '@app/common/dates/control-texts';
import { keepTyped } from '@app/common/number-text';
import { isSameValue } from '@app/common/records';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { FixedParameters } from '@app/components/production/fixed-parameters';
import { DatePickerBox } from '@app/components/controls/date-picker-box/date-picker-box';
import { SelectOnFocus } from '@app/components/controls/select-on-focus';
import { CodeField } from '@app/components/production/code-field';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { BarcodeEvent } from '@app/domain/barcodes/barcode-event';
import { finishedText, weightInput } from '@app/domain/production/case-labels/case-fields';
import { readPackDate } from '@app/domain/production/case-labels/pack-date';
import { ImsSurveyType } from '@app/domain/production/envelope';
import {
  customerItem,
  type GrindCustomerItem,
  serverDay,
} from '@app/domain/production/grind/requests';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { Portal } from '@app/providers/portal/portal';
import { GrindService } from '@app/providers/production/grind.service';
import { ImsTasksService } from '@app/providers/production/ims-tasks.service';
import { beginDraft } from '@app/providers/production/production-draft';
import { asScanned, ScanSession } from '@app/providers/production/scan-session';
import { ProductionTaskExit } from '@app/providers/production/production-task-exit';
import { UiTool } from '@app/providers/ui/ui-tool';

/** Identifies the ground product that a customer bought, and the day of the sale. */
@Component({
  selector: 'app-grind-customer-request',
  imports: [
    CodeField,
    DatePickerBox,
    FixedParameters,
    IonIcon,
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    SelectOnFocus,
    IonToolbar,
    TranslatePipe,
  ],
  templateUrl: './grind-customer-request.page.html',
})
export class GrindCustomerRequestPage {
  private readonly grind = inject(GrindService);
  private readonly ims = inject(ImsTasksService);
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);
  /** Its only record is the identified product. */
  private readonly draft = beginDraft<GrindCustomerItem>({ isDeepLink: false });

  protected readonly taskExit = inject(ProductionTaskExit);
  protected readonly baseInfo = currentPage('grind-customer-request').parameters.baseInfo;
  protected readonly scans = new ScanSession((code) => this.lookUp(code), asScanned);
  protected readonly code = signal('');
  /**
   * Undefined while the draft is empty, which the other methods take as having no product yet.
   */
  protected readonly item = computed(() => this.draft.records().at(0));
  protected readonly sellDate = computed(() => formatIonDate(readPackDate(this.item()?.sellDate)));
  protected readonly dateOnly = [{ name: 'dateonly' }];
  /** The item as the lookup returned it, to tell whether the user has edited it. */
  private found?: GrindCustomerItem;

  constructor() {
    // An item counts as unsaved as soon as it exists, even if the user has not edited it.
    holdsUnsaved(() => !!this.item());
    addIcons({ trashOutline });
    // The key contains the store, so a sale that was kept for one store is not restored for
    // another: store 12 uses `sale_12`.
    const restore = this.draft.keepInput(
      () => `sale_${this.baseInfo.storeSelected}`,
      () => this.draft.unsent(),
    );
    // Enqueued while the page is created, ahead of the first scan. A restore that finished after a
    // lookup could replace the item just found with the older one.
    void this.scans.enqueue(async () => this.draft.resume(await restore()));
  }

  protected typeWeight(field: HTMLInputElement): void {
    this.change({ weight: keepTyped(field, weightInput) });
  }

  /**
   * Completes the text when typing is over; doing so at each key would get in the user's way. The
   * draft is written only if the text has changed.
   */
  protected leaveWeight({ value }: HTMLInputElement): void {
    const weight = finishedText('weight', value);
    if (weight !== value) this.change({ weight });
  }

  protected pickSellDate(pickerText: string): void {
    // The draft holds the day as `serverDay` gives it, which is also what the search for primals
    // sends. `sellDate` converts it back for the picker.
    this.change({ sellDate: serverDay(pickerText) });
  }

  protected deleteItem(): void {
    // `found` can stay as it is: without an item `isEdited` returns false, and the next successful
    // lookup replaces it.
    this.code.set('');
    this.draft.update(() => []);
  }

  protected async findPrimals(): Promise<void> {
    // Reading the item through the queue lets a pending lookup finish first. Read directly, it
    // could be the item that a scan is about to replace.
    const item = await this.scans.enqueue(() => this.item());
    if (!item) return;
    const { baseInfo } = this;
    // A reply without data still opens the summary, with an empty list of primals, and finalizing
    // there asks for a confirmation.
    await this.pages.loadAndOpen(
      'grind-customer-request-summary',
      () =>
        this.grind.getGrindPrimal({
          orgId: baseInfo.storeSelected,
          itemId: item.itemId,
          sellDate: item.sellDate,
        }),
      ({ data }) => ({
        baseInfo,
        // The time of the lookup: a request that is repeated after a lost reply must be the same one.
        currentData: { primalList: data ?? [], item, timestamp: item.timestamp },
      }),
    );
  }

  private isEdited(): boolean {
    const item = this.item();
    const found = this.found;
    if (!item) return false;
    // `isSameValue` matches across types, so typing '5' over a found weight of 5 is no edit. After
    // a restore `found` is unset, so an item with a sale date counts as edited, and the user is
    // asked before a scan replaces it.
    return !isSameValue(item.weight, found?.weight) || item.sellDate !== found?.sellDate;
  }

  private async lookUp(code: BarcodeEvent): Promise<void> {
    const orgId = this.baseInfo.storeSelected;
    // Asked before anything is written: if the user declines, both the code and the item remain.
    if (this.isEdited() && !(await this.uiTool.confirm('ImsTask.Case.Overwrite'))) return;
    this.code.set(code.text);
    // The server has no lookup for this request, so the one for shrink is used.
    const lookup = {
      surveyType: ImsSurveyType.shrink,
      upc: code.text,
      format: code.format,
      orgId,
      timestamp: Date.now(),
    };
    const { ok, reply } = await this.portal.call(() => this.ims.getUpcData(lookup));
    // A failed call leaves the former item in the draft, and `found` still belongs to it.
    if (!ok) return;
    const item = customerItem(orgId, code, reply.info);
    // Both get the same object, so a fresh item is not edited. `change` makes copies and therefore
    // does not alter `found`.
    this.found = item;
    this.draft.update(() => [item]);
  }

  /**
   * If there is no item, the map has nothing to run over, so a late event of a field can't create
   * a record.
   */
  private change(values: Partial<GrindCustomerItem>): void {
    this.draft.update((items) => items.map((item) => ({ ...item, ...values })));
  }
}
