/*
 * Decides whether a label can be printed and names the first obstacle as a message key with
 * parameters; undefined means there is none. The general checks of item, printer, count and prices
 * come first. After them a symbology with an ordered format has its format and then each field
 * value checked, while the others just need their codes.
 */
import type { TextParams } from '@app/common/text';
import { isValidPackDate } from '@app/domain/barcodes/barcode-format';
import { isValidDelimiter } from '@app/domain/barcodes/markdown-barcode-layout';
import { isCount, readNumber } from '../numbers';
import type { PrinterDevice } from '../printer-status';
import { type BarcodeSource, isDateField, resolveOrderedFieldValues } from './barcode-data';
import {
  hasValidStructure,
  type MarkdownBarcodeField,
  type MarkdownBarcodeFormat,
} from './barcode-format';
import { usesOrderedBarcodeFormat } from './barcode-layout';
import { barcodeUpc, isSoldByWeight } from './item';

/** The key of a message, and its parameters. */
export type Problem = [key: string, params?: TextParams];

const FIELD_REQUIRED = 'ImsTask.Markdown.PrintValidation.fieldRequired';
const DIGITS = /^\d+$/;

/** The first problem that prevents printing the label. */
export function validatePrintData(
  source: BarcodeSource | undefined,
  printer: PrinterDevice | undefined,
): Problem | undefined {
  if (!source) return ['ImsTask.Markdown.PrintValidation.itemRequired'];
  const { item, symbology } = source;
  if (!printer?.status || !printer.macAddress)
    return ['ImsTask.Markdown.PrintValidation.printerRequired'];
  if (!isCount(item.printCounts)) return ['ImsTask.Markdown.PrintValidation.quantityInvalid'];
  if ((readNumber(item.markdownPrice) ?? 0) <= 0)
    return ['ImsTask.Markdown.PrintValidation.priceInvalid'];
  // An unreadable price becomes -1 and is refused, which keeps it apart from a real 0, allowed for
  // items not sold by weight.
  const regularPrice = readNumber(item.showRetailPrice) ?? -1;
  // A typed code does not include the total price of a package sold by weight.
  if (regularPrice < 0 || (!regularPrice && isSoldByWeight(item)))
    return ['ImsTask.Markdown.PrintValidation.regularPriceInvalid'];
  if (usesOrderedBarcodeFormat(symbology)) return orderedFormatProblem(source);
  // Both are needed: the item's own UPC and the code that goes into the barcode.
  const hasCodes = String(item.upc ?? '').trim() && barcodeUpc(item);
  return hasCodes ? undefined : [FIELD_REQUIRED, { field: 'UPC' }];
}

function orderedFormatProblem({ item, format }: BarcodeSource): Problem | undefined {
  if (!format) return ['ImsTask.Markdown.PrintValidation.formatNotReady'];
  if (!hasValidStructure(format.fields)) return ['ImsTask.Markdown.PrintValidation.formatInvalid'];
  if (format.barcodeType === 'Delimited' && !isValidDelimiter(format.delimiter))
    return ['ImsTask.Markdown.PrintConfig.barcodeDelimiterInvalid'];
  // Resolved after the structure is known to be valid. The fields are then checked in format
  // order, so the first bad one is reported.
  const values = resolveOrderedFieldValues(item, format);
  for (const field of format.fields) {
    // A field without a value becomes empty text and is reported as required.
    const key = fieldProblem(field, values.get(field.name) ?? '', format);
    if (key) return [key, { field: field.name, length: field.length, delimiter: format.delimiter }];
  }
  return undefined;
}

function fieldProblem(
  { name, length }: MarkdownBarcodeField,
  value: string,
  { barcodeType, delimiter }: MarkdownBarcodeFormat,
): string | undefined {
  if (!value) return FIELD_REQUIRED;
  // Must come before the comparison below, which needs a usable length.
  if (!isCount(length)) return 'ImsTask.Markdown.PrintValidation.fieldLengthInvalid';
  if (value.length > length) return 'ImsTask.Markdown.PrintValidation.fieldTooLong';
  // "12-5" is refused in a fixed format but may pass in a delimited one, where the value must not
  // contain the delimiter.
  if (barcodeType === 'Fixed' && !DIGITS.test(value))
    return 'ImsTask.Markdown.PrintValidation.fixedDigitsOnly';
  if (barcodeType === 'Delimited' && value.includes(delimiter))
    return 'ImsTask.Markdown.PrintValidation.delimiterConflict';
  if (isDateField(name) && !isValidPackDate(value))
    return 'ImsTask.Markdown.PrintValidation.dateInvalid';
  // Both tests are needed: the digits rule out "2.5" and "1e3", and the comparison rules out
  // "000".
  if (name === 'NewQuantity' && !(DIGITS.test(value) && Number(value) > 0))
    return 'ImsTask.Markdown.PrintValidation.fieldValueInvalid';
  return undefined;
}
