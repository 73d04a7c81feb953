/*
 * Builds the primal of a cutting test and sets the `ifModify` flags that tell which fields are
 * still open to the user. A scanned primal starts as an empty one, receives the product data of
 * its lookup and then the values of its label. Locking comes last, after the check of the step.
 * Each function returns a new record, so the one passed in stays as it was.
 */
import type { BarcodeEvent } from '@app/domain/barcodes/barcode-event';
import { gs1Value, labelWeight } from '../case-labels/label-data';
import { formatLabelDate } from '../case-labels/pack-date';
import { type YieldItemInfo, type YieldRecord, YieldStep } from './record';

/** A new primal for manual entry. */
export function emptyPrimal(): YieldRecord {
  return {
    upc: '',
    itemName: '',
    lot: '',
    itemId: '',
    text: '',
    vendor: '',
    establishmentNumber: '',
    weight: '',
    format: '',
    retailCutMap: '',
    orgTypeId: '',
    timestamp: Date.now(),
    sourcePage: YieldStep.FIFTH,
    taskCutDatas: null,
    ifManually: true,
    ifModifyGtin: true,
  };
}

export function scannedPrimal(info: YieldItemInfo, code: BarcodeEvent): YieldRecord {
  const { gtin, serial, establishment, prodDate } = info.extra ?? {};
  // The spread must come first: the fields below replace the manual defaults and the open flags
  // that `withProduct` sets. Only an explicit false in `canModifyWeight` closes the weight; null
  // or undefined leaves it open.
  return {
    ...withProduct(emptyPrimal(), info, code),
    upc: gs1Value(gtin),
    lot: gs1Value(serial),
    establishmentNumber: gs1Value(establishment),
    date: gs1Value(prodDate) && formatLabelDate(prodDate),
    sourcePage: YieldStep.SECOND,
    ifManually: false,
    ifModifyEstablishmentNumber: !gs1Value(establishment),
    ifModifyWeight: info.canModifyWeight !== false,
  };
}

/** The primal with the server's data for its GTIN. The user types the other fields. */
export function withProduct(
  record: YieldRecord,
  info: YieldItemInfo,
  { text, format }: BarcodeEvent,
): YieldRecord {
  const itemName = gs1Value(info.extra?.prodName);
  const vendor = gs1Value(info.extra?.vendor);
  // GTIN, lot and establishment number stay as they are in the record. Of two retail cuts with the
  // same `itemId`, the later one wins.
  return {
    ...record,
    text,
    format,
    itemName,
    vendor,
    itemId: info.itemId,
    orgTypeId: info.orgTypeId,
    weight: labelWeight(info),
    retailCutMap: Object.fromEntries((info.retailCut ?? []).map((cut) => [cut.itemId, cut])),
    ifModifyGtin: false,
    ifModifyVendor: !vendor,
    ifModifyItemName: !itemName,
    ifModifyEstablishmentNumber: true,
    ifModifyWeight: true,
  };
}

/** The primal once its step's check has passed. That of a scanned one ignores the vendor, who may still be missing. */
export function lockedPrimal(record: YieldRecord): YieldRecord {
  // An empty vendor stays open because `checkReadyForCuts` still asks for it.
  return {
    ...record,
    ifModifyGtin: false,
    ifModifyVendor: !record.vendor,
    ifModifyItemName: false,
    ifModifyEstablishmentNumber: false,
    ifModifyLot: false,
    ifModifyDate: false,
    ifModifyWeight: false,
  };
}
