/*
 * Shows the rich text editor twice, once empty and once with a quoted message, each bound to its
 * own form control.
 */
import { Component } from '@angular/core';
import { FormControl } from '@angular/forms';
import { RichTextEditor } from '@app/components/controls/rich-text-editor/rich-text-editor';

/**
 * Begins with a line break, which leaves an empty line above the quote.
 */
const REPLY = '<br><blockquote><b>Luis Herrera</b> wrote:<br>Cooler 3 is free.</blockquote>';

@Component({
  selector: 'app-rich-text-editor-demo',
  imports: [RichTextEditor],
  template: `
    <app-rich-text placeholderText="Message" [formControlItem]="empty" />
    <app-rich-text label="Reply" [formControlItem]="reply" />
  `,
})
export class RichTextEditorDemo {
  protected readonly empty = new FormControl<string | null>(null);
  protected readonly reply = new FormControl<string | null>(REPLY);
}
