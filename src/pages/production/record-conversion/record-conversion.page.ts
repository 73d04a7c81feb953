import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { close } from 'ionicons/icons';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CodeField } from '@app/components/production/code-field';
import { QuantityInput } from '@app/components/production/quantity-input';
import { ScanButtons } from '@app/components/production/scan-buttons';
import { TaskParameters } from '@app/components/production/task-parameters';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { BarcodeEvent } from '@app/domain/barcodes/barcode-event';
import { verifyBarcodeFormat } from '@app/domain/barcodes/barcode-format';
import { ImsSurveyType } from '@app/domain/production/envelope';
import {
  conversion,
  type ConversionPair,
  departmentOf,
  FRESH_SIDE,
  FRESH_SIDES,
  isComplete,
  SIDE_LABELS,
  type SideName,
  type Sides,
  withItem,
  withPair,
} from '@app/domain/production/kinds/conversion';
import { INVALID_QUANTITY } from '@app/domain/production/kinds/item-kind';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { handleBack } from '@app/providers/navigation/back-question';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { Portal } from '@app/providers/portal/portal';
import { beginDraft } from '@app/providers/production/production-draft';
import { ImsTasksService } from '@app/providers/production/ims-tasks.service';
import { OfflineRecords } from '@app/providers/production/offline-records';
import { MANUAL_INPUT, ScanSession } from '@app/providers/production/scan-session';
import { UiTool } from '@app/providers/ui/ui-tool';
import { WaitingRecords } from '../waiting-records';

const SURVEY_TYPE = ImsSurveyType.conversion;

/** Records stock of one item that was turned into another one. Scans go to the side that is chosen. */
@Component({
  selector: 'app-record-conversion',
  imports: [
    CodeField,
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    IonIcon,
    IonToolbar,
    QuantityInput,
    ScanButtons,
    TaskParameters,
    TranslatePipe,
    WaitingRecords,
  ],
  templateUrl: './record-conversion.page.html',
  styles: `
    .check {
      flex: 1;
    }
    .check > span > * {
      display: block;
    }
    .active {
      outline: 2px solid var(--accent);
    }
  `,
})
export class RecordConversionPage {
  private readonly ims = inject(ImsTasksService);
  private readonly offline = inject(OfflineRecords);
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);
  private edited?: ConversionPair;

  protected readonly draft = beginDraft(currentPage('record-conversion').parameters, conversion);
  protected readonly scans = new ScanSession((code) => this.take(code));
  protected readonly names: SideName[] = ['from', 'to'];
  protected readonly labels = SIDE_LABELS;
  protected readonly departmentOf = departmentOf;
  protected readonly sides = signal(FRESH_SIDES);
  /** The contents of the code fields. A code that was not found stays in its field, but not in `sides`. */
  protected readonly codes = { from: signal(''), to: signal('') };
  protected readonly active = signal<SideName>('from');
  protected readonly openKeypad = signal<SideName | undefined>(undefined);
  protected readonly showsParameters = signal(true);
  protected readonly isComplete = computed(() => isComplete(this.sides()));
  private readonly isBegun = computed(() => !!(this.sides().from.item || this.sides().to.item));
  private readonly restore = this.draft.keepList<Sides & { timestamp?: number }>(
    () => `conversions_${this.draft.orgId()}`,
    () => (this.isBegun() ? { ...this.edited, ...this.sides() } : undefined),
    () => {
      if (this.withShown()) this.add();
      return this.offline.handOver(this.draft);
    },
  );

  constructor() {
    addIcons({ close });
    // Replaces the draft's own Back, which does not ask.
    handleBack(() => this.draft.leave('goBack'));
    holdsUnsaved(() => this.draft.isUnsent() || this.isBegun());
    this.loadStore();
  }

  protected loadStore(): void {
    this.begin();
    void this.scans.enqueue(async () => {
      const shown = await this.restore();
      const findEdited = () =>
        this.draft.records().find(({ timestamp }) => timestamp === shown?.timestamp);
      this.begin(shown, findEdited());
      // In the list it is merged with what a colleague has made of the same pair since.
      const pairs = this.edited && this.withShown();
      if (pairs) this.draft.update(() => pairs);
      await this.offline.load(this.draft);
      const pair = findEdited();
      this.begin(pairs ? pair : shown, pair);
    });
  }

  /** Looks up a code for the side where it was typed, even if the focus has moved to the other side. */
  protected type(name: SideName, text: string): void {
    void this.scans.enqueue(() =>
      this.lookUp(name, verifyBarcodeFormat({ text, format: MANUAL_INPUT })),
    );
  }

  protected setQuantity(name: SideName, qty: string): void {
    this.sides.update((sides) => ({ ...sides, [name]: { ...sides[name], qty } }));
  }

  protected clear(name: SideName): void {
    this.sides.update((sides) => ({ ...sides, [name]: FRESH_SIDE }));
    this.codes[name].set('');
  }

  protected addScan(): void {
    void this.scans.enqueue(() => this.add());
  }

  protected goSummary(): void {
    this.scans.openPageOnce(async () => {
      if (!this.add()) return;
      if (!this.draft.isLoaded) await this.offline.load(this.draft);
      if (!this.draft.isLoaded) return;
      const answer = await this.pages.open('record-conversion-summary');
      const pair = answer?.edit === undefined ? undefined : this.draft.records()[answer.edit];
      // A pair that was not complete is still on this page.
      if (pair && (!this.isBegun() || (await this.mayReplace()))) this.begin(pair, pair);
    });
  }

  /** The list with the shown pair; undefined if that is not complete. */
  private withShown(): ConversionPair[] | undefined {
    const pairs = this.draft.records();
    const sides = this.sides();
    return this.isComplete() ? withPair(pairs, sides, this.edited) : undefined;
  }

  /** Asks before a scan replaces an item of a complete pair, which was not added yet. */
  private async take(code: BarcodeEvent): Promise<void> {
    const { text, timestamp } = this.sides()[this.active()];
    const replaces = this.isComplete() && !!timestamp && text !== code.text.trim();
    if (replaces && !(await this.uiTool.confirm('ImsTask.Case.Overwrite'))) return;
    await this.lookUp(this.active(), code);
  }

  private async lookUp(name: SideName, { text, format }: BarcodeEvent): Promise<void> {
    const orgId = this.draft.orgId();
    const upc = text.trim();
    if (orgId === undefined) return;
    this.codes[name].set(upc);
    this.showsParameters.set(false);
    const { reply } = await this.portal.call(() =>
      this.ims.getUpcData({ upc, format, orgId, surveyType: SURVEY_TYPE }),
    );
    if (!reply || orgId !== this.draft.orgId()) return;
    const before = this.sides();
    const sides = withItem(before, name, reply.info, upc);
    if (!sides) {
      this.clear(name);
      return this.uiTool.warn('ImsTask.Conversion.SameItem');
    }
    this.sides.set(sides);
    if (sides.to !== before.to) this.codes.to.set(sides.to.text);
  }

  /** Adds the pair if it is complete. False when something has to be corrected first. */
  private add(): boolean {
    if (this.draft.orgId() === undefined) return this.refuse('ImsTask.Conversion.NoStore');
    this.active.set('from');
    if (!this.isComplete()) return true;
    const pairs = this.withShown();
    if (!pairs) return this.refuse(INVALID_QUANTITY);
    this.draft.update(() => pairs);
    this.begin();
    return true;
  }

  private mayReplace(): Promise<boolean> {
    return this.uiTool.confirm('common.leaveUnsent', { danger: true });
  }

  private refuse(problem: string): false {
    this.uiTool.warn(problem);
    return false;
  }

  /** Shows empty sides or a pair. A listed pair is replaced when the shown one is added. */
  private begin({ from, to }: Sides = FRESH_SIDES, edited?: ConversionPair): void {
    this.edited = edited;
    this.sides.set({ from, to });
    this.codes.from.set(from.text);
    this.codes.to.set(to.text);
    this.active.set('from');
  }
}
