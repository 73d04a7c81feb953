/*
 * Edits a draft of one field's name and width and hands it back to the opener as an entry; it
 * changes no format itself. The two draft signals start from the given field, or empty for a new
 * one, and the text boxes write to them. `apply` checks the draft and closes the sheet only if no
 * problem is found.
 */
import { Component, inject, input, linkedSignal } from '@angular/core';
import { TextField } from '@app/components/controls/form-field/text-field';
import {
  type BarcodeType,
  type FieldEntry,
  fieldEntryProblem,
  type MarkdownBarcodeField,
} from '@app/domain/labels/markdown/barcode-format';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { Sheet } from '@app/providers/ui/sheets';
import { UiTool } from '@app/providers/ui/ui-tool';

/** The name of a field of the barcode data, and in a fixed format its width. */
@Component({
  selector: 'app-field-editor',
  imports: [TextField, TranslatePipe],
  template: `
    <section>
      <h2>
        {{
          (field()
            ? 'ImsTask.Markdown.PrintConfig.editField'
            : 'ImsTask.Markdown.PrintConfig.addField'
          ) | translate
        }}
      </h2>
      <app-text-field
        [label]="'ImsTask.Markdown.PrintConfig.fieldName' | translate"
        [(value)]="name"
      />
      @if (type() === 'Fixed') {
        <app-text-field
          keyboard="numeric"
          [maxLength]="3"
          [label]="'ImsTask.Markdown.PrintConfig.fieldWidth' | translate"
          [(value)]="length"
        />
      }
      <div class="choices">
        <button type="button" class="btn" (click)="cancel()">
          {{ 'common.cancel' | translate }}
        </button>
        <button type="button" class="btn primary" (click)="apply()">
          {{ 'common.ok' | translate }}
        </button>
      </div>
    </section>
  `,
})
export class FieldEditorSheet extends Sheet<FieldEntry> {
  private readonly uiTool = inject(UiTool);

  readonly type = input.required<BarcodeType>();
  /** Undefined for a new field. */
  readonly field = input<MarkdownBarcodeField>();

  protected readonly name = linkedSignal(() => this.field()?.name ?? '');
  /**
   * Held as text for the text box: a length of 12 becomes "12", and a missing one becomes an empty
   * text rather than "undefined". Like the name, it starts again from the field if that input
   * changes.
   */
  protected readonly length = linkedSignal(() => String(this.field()?.length ?? ''));

  constructor() {
    super();
    holdsUnsaved(() => {
      // These defaults match the starting values of the drafts, so an untouched sheet for a new
      // field does not count as changed.
      const { name = '', length = '' } = this.field() ?? {};
      return this.name() !== name || this.length() !== String(length);
    });
  }

  protected apply(): void {
    // In a delimited format the width box is hidden, but the width is still part of the entry, so
    // one that the field already had is passed on.
    const entry = { name: this.name(), length: this.length() };
    const problem = fieldEntryProblem(entry, this.type());
    if (problem) this.uiTool.warn(problem);
    else this.confirm(entry);
  }
}
