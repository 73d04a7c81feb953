/*
 * Connects the printer that the user picks and prints the current markdown label on it. `print`
 * checks the data, builds the ZPL for the layout that the server supports, and waits for the
 * printer; only a successful print is reported. Both public methods rely on the connection that
 * `LabelPrinters` holds, so a printer has to be connected before `print` can succeed.
 */
import { inject, Injectable } from '@angular/core';
import { appState } from '@app/common/app-state';
import { Choices } from '@app/components/controls/choices';
import {
  type BarcodeSource,
  generateBarcodeData,
  printedItem,
} from '@app/domain/labels/markdown/barcode-data';
import {
  generateConfigurableLabelZPL,
  generateLegacyLabelZPL,
} from '@app/domain/labels/markdown/label-zpl';
import { validatePrintData } from '@app/domain/labels/markdown/print-checks';
import { markdownActivity, markdownRecord } from '@app/domain/labels/markdown/report';
import { LabelPrinters } from '@app/providers/labels/label-printers';
import { PrintReports } from '@app/providers/labels/print-reports';
import { currentRole } from '@app/providers/session/current-role';
import { UiTool } from '@app/providers/ui/ui-tool';
import { MarkdownSetup } from './markdown-setup';

/** Prints a markdown label, then tells the markdown server and the production records of it. */
@Injectable()
export class MarkdownPrinting {
  private readonly choices = inject(Choices);
  private readonly printers = inject(LabelPrinters);
  private readonly reports = inject(PrintReports);
  private readonly setup = inject(MarkdownSetup);
  private readonly uiTool = inject(UiTool);

  async choosePrinter(): Promise<void> {
    const found = await this.printers.search();
    // No result ends quietly, while an empty list means that the search ran and found nothing,
    // which the user is told.
    if (!found) return;
    if (!found.length) return this.uiTool.warn('ImsTask.Printer.NoneFound');
    const options = found.map(({ name, macAddress }) => ({
      value: macAddress,
      label: `${name} - ${macAddress}`,
    }));
    const chosen = await this.choices.choose(options, null, {
      title: 'ImsTask.Printer.Select',
      ok: 'ImsTask.Printer.Connect',
    });
    // The choice returns only the address, so the device is looked up by it. Without a match
    // nothing is connected.
    const device = found.find(({ macAddress }) => macAddress === chosen);
    if (device) await this.printers.connect(device);
  }

  async print(source: BarcodeSource | undefined, orgId: number | undefined): Promise<void> {
    const printer = this.printers.connected();
    const problem = validatePrintData(source, printer);
    if (problem) return this.uiTool.warn(...problem);
    // The check above is not given the store, so a missing one ends the print here. The other two
    // conditions also tell TypeScript that the source and the printer are set.
    if (!source || !printer || orgId === undefined) return;
    // The role and the name are read before the wait for the printer, so the report belongs to
    // whoever started the print, even if the session changes meanwhile.
    const owner = currentRole();
    const recordedBy = appState.userInfo?.associateName;
    const label = this.zplOf(source);
    if (!(await this.printers.print(printer, label, Number(source.item.printCounts)))) return;
    const item = printedItem(source);
    const activity = markdownActivity(item, { orgId, recordedBy, printerId: printer.macAddress });
    // Not awaited: printing is finished once the label is out, whatever becomes of the report.
    void this.reports.add(owner, markdownRecord(orgId, item), activity);
  }

  private zplOf(source: BarcodeSource): string {
    const layout = this.setup.isAdvanced() ? generateConfigurableLabelZPL : generateLegacyLabelZPL;
    return layout(this.setup.config(), { ...source, data: generateBarcodeData(source) });
  }
}
