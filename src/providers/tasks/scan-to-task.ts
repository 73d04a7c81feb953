/*
 * A barcode takes one of two routes here. A GS1 code 128 goes straight to a request that creates
 * its task, while other codes are first looked up, and the template found or picked decides the
 * request. Both routes end in the opener, which gets the request as a function and so decides when
 * it runs. No state is kept between scans; the scan is handed from method to method.
 */
import { inject, Injectable } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import type { ScanResult } from '@app/domain/barcodes/barcode-event';
import type { TaskTemplate } from '@app/domain/tasks/templates';
import { BarcodeReaderService } from '@app/providers/devices/barcode-reader.service';
import { Pages } from '@app/providers/navigation/pages';
import { TaskOpener } from './task-opener';
import { TaskService } from './task.service';
import { UiTool } from '@app/providers/ui/ui-tool';

/** Turns a scanned code into a task and opens it. */
@Injectable({ providedIn: 'root' })
export class ScanToTask {
  private readonly barCodeReader = inject(BarcodeReaderService);
  private readonly opener = inject(TaskOpener);
  private readonly pages = inject(Pages);
  private readonly taskSvc = inject(TaskService);
  private readonly uiTool = inject(UiTool);

  async scanBarcode(): Promise<void> {
    const scan = await this.read();
    if (!scan?.codeText) return;
    const code = { paramString1: scan.codeText, paramString2: scan.codeType };
    if (this.barCodeReader.isGS1Code128(scan)) {
      const label = requestCredential(code);
      return this.opener.create(() => this.taskSvc.saveAndPerformBarcodeTask(label));
    }
    const answer = await this.pages.loadFor('template-select', () =>
      this.taskSvc.findTemplatesByUpc(requestCredential(code)),
    );
    if (!answer.ok) return;
    const templates = answer.reply && answer.reply.templateList;
    // A reply without a list is an error, while a missing reply passes as an empty list and ends
    // in the warning of startOneOf.
    if (answer.reply && !templates) return this.uiTool.showError('');
    await this.startOneOf(templates ?? [], scan);
  }

  private async read(): Promise<ScanResult | null> {
    try {
      return await this.barCodeReader.read(true);
    } catch (error) {
      // The failure is shown here and becomes null, so scanBarcode just stops, as for a scan
      // without text.
      this.uiTool.showError(error);
      return null;
    }
  }

  private async startOneOf(templateList: TaskTemplate[], scan: ScanResult): Promise<void> {
    if (!templateList.length) {
      return this.uiTool.warn('task.taskList.cannotfindtask');
    }
    // A single match starts at once; two or more open the selection page, and without a choice
    // there no task is created.
    if (templateList.length === 1) return this.start(templateList[0], scan);
    const template = await this.pages.open('template-select', {
      templateList,
      upcId: scan.codeText,
    });
    if (template) await this.start(template, scan);
  }

  /**
   * The description picks the request by its exact text, and anything but 'lite' and 'Failed'
   * takes the ordinary one. The template's value travels along as paramLong1.
   */
  private start({ value, description }: TaskTemplate, scan: ScanResult): Promise<void> {
    const credential = requestCredential({
      paramString1: scan.codeText,
      paramString2: scan.codeType,
      paramLong1: value,
    });
    if (description === 'lite') {
      const request = () => this.taskSvc.saveAndPerformUpcTaskLite(credential);
      return this.opener.create(request, 'task-lite');
    }
    return this.opener.create(() =>
      description === 'Failed'
        ? this.taskSvc.saveAndPerformUpcFailedTask(credential)
        : this.taskSvc.saveAndPerformUpcTask(credential),
    );
  }
}
