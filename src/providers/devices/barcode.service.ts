/*
 * Gathers the barcode rules of the domain module behind one injectable object. Its fields hold the
 * module's own functions and constant, so the service adds no logic and no changing state. A rule
 * is changed in the module, and then applies to callers of both.
 */
import { Injectable } from '@angular/core';
import * as formats from '@app/domain/barcodes/barcode-format';

/** Tells what kind of label a scanned or typed code comes from. */
@Injectable({ providedIn: 'root' })
export class BarcodeService {
  readonly CUSTOM_FORMATS = formats.CUSTOM_FORMATS;
  readonly verifyBarcodeFormat = formats.verifyBarcodeFormat;
  readonly isGS1128Barcode = formats.isGS1128Barcode;
  readonly hasValidGtinCheckDigit = formats.hasValidGtinCheckDigit;
  readonly isInterleaved2Of5Barcode = formats.isInterleaved2Of5Barcode;
  readonly isValidPackDate = formats.isValidPackDate;
  readonly isEAN13Barcode = formats.isEAN13Barcode;
  readonly isValidMarkDownTotalPriceBarcodeString = formats.isValidMarkDownTotalPriceBarcodeString;
  readonly isValidMarkDownNoTotalPriceBarcodeString =
    formats.isValidMarkDownNoTotalPriceBarcodeString;
  readonly validateMarkDownBarcode = formats.validateMarkDownBarcode;
}
