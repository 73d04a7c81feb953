/*
 * Records items of one kind, which the route selects, into a draft that the summary page then
 * sends. A code goes from the scan session to take, which first moves the shown item into the
 * list, then looks the code up and shows the result. The shown item and the draft's list are
 * separate until keep joins them, so each path that leaves an item, by a new code or by opening
 * the summary, goes through add first. Changing the store runs loadStore, which restores kept
 * input and loads the saved records.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { TryAgain } from '@app/components/controls/list-state/try-again';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CodeField } from '@app/components/production/code-field';
import { RecordCount } from '@app/components/production/record-count';
import { ScanButtons } from '@app/components/production/scan-buttons';
import { TaskParameters } from '@app/components/production/task-parameters';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { deviceDetails } from '@app/device/device-info';
import type { BarcodeEvent } from '@app/domain/barcodes/barcode-event';
import type { ImsUpcInfo } from '@app/domain/production/item';
import { isConfiguredNativeKeyboardDevice } from '@app/domain/production/keypad';
import { cycleCounts } from '@app/domain/production/kinds/cycle-counts';
import { inventory } from '@app/domain/production/kinds/inventory';
import { findByCode } from '@app/domain/production/kinds/item-kind';
import { production } from '@app/domain/production/kinds/production';
import { shrink } from '@app/domain/production/kinds/shrink';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { handleBack } from '@app/providers/navigation/back-question';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { Portal } from '@app/providers/portal/portal';
import { beginDraft } from '@app/providers/production/production-draft';
import { ImsTasksService } from '@app/providers/production/ims-tasks.service';
import { OfflineRecords } from '@app/providers/production/offline-records';
import { ScanSession } from '@app/providers/production/scan-session';
import { UiTool } from '@app/providers/ui/ui-tool';
import { WaitingRecords } from '../waiting-records';
import { InventoryActions } from './inventory-actions';
import { ItemCard } from './item-card';
import { ItemLookups } from './item-lookups';
import { ShownItem } from './shown-item';
import { ShrinkReasons } from './shrink-reasons';

/** The kinds that this page records, by its route. */
const KINDS = {
  'record-production': { kind: production, lookup: 'production', hasKeypad: false },
  'record-shrink': { kind: shrink, lookup: 'shrink', hasKeypad: true },
  'record-inventory': { kind: inventory, lookup: 'inventory', hasKeypad: true },
  'record-cycle-counts': { kind: cycleCounts, lookup: 'cycleCounts', hasKeypad: false },
} as const;

/** The server's setting that lists the devices on which the keypad does not work. */
const CUSTOM_KEYBOARD_UNSUPPORTED_DEVICES_KEY = 'custom.keyboard.unsupported.devices';

/** Records items one after the other: each code keeps the item shown before it. */
@Component({
  selector: 'app-record-items',
  imports: [
    ChoiceField,
    CodeField,
    CommonHeader,
    InventoryActions,
    IonContent,
    PageFooter,
    PageHeader,
    IonToolbar,
    ItemCard,
    RecordCount,
    ScanButtons,
    TaskParameters,
    TranslatePipe,
    TryAgain,
    WaitingRecords,
  ],
  providers: [ShrinkReasons],
  templateUrl: './record-items.page.html',
})
export class RecordItemsPage {
  private readonly ims = inject(ImsTasksService);
  private readonly offline = inject(OfflineRecords);
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);
  /**
   * The fields below index KINDS with this path, so it has to be set before them, and the page
   * works on the routes listed there and no others.
   */
  private readonly route = inject(ActivatedRoute).snapshot.routeConfig?.path as keyof typeof KINDS;
  private readonly findItem = inject(ItemLookups)[KINDS[this.route].lookup];
  private lastTimestamp = 0;

  protected readonly kind = KINDS[this.route].kind;
  protected readonly exit = this.kind === cycleCounts ? 'stayInApp' : 'goHome';
  protected readonly storeLabel =
    this.kind === production ? 'supervisor.ta.Store' : 'ImsTask.label.Store';
  protected readonly draft = beginDraft(currentPage(this.route).parameters, this.kind);
  protected readonly shown = new ShownItem(this.kind, this.draft);
  protected readonly scans = new ScanSession((code) => this.take(code));
  /**
   * Injected for shrink alone. For the other kinds it is undefined, and the calls written with a
   * question mark do nothing and give no reason.
   */
  protected readonly reasons = this.kind === shrink ? inject(ShrinkReasons) : undefined;
  /**
   * A new item counts before it is in the list: 3 records and a new item give 4, while correcting
   * one of the 3 still gives 3.
   */
  protected readonly count = computed(
    () => this.draft.records().length + Number(this.shown.isNew()),
  );
  protected readonly showsParameters = signal(true);
  protected readonly isKeyboardVisible = signal(false);
  protected readonly useNativeKeyboard = signal(!KINDS[this.route].hasKeypad);
  /**
   * The key holds the kind and the store, so stores do not share kept input. An unchanged item
   * gives undefined, since the list already has it; a changed one carries the chosen reason, which
   * edit later reads back from the record. The last function tries to put the shown item into the
   * list first, so that the draft is handed over with it.
   */
  private readonly restore = this.draft.keepList<ImsUpcInfo>(
    () => `items_${this.kind.type}_${this.draft.orgId()}`,
    () => {
      const item = this.shown.isChanged() && this.shown.item();
      return item ? { ...item, reason: this.reasons?.code() } : undefined;
    },
    () => {
      this.shown.keep(this.reasons?.chosen());
      return this.offline.handOver(this.draft);
    },
  );

  constructor() {
    // The reasons are read at the time of the call, because their list is still empty while the
    // page is being built.
    this.draft.restore = (saved) => this.kind.restore(saved as ImsUpcInfo, this.reasons?.list());
    // Replaces the draft's own Back, which does not ask.
    handleBack(() => this.draft.leave('goBack'));
    holdsUnsaved(() => this.draft.isUnsent() || this.shown.isChanged());
    // Loaded now, since the network may be gone when the summary opens.
    this.pages.preload(`${this.route}-summary`);
    this.loadStore();
    if (this.kind === inventory) void this.chooseKeyboard();
  }

  protected loadStore(): void {
    this.shown.clear();
    void this.scans.enqueue(async () => {
      const item = await this.restore();
      // Shown before the load, so that the keep below finds it as the shown item, and so that the
      // user sees it while the records are on their way.
      if (item) this.edit(item);
      // In the list it is merged with what a colleague has made of the same record since.
      const isListed = !this.shown.keep(this.reasons?.chosen());
      await this.loadSavedRecords();
      if (!item) return;
      const isSame = (record: ImsUpcInfo) => this.kind.isSame(record, item);
      // A listed item is searched again, because loading may have replaced its record or dropped
      // it, and then the screen is cleared. One that could not be kept is shown as it was. The
      // second edit also chooses the reason again: before the first load the list of reasons is
      // empty, and choose finds nothing in it.
      const shown = isListed ? this.draft.records().find(isSame) : item;
      if (shown) this.edit(shown);
      else this.shown.clear();
    });
  }

  protected async addAndScan(): Promise<void> {
    // The scanner opens only after add has succeeded. An item with a problem stays on the screen
    // to be corrected.
    if (await this.scans.enqueue(() => this.add())) await this.scans.scan();
  }

  /** Codes that are scanned while the summary is open wait until the user is back. */
  protected goSummary(): void {
    this.scans.openPageOnce(async () => {
      // The summary reads the draft, so the shown item has to be in it before the page opens. If
      // the saved records cannot be loaded, the summary stays closed.
      if (!this.add() || !(await this.hasSavedRecords())) return;
      // An empty list may still go on if stored records were deleted here, since that deletion has
      // to be sent too.
      if (!this.draft.records().length && !this.draft.isEmptied())
        return this.uiTool.warn('ImsTask.Error.NothingToSubmit');
      const { edit } = (await this.pages.open(`${this.route}-summary`)) ?? {};
      // The answer is an index into the list as the summary left it. The test is against undefined
      // because 0 stands for the first record.
      if (edit !== undefined) this.edit(this.draft.records()[edit]);
    });
  }

  protected setInPickList(inPickList: boolean): void {
    this.shown.change((item) => ({ ...item, inPickList }));
  }

  /** Without a network, production records need no saved ones: they are merged when they are sent. */
  private async hasSavedRecords(): Promise<boolean> {
    if (this.draft.isLoaded || (this.kind.keepsOffline && !UiTool.isWIFI)) return true;
    await this.loadSavedRecords();
    return this.draft.isLoaded;
  }

  private async loadSavedRecords(): Promise<void> {
    const orgId = this.draft.orgId();
    if (orgId === undefined) return;
    // The reasons come before the records, since the draft's restore function passes their list to
    // the kind.
    await this.reasons?.load(orgId);
    await this.offline.load(this.draft);
  }

  private async take({ text, format }: BarcodeEvent): Promise<void> {
    const orgId = this.draft.orgId();
    const upc = text.trim();
    // A problem with the shown item stops here, before the new code replaces it; the new code is
    // then not looked up.
    if (orgId === undefined || !this.add()) return;
    // Set before the lookup, so that the field shows the code even if no item is found.
    this.shown.code.set(upc);
    this.showsParameters.set(false);
    const known = this.kind.showsKnownCodes && findByCode(this.draft.records(), upc);
    if (known) return this.shown.item.set(known);

    const { reply } = await this.portal.call(() =>
      this.findItem({ surveyType: this.kind.type, orgId, upc, format, timestamp: Date.now() }),
    );
    // No reply means that the call failed. A reply for a store that is no longer the chosen one is
    // dropped, or its item would end up in the wrong list.
    if (!reply || orgId !== this.draft.orgId()) return;
    const item = { ...reply, format, timestamp: this.nextTimestamp() };
    this.shown.item.set(this.kind.show(item, this.draft.records()));
    // Such kinds need no further input, so the item goes into the list at once and also stays on
    // the screen.
    if (this.kind.recordsEachScan) this.shown.keep(this.reasons?.chosen());
  }

  /** Moves the shown item, if there is one, into the list. False when it has to be corrected first. */
  private add(): boolean {
    // With no item on the screen, keep reports no problem, so add gives true and merely empties
    // the code field.
    const problem = this.shown.keep(this.reasons?.chosen());
    if (problem) this.uiTool.warn(problem);
    else this.shown.clear();
    return !problem;
  }

  private edit(record: ImsUpcInfo): void {
    // The record itself is set, not a copy. ShownItem compares by identity, so a record of the
    // list counts as unchanged until it is edited.
    this.shown.item.set(record);
    this.shown.code.set(record.upc);
    this.showsParameters.set(false);
    this.reasons?.choose(record.reason);
  }

  /** Unique, since the server tells records of the same item apart by their timestamps. */
  private nextTimestamp(): number {
    // Two items within the millisecond 1000 get 1000 and 1001. If the clock is set back, the
    // numbers still rise by one from the last.
    return (this.lastTimestamp = Math.max(Date.now(), this.lastTimestamp + 1));
  }

  private async chooseKeyboard(): Promise<void> {
    const { reply } = await this.portal.call(
      () => Promise.all([this.ims.getProperties(), deviceDetails()]),
      { overlay: false, silent: true },
    );
    // If either request fails, the page stays with the keypad it started with. The call runs in
    // the background without a message.
    if (!reply) return;
    const [{ properties }, device] = reply;
    const devices = properties?.[CUSTOM_KEYBOARD_UNSUPPORTED_DEVICES_KEY];
    this.useNativeKeyboard.set(isConfiguredNativeKeyboardDevice(devices, device));
  }
}
