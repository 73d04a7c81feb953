import { Type } from '@angular/core';
import { TextFieldDemo } from '@app/components/form-field/text-field.demo';
import { TaskAttachmentDemo } from '@app/components/attachment-manager/task-attachment.demo';
import { DocumentViewerDemo } from '@app/components/document-viewer/document-viewer.demo';
import { ChoicesDemo } from '@app/components/choices.demo';
import { IlvoDemo } from '@app/components/ilvo/ilvo.demo';
import { ListStateDemo } from '@app/components/list-state/list-state.demo';
import { DatePickerBoxDemo } from '@app/components/date-picker-box/date-picker-box.demo';
import { NumberPadDemo } from '@app/components/number-pad/number-pad.demo';
import { RichTextEditorDemo } from '@app/components/rich-text-editor/rich-text-editor.demo';
import { QuickLinksDemo } from '@app/components/quick-links/quick-links.demo';
import { SelectSearchableDemo } from '@app/components/searchable-select/select-searchable.demo';
import { FingerSignatureDemo } from '@app/components/signature-pad/finger-signature.demo';
import { TemperatureDemo } from '@app/components/temperature-capture/temperature.demo';
import { ZplPreviewDemo } from '@app/components/zpl-preview/zpl-preview.demo';
import { BarcodeReaderDemo } from '@app/providers/barcode-reader.demo';
import { BluethermDemo } from '@app/providers/bluetherm.demo';
import { CalendarDemo } from '@app/providers/calendar.demo';
import { PrinterDemo } from '@app/providers/printer.demo';
import { SpeechCommandsDemo } from '@app/providers/speech-commands.demo';
import { CardFrameDemo } from '@app/widgets/shared/card-frame.demo';
import { PiecesDemo } from './pieces.demo';

/** What the page shows, in its order. A control brings its demo in a file beside it and a line here. */
export const DEMOS: readonly { name: string; component: Type<unknown> }[] = [
  { name: 'Pieces of the look', component: PiecesDemo },
  { name: 'Cards of the home', component: CardFrameDemo },
  { name: 'Choices', component: ChoicesDemo },
  { name: 'Searchable select', component: SelectSearchableDemo },
  { name: 'Dates and times', component: DatePickerBoxDemo },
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
  { name: 'Form fields', component: TextFieldDemo },
];
