import { Type } from '@angular/core';
import { FormDemo } from './form.demo';
import { TaskAttachmentDemo } from './task-attachment.demo';
import { DocumentViewerDemo } from './document-viewer.demo';
import { ChoicesDemo } from './choices.demo';
import { OverlaysDemo } from './overlays.demo';
import { IlvoDemo } from './ilvo.demo';
import { ListStateDemo } from './list-state.demo';
import { DatePickerBoxDemo } from './date-picker-box.demo';
import { NumberPadDemo } from './number-pad.demo';
import { RichTextEditorDemo } from './rich-text-editor.demo';
import { QuickLinksDemo } from './quick-links.demo';
import { SelectSearchableDemo } from './select-searchable.demo';
import { FingerSignatureDemo } from './finger-signature.demo';
import { TemperatureDemo } from './temperature.demo';
import { ZplPreviewDemo } from './zpl-preview.demo';
import { BarcodeReaderDemo } from './barcode-reader.demo';
import { BluethermDemo } from './bluetherm.demo';
import { CalendarDemo } from './calendar.demo';
import { PrinterDemo } from './printer.demo';
import { SpeechCommandsDemo } from './speech-commands.demo';
import { CardFrameDemo } from './card-frame.demo';
import { AvailabilityDemo } from './availability.demo';
import { RequestSheetsDemo } from './request-sheets.demo';
import { PiecesDemo } from './pieces.demo';

/** The demos of the kit page, in its order. A control brings its demo in a file beside it and a line here. */
export const DEMOS: readonly { name: string; component: Type<unknown> }[] = [
  { name: 'Pieces of the look', component: PiecesDemo },
  { name: 'Cards of the home', component: CardFrameDemo },
  { name: 'Choices', component: ChoicesDemo },
  { name: 'Questions, menus and toasts', component: OverlaysDemo },
  { name: 'Searchable select', component: SelectSearchableDemo },
  { name: 'Dates and times', component: DatePickerBoxDemo },
  { name: 'Availability', component: AvailabilityDemo },
  { name: 'Sheets of requests', component: RequestSheetsDemo },
  { name: 'Number pad', component: NumberPadDemo },
  { name: 'Signature', component: FingerSignatureDemo },
  { name: 'Rich text', component: RichTextEditorDemo },
  { name: 'Quick links', component: QuickLinksDemo },
  { name: 'Lists and groups', component: ListStateDemo },
  { name: 'Ilvo', component: IlvoDemo },
  { name: 'Voice commands', component: SpeechCommandsDemo },
  { name: 'Barcodes', component: BarcodeReaderDemo },
  { name: 'Calendar', component: CalendarDemo },
  { name: 'Temperature probes', component: BluethermDemo },
  { name: 'Temperature capture', component: TemperatureDemo },
  { name: 'Label printers', component: PrinterDemo },
  { name: 'Label preview', component: ZplPreviewDemo },
  { name: 'Documents', component: DocumentViewerDemo },
  { name: 'Attachments', component: TaskAttachmentDemo },
  { name: 'Form fields', component: FormDemo },
];
