import { Injectable } from '@angular/core';
import { imsService, LOOKUP } from '@app/providers/production/ims-service';

/** These replies are judged by their content, whatever their `msg` says. */
const UNCHECKED = { reply: 'receipt', errorField: null } as const;

/** The client of markdowns, price changes and over-printed labels. */
@Injectable({ providedIn: 'root' })
export class LabelsService {
  private readonly service = imsService();

  readonly getUpcDataForMarkDown = this.service.read('item/upc/markdown', LOOKUP);
  readonly getUpcDataForPriceChange = this.service.read('item/upc/price-change', LOOKUP);
  readonly getMarkdownPrintInitialConfig = this.service.read('markdown/print-config', UNCHECKED);
  readonly getMarkdownBarcodeFormat = this.service.read('markdown/barcode-format');
  readonly saveMarkdownBarcodeFormat = this.service.set('markdown/barcode-format/save', UNCHECKED);
  readonly sendDataToMarkDown = this.service.change('markdown/activity', UNCHECKED);
  readonly submitOverprintedLabels = this.service.change('item/record/submit-20');
}
