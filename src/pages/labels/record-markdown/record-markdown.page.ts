/*
 * Looks up a scanned code, keeps the item found, and derives from it what the barcode carries.
 * `source` joins the item, the symbology, the length of the code and the loaded format; both the
 * shown barcode data and `print` read it, so they work from the same values. The page provides the
 * setup, the format store and the printers itself, so it shares them with `MarkdownPrinting` and
 * hands the first two to its sheets. At the start the server's abilities are loaded first, because
 * the layout and the format depend on them.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { searchOutline, settingsOutline } from 'ionicons/icons';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { LabelItem } from '@app/components/labels/label-item';
import { LayoutEditorState } from '@app/components/labels/layout-editor/layout-editor';
import { PrinterStatus } from '@app/components/labels/printer-status';
import { CodeField } from '@app/components/production/code-field';
import { QuantityInput } from '@app/components/production/quantity-input';
import { TaskParameters } from '@app/components/production/task-parameters';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { BarcodeEvent } from '@app/domain/barcodes/barcode-event';
import { type BarcodeSource, generateBarcodeData } from '@app/domain/labels/markdown/barcode-data';
import {
  SYMBOLOGIES,
  type Symbology,
  usesOrderedBarcodeFormat,
} from '@app/domain/labels/markdown/barcode-layout';
import type { MarkdownItem } from '@app/domain/labels/markdown/item';
import { beginMarkdown } from '@app/domain/labels/markdown/report';
import { ImsSurveyType } from '@app/domain/production/envelope';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { LabelPrinters } from '@app/providers/labels/label-printers';
import { LabelsService } from '@app/providers/labels/labels.service';
import { currentPage } from '@app/providers/navigation/pages';
import { Portal } from '@app/providers/portal/portal';
import { beginDraft } from '@app/providers/production/production-draft';
import { ScanSession } from '@app/providers/production/scan-session';
import { Sheets } from '@app/providers/ui/sheets';
import { UiTool } from '@app/providers/ui/ui-tool';
import { BarcodeInputs } from './barcode-inputs';
import { DataFormatSheet } from './data-format.sheet';
import { FormatStore } from './format-store';
import { MarkdownPrinting } from './markdown-printing';
import { MarkdownSetup } from './markdown-setup';
import { PrintSettingsSheet } from './print-settings.sheet';

/** Looks up an item's markdown price and prints labels that the till can read. */
@Component({
  selector: 'app-record-markdown',
  imports: [
    BarcodeInputs,
    ChoiceBar,
    CodeField,
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    IonIcon,
    IonToolbar,
    LabelItem,
    PrinterStatus,
    QuantityInput,
    TaskParameters,
    TranslatePipe,
  ],
  providers: [FormatStore, LabelPrinters, MarkdownPrinting, MarkdownSetup],
  templateUrl: './record-markdown.page.html',
  styles: 'small { overflow-wrap: anywhere; }',
})
export class RecordMarkdownPage {
  private readonly formats = inject(FormatStore);
  private readonly labels = inject(LabelsService);
  private readonly portal = inject(Portal);
  private readonly sheets = inject(Sheets);
  private readonly uiTool = inject(UiTool);
  private readonly editorState = new LayoutEditorState('printInformation');
  /**
   * Set only after a successful lookup, together with the item, so it belongs to the item shown
   * and not to a code that failed.
   */
  private readonly scannedUpcLength = signal(0);

  protected readonly printers = inject(LabelPrinters);
  protected readonly printing = inject(MarkdownPrinting);
  protected readonly setup = inject(MarkdownSetup);
  protected readonly draft = beginDraft(currentPage('record-markdown').parameters);
  protected readonly scans = new ScanSession((code) => this.lookUp(code));
  protected readonly showsParameters = signal(true);
  protected readonly code = signal('');
  protected readonly item = signal<MarkdownItem | undefined>(undefined);
  protected readonly symbologies = SYMBOLOGIES.map((value) => ({ value, label: value }));
  protected readonly symbology = signal<Symbology>('Code128');
  protected readonly isOrdered = computed(() => usesOrderedBarcodeFormat(this.symbology()));
  /**
   * Undefined while there is no item. With an item, its `format` can still be undefined, as long
   * as the store has not loaded one.
   */
  protected readonly source = computed((): BarcodeSource | undefined => {
    const item = this.item();
    return (
      item && {
        item,
        symbology: this.symbology(),
        scannedUpcLength: this.scannedUpcLength(),
        format: this.formats.loaded(),
      }
    );
  });
  /**
   * The data format sheet receives this signal as its preview. It depends on the store's edited
   * format, so unsaved changes show up in it at once.
   */
  protected readonly barcodeData = computed(() => {
    const source = this.source();
    return source ? generateBarcodeData(source) : '';
  });

  constructor() {
    addIcons({ searchOutline, settingsOutline });
    // A constructor cannot wait, so both run on while the page is already shown; the signals bring
    // in their results later.
    void this.printers.restore();
    void this.start();
  }

  protected clear(): void {
    this.item.set(undefined);
    this.code.set('');
  }

  protected setCopies(printCounts: string): void {
    // Without an item this stays undefined and the number is dropped. The copies are kept as text
    // and converted to a number when printing.
    this.item.update((item) => item && { ...item, printCounts });
  }

  protected print(): void {
    this.scans.openPageOnce(() => this.printing.print(this.source(), this.draft.orgId()));
  }

  protected async editSettings(): Promise<void> {
    const { setup, editorState } = this;
    await this.sheets.open(PrintSettingsSheet, { setup, editorState, symbology: this.symbology() });
    // The layout was changed in place, so it is stored however the sheet was closed. If storing
    // fails, the changed layout still applies on this page; only the stored one is out of date.
    if (!(await setup.save())) this.uiTool.warn('ImsTask.Label.LayoutNotSaved');
  }

  protected async editFormat(): Promise<void> {
    const inputs = { store: this.formats, symbology: this.symbology(), preview: this.barcodeData };
    await this.sheets.open(DataFormatSheet, inputs);
    // The sheet edits the store directly. Without this step, fields that were never saved would
    // still be used for the next label.
    this.formats.restore();
  }

  private async start(): Promise<void> {
    // Has to finish first: `isAdvanced` is false until then, so `loadLayout` would not ask the
    // server for a layout and the data format would not be loaded.
    await this.setup.loadCapabilities();
    // The layout and the format do not depend on each other and load side by side. Without
    // advanced support the second entry is simply false, which `Promise.all` accepts.
    await Promise.all([
      this.setup.loadLayout(),
      this.setup.isAdvanced() && this.formats.load('Fixed'),
    ]);
  }

  private async lookUp({ text, format }: BarcodeEvent): Promise<void> {
    const orgId = this.draft.orgId();
    const upc = text.trim();
    // Stops before anything is cleared, so the code and the item shown so far remain.
    if (orgId === undefined) return this.uiTool.warn('ImsTask.Conversion.NoStore');
    this.code.set(upc);
    // Otherwise, after a failed lookup, the previous item would be printed under this code.
    this.item.set(undefined);
    const { reply } = await this.portal.call(() =>
      this.labels.getUpcDataForMarkDown({ surveyType: ImsSurveyType.markdown, orgId, upc, format }),
    );
    // The store may have been changed during the lookup; the reply then belongs to the former
    // store and is dropped.
    if (!reply || orgId !== this.draft.orgId()) return;
    this.item.set(beginMarkdown(reply.info));
    // Counted after trimming: a code of 12 digits followed by a line break gives 12, not 13.
    this.scannedUpcLength.set(upc.length);
    // Reached only after a successful lookup; after a failed one the parameters stay as they were.
    this.showsParameters.set(false);
  }
}
