/*
 * Declares types alone, with nothing left at run time. Each key is the path of a server operation,
 * and its `Call` pairs what is sent with what comes back, so a new operation needs an entry with
 * both.
 */
import type { Call, NoArguments } from '@app/domain/portal/services';
import type { UpcLookupRecord } from '@app/domain/production/item';
import type { ImsReply, ItemReply } from '@app/domain/production/operations';
import type { BarcodeType, SentBarcodeFormat } from './markdown/barcode-format';
import type { MarkdownInfo } from './markdown/item';
import type { MarkdownActivity } from './markdown/report';
import type { OverPrintedRecord } from './over-printed';
import type { PriceChangeInfo } from './price-change/item';

/**
 * `data` can be missing, null or lack some fields, so a reply doesn't prove a complete format;
 * code that reads it has to check each field.
 */
export interface BarcodeFormatReply extends ImsReply {
  data?: Partial<SentBarcodeFormat> | null;
}

/** The operations for labels; their paths are below "/mob". */
export interface LabelOperations {
  'item/upc/markdown': Call<UpcLookupRecord, ItemReply<MarkdownInfo>>;
  'item/upc/price-change': Call<UpcLookupRecord, ItemReply<PriceChangeInfo>>;
  /** The reply can have any format in which the layout was ever stored. */
  'markdown/print-config': Call<NoArguments, ImsReply & { data?: object | null }>;
  'markdown/barcode-format': Call<{ barcodeType: BarcodeType }, BarcodeFormatReply>;
  'markdown/barcode-format/save': Call<SentBarcodeFormat, BarcodeFormatReply>;
  'markdown/activity': Call<MarkdownActivity, ImsReply & { mdReferenceId?: number | string }>;
  'item/record/submit-20': Call<OverPrintedRecord, ImsReply>;
}
