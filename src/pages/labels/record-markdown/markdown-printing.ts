import { inject, Injectable } from '@angular/core';
import { appState } from '@app/common/app-state';
import { Choices } from '@app/components/controls/choices';
import {
  type BarcodeSource,
  generateBarcodeData,
  printedItem,
} from '@app/domain/labels/markdown/barcode-data';
import type { MarkdownItem } from '@app/domain/labels/markdown/item';
import {
  generateConfigurableLabelZPL,
  generateLegacyLabelZPL,
} from '@app/domain/labels/markdown/label-zpl';
import { validatePrintData } from '@app/domain/labels/markdown/print-checks';
import { markdownActivity, markdownRecord, NO_REFERENCE } from '@app/domain/labels/markdown/report';
import { LabelPrinters } from '@app/providers/labels/label-printers';
import { LabelsService } from '@app/providers/labels/labels.service';
import { Portal } from '@app/providers/portal/portal';
import { ImsTasksService } from '@app/providers/production/ims-tasks.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { MarkdownSetup } from './markdown-setup';

/** Prints a markdown label, then tells the markdown server and the production records of it. */
@Injectable()
export class MarkdownPrinting {
  private readonly choices = inject(Choices);
  private readonly ims = inject(ImsTasksService);
  private readonly labels = inject(LabelsService);
  private readonly portal = inject(Portal);
  private readonly printers = inject(LabelPrinters);
  private readonly setup = inject(MarkdownSetup);
  private readonly uiTool = inject(UiTool);

  async choosePrinter(): Promise<void> {
    const found = await this.printers.search();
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
    const device = found.find(({ macAddress }) => macAddress === chosen);
    if (device) await this.printers.connect(device);
  }

  async print(source: BarcodeSource | undefined, orgId: number | undefined): Promise<void> {
    const printer = this.printers.connected();
    const problem = validatePrintData(source, printer);
    if (problem) return this.uiTool.warn(...problem);
    if (!source || !printer || orgId === undefined) return;
    if (await this.printers.print(printer, this.zplOf(source), Number(source.item.printCounts)))
      await this.report(printedItem(source), orgId, printer.macAddress);
  }

  private zplOf(source: BarcodeSource): string {
    const layout = this.setup.isAdvanced() ? generateConfigurableLabelZPL : generateLegacyLabelZPL;
    return layout(this.setup.config(), { ...source, data: generateBarcodeData(source) });
  }

  /** The label is printed, so it is recorded even where the markdown server fails. */
  private async report(item: MarkdownItem, orgId: number, printerId: string): Promise<void> {
    const recordedBy = appState.userInfo?.associateName;
    const { reply } = await this.portal.call(
      () =>
        this.labels.sendDataToMarkDown(markdownActivity(item, { orgId, recordedBy, printerId })),
      { overlay: 'ImsTask.Printer.Printing', silent: true },
    );
    const record = markdownRecord(orgId, item, reply?.mdReferenceId ?? NO_REFERENCE);
    void this.portal.call(() => this.ims.submitData(record), { overlay: false });
  }
}
