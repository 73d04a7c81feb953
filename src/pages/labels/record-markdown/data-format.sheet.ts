/*
 * Turns each action on the ordered fields, such as a new delimiter, an edit, a removal or a move,
 * into a function from the old format to a new one. These functions are applied to the store's own
 * signal, so whatever is computed from the format follows at once, before anything is saved. Only
 * `save` sends the format to the server, and it closes the sheet with true when that succeeds.
 * Edits that are still unsaved when the sheet closes remain in the store, and the opener has to
 * discard them.
 */
import {
  afterNextRender,
  Component,
  computed,
  inject,
  Injector,
  input,
  type Signal,
} from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonReorder } from '@ionic/angular/ion-reorder';
import { IonReorderGroup } from '@ionic/angular/ion-reorder-group';
import type { ReorderEndCustomEvent } from '@ionic/core/components';
import { addIcons } from 'ionicons';
import { ellipsisHorizontal, lockClosedOutline, reorderTwoOutline } from 'ionicons/icons';
import { text } from '@app/common/text';
import { type BarChoice, ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { LoadingRows } from '@app/components/controls/list-state/loading-rows';
import { TryAgain } from '@app/components/controls/list-state/try-again';
import { recordActions } from '@app/components/controls/record-actions';
import { SelectOnFocus } from '@app/components/controls/select-on-focus';
import { isValidDelimiter } from '@app/domain/barcodes/markdown-barcode-layout';
import {
  type BarcodeType,
  type MarkdownBarcodeField,
  type MarkdownBarcodeFormat,
  withEditedField,
  withMovedField,
  withNewField,
  withoutField,
} from '@app/domain/labels/markdown/barcode-format';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { Sheet, Sheets } from '@app/providers/ui/sheets';
import { UiTool } from '@app/providers/ui/ui-tool';
import { FieldEditorSheet } from './field-editor.sheet';
import { FormatStore } from './format-store';

/** Edits the fields that a QR or PDF417 barcode carries, and saves them for the whole company. */
@Component({
  selector: 'app-data-format',
  imports: [
    ChoiceBar,
    IonIcon,
    IonReorder,
    IonReorderGroup,
    LoadingRows,
    SelectOnFocus,
    TranslatePipe,
    TryAgain,
  ],
  templateUrl: './data-format.sheet.html',
  styles: `
    .row {
      position: relative;
      min-height: 56px;
      padding-block: 4px;
      background: var(--ion-background-color);
    }
    .row > .tag {
      min-width: 44px;
    }
    .data {
      overflow-wrap: anywhere;
    }
  `,
})
export class DataFormatSheet extends Sheet<true> {
  private readonly injector = inject(Injector);
  private readonly sheets = inject(Sheets);
  private readonly uiTool = inject(UiTool);

  readonly store = input.required<FormatStore>();
  readonly symbology = input.required<string>();
  /** What the shown item's barcode would carry. */
  readonly preview = input.required<Signal<string>>();

  protected readonly format = computed(() => this.store().format());
  protected readonly types: BarChoice<BarcodeType>[] = [
    { value: 'Fixed', label: text('ImsTask.Markdown.PrintConfig.barcodeTypeFixed') },
    { value: 'Delimited', label: text('ImsTask.Markdown.PrintConfig.barcodeTypeDelimited') },
  ];

  constructor() {
    super();
    addIcons({ ellipsisHorizontal, lockClosedOutline, reorderTwoOutline });
    // The check is passed as a function because `store` is a required input, which cannot be read
    // while the constructor runs. Undoing an edit by hand makes the format equal to the server's
    // again, and then nothing counts as unsaved.
    holdsUnsaved(() => this.store().canSave());
  }

  /** The field may be empty while it has the focus; the format keeps its last valid delimiter. */
  protected typeDelimiter(field: HTMLInputElement): void {
    const delimiter = field.value.charAt(0);
    if (!delimiter) return;
    if (isValidDelimiter(delimiter)) this.change((format) => ({ ...format, delimiter }));
    else this.uiTool.warn('ImsTask.Markdown.PrintConfig.barcodeDelimiterInvalid');
    // Writes the format's own delimiter back, which drops extra characters and, after a refused
    // one, shows the last accepted delimiter again. Selecting it lets the next key replace it; a
    // second character typed behind it would be ignored, as only the first is read.
    field.value = this.format().delimiter;
    field.select();
  }

  /**
   * Without a field it adds a new one; with a field it replaces that one.
   */
  protected async edit(field?: MarkdownBarcodeField): Promise<void> {
    const entry = await this.sheets.open(FieldEditorSheet, {
      type: this.format().barcodeType,
      field,
    });
    // No entry came back, so the format stays as it was.
    if (!entry) return;
    this.change((format) =>
      field ? withEditedField(format, field, entry) : withNewField(format, entry),
    );
  }

  protected offerActions(field: MarkdownBarcodeField): Promise<void> {
    // Removes the field from the edited format only; the server keeps it until `save`.
    const remove = () => this.change((format) => withoutField(format, field));
    return this.uiTool.menu(
      field.name,
      recordActions(() => this.edit(field), remove),
    );
  }

  protected drop({ detail }: ReorderEndCustomEvent): void {
    // Ionic must not move the elements: the list is rendered again from the fields.
    detail.complete(false);
    this.change((format) => withMovedField(format, detail.from, detail.to));
  }

  /** Moving the row takes the focus from its handle. */
  protected moveByKey({ target }: Event, from: number, to: number): void {
    this.change((format) => withMovedField(format, from, to));
    // The focus can be set only once the row has been rendered in its new place. The injector is
    // passed because an event handler runs outside an injection context, where `afterNextRender`
    // would throw.
    afterNextRender(() => (target as HTMLElement).focus(), { injector: this.injector });
  }

  protected async save(): Promise<void> {
    // After a failed save the sheet stays open and the edits stay in the store, so the user can
    // correct them and try again.
    if (!(await this.store().save())) return;
    this.uiTool.toast('ImsTask.Markdown.PrintConfig.saved');
    this.confirm(true);
  }

  /**
   * An edit must return a new format and leave the old one untouched. The signal compares by
   * reference, and the store's snapshot can be the very same object, so a change in place would
   * alter both and go unnoticed.
   */
  private change(edit: (format: MarkdownBarcodeFormat) => MarkdownBarcodeFormat): void {
    this.store().format.update(edit);
  }
}
