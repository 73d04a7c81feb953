/*
 * Takes a code to a priced item and from there to a preview or a printed label. A lookup fills the
 * item signal, which printing, the preview and the layout page all read. Printing goes through the
 * scan session and runs in a fixed order: check the item, the org, the printer and the label,
 * build the ZPL, print, and only then record. The stored layout is read anew for each preview and
 * each print, so the page holds no copy of it.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { bluetoothOutline } from 'ionicons/icons';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { LabelItem } from '@app/components/labels/label-item';
import { PrinterStatus } from '@app/components/labels/printer-status';
import { CodeField } from '@app/components/production/code-field';
import { QuantityInput } from '@app/components/production/quantity-input';
import { TaskParameters } from '@app/components/production/task-parameters';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { BarcodeEvent } from '@app/domain/barcodes/barcode-event';
import {
  type PriceChangeItem,
  priceChangeItem,
  priceChangeRecord,
} from '@app/domain/labels/price-change/item';
import { priceLabelZpl, printedValues } from '@app/domain/labels/price-change/label-zpl';
import { priceLabelProblem } from '@app/domain/labels/price-change/print-checks';
import { ImsSurveyType } from '@app/domain/production/envelope';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { LabelPrinters } from '@app/providers/labels/label-printers';
import { LabelsService } from '@app/providers/labels/labels.service';
import { PrintReports } from '@app/providers/labels/print-reports';
import { getPriceLayout } from '@app/providers/labels/stored-layouts';
import { whileShown } from '@app/providers/navigation/page-lifecycle';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { Portal } from '@app/providers/portal/portal';
import { beginDraft } from '@app/providers/production/production-draft';
import { asScanned, MANUAL_INPUT, ScanSession } from '@app/providers/production/scan-session';
import { currentRole } from '@app/providers/session/current-role';
import { Sheets } from '@app/providers/ui/sheets';
import { UiTool } from '@app/providers/ui/ui-tool';
import { LabelPreviewSheet } from './label-preview.sheet';
import { PrintersSheet } from './printers.sheet';

/** Looks up an item's prices and prints its shelf label. Every print is recorded. */
@Component({
  selector: 'app-price-change-main',
  imports: [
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
  providers: [LabelPrinters],
  templateUrl: './price-change-main.page.html',
})
export class PriceChangeMainPage {
  private readonly labels = inject(LabelsService);
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly reports = inject(PrintReports);
  private readonly sheets = inject(Sheets);
  private readonly uiTool = inject(UiTool);

  /**
   * Provided by this component, so the instance belongs to this page. The printers sheet gets it
   * as an input to work on the same connection.
   */
  protected readonly printers = inject(LabelPrinters);
  protected readonly draft = beginDraft(currentPage('price-change-main').parameters);
  protected readonly scans = new ScanSession((code) => this.lookUp(code), asScanned);
  protected readonly showsParameters = signal(true);
  protected readonly code = signal('');
  protected readonly item = signal<PriceChangeItem | undefined>(undefined);
  /** The number of labels, if the user has typed it since the last lookup began: it is meant for the next item. */
  private typedCopies?: string;

  constructor() {
    addIcons({ bluetoothOutline });
    whileShown(() => void this.printers.restore());
  }

  protected clear(): void {
    this.item.set(undefined);
    this.code.set('');
  }

  protected setCopies(printCounts: string): void {
    // Remembered even while no item is shown, so a number typed during a lookup is not lost when
    // the reply sets the item.
    this.typedCopies = printCounts;
    this.item.update((item) => item && { ...item, printCounts });
  }

  protected showPrinters(): void {
    void this.sheets.open(PrintersSheet, { printers: this.printers });
  }

  protected configure(): void {
    void this.pages.open('price-config', { itemInfo: this.item() });
  }

  protected async preview(): Promise<void> {
    const item = this.item();
    if (!item) return this.uiTool.warn('ImsTask.PriceChange.ScanFirst');
    const layout = await getPriceLayout();
    // The sheet gets the same layout that the ZPL was built from, so its size fits the drawing.
    // Neither a printer nor an org is needed here.
    await this.sheets.open(LabelPreviewSheet, {
      layout,
      zpl: priceLabelZpl(layout, printedValues(item)),
    });
  }

  protected print(): void {
    this.scans.openPageOnce(() => this.printAndRecord());
  }

  private async printAndRecord(): Promise<void> {
    // Item, org and printer are read once, before anything is awaited. The label and its record
    // therefore describe the same item, even if the signals change while the printer works.
    const item = this.item();
    const orgId = this.draft.orgId();
    const printer = this.printers.connected();
    if (!item || orgId === undefined) return this.uiTool.warn('ImsTask.PriceChange.NoItem');
    if (!printer) return this.uiTool.warn('ImsTask.PriceChange.NoPrinter');
    const problem = priceLabelProblem(item);
    if (problem) return this.uiTool.warn(...problem);
    // Read before the first await, so the record belongs to the role that started the print, even
    // if the role changes meanwhile.
    const owner = currentRole();
    const label = priceLabelZpl(await getPriceLayout(), printedValues(item));
    const isPrinted = await this.printers.print(printer, label, Number(item.printCounts));
    // A failed print disconnects the printer and leaves no record.
    if (!isPrinted) return this.printers.disconnect(printer);
    // Not awaited: the print action ends without waiting for the report.
    void this.reports.add(owner, priceChangeRecord(orgId, item));
  }

  private async lookUp({ text, format }: BarcodeEvent): Promise<void> {
    // A typing error keeps the shown item; a scan always replaces it.
    if (format !== MANUAL_INPUT) this.clear();
    const orgId = this.draft.orgId();
    const upc = text.trim();
    if (orgId === undefined) return this.uiTool.warn('ImsTask.Conversion.NoStore');
    this.code.set(upc);
    // Forgets a number typed for the previous item. If 3 was typed before this lookup, the new
    // item starts with its own count; if 3 is typed while the request runs, the new item gets 3.
    this.typedCopies = undefined;
    const lookup = { surveyType: ImsSurveyType.priceChange, orgId, upc, format };
    const { reply } = await this.portal.call(() => this.labels.getUpcDataForPriceChange(lookup));
    // Drops a reply that no longer fits: the user may have changed the org while the request ran.
    if (!reply || orgId !== this.draft.orgId()) return;
    const item = priceChangeItem(reply.info);
    // Only undefined falls back to the item's own count. A field that was emptied during the
    // lookup holds an empty string, which counts as typed.
    this.item.set({ ...item, printCounts: this.typedCopies ?? item.printCounts });
    this.showsParameters.set(false);
  }
}
