import {
  AfterViewInit,
  Component,
  ElementRef,
  input,
  output,
  viewChild,
  ViewEncapsulation,
} from '@angular/core';
import type { FormControl } from '@angular/forms';
import { sanitizeHtml } from '@app/common/sanitize-html';

const EMPTY = '<div></div>';

/** The body of a message: it keeps the formatting of what is quoted or pasted. An empty body is null. */
@Component({
  selector: 'app-rich-text',
  template: `
    <div
      #area
      contenteditable="true"
      role="textbox"
      aria-multiline="true"
      tabindex="0"
      [attr.aria-label]="label() || placeholderText()"
      [attr.data-placeholder-text]="placeholderText()"
      (focus)="focusEvent.emit(area)"
      (change)="synchronise()"
      (keyup)="synchronise()"
      (input)="synchronise()"
      (paste)="paste($event)"
    ></div>
  `,
  // The markup that is put into the area gets no attributes of this component.
  encapsulation: ViewEncapsulation.None,
  styles: `
    app-rich-text {
      display: block;
    }
    app-rich-text > [contenteditable] {
      height: 30vh;
      padding: 12px 14px;
      overflow: auto;
      /* Quoted markup keeps its styles, and must not reach out of the field. */
      contain: content;
      border: 1px solid var(--edge);
      border-radius: 8px;
      background: var(--ion-item-background);
      white-space: nowrap;
      user-select: text;

      &:empty::before {
        color: var(--hint);
        font-weight: 700;
        content: attr(data-placeholder-text);
      }
      img {
        max-width: 95%;
      }
    }
  `,
})
export class RichTextEditor implements AfterViewInit {
  /** The screen's own control. Its first value is shown; after that, only the editor changes it. */
  readonly formControlItem = input.required<FormControl<string | null>>();
  readonly placeholderText = input('');
  readonly label = input('');
  /** Gives the area each time it gets the focus, so that the screen can bring it into view. */
  readonly focusEvent = output<HTMLElement>();

  private readonly area = viewChild.required<ElementRef<HTMLElement>>('area');
  private known = '';

  get editor(): HTMLElement {
    return this.area().nativeElement;
  }

  ngAfterViewInit(): void {
    this.editor.innerHTML = sanitizeHtml(this.formControlItem().value ?? '');
    this.known = this.editor.innerHTML;
  }

  protected synchronise(): void {
    const { editor } = this;
    if (editor.innerHTML === this.known) return;
    const isBlank = !/[^\r\n ]/.test(editor.textContent) && !editor.querySelector('img');
    if (isBlank) editor.innerHTML = EMPTY;
    this.known = editor.innerHTML;
    this.formControlItem().setValue(isBlank ? null : sanitizeHtml(this.known));
  }

  /** What other apps put on the clipboard is cleaned before it is part of the page. */
  protected paste(event: ClipboardEvent): void {
    const markup = event.clipboardData?.getData('text/html');
    if (!markup) return;
    event.preventDefault();
    // The only way of inserting that the user can undo.
    document.execCommand('insertHTML', false, sanitizeHtml(markup));
  }
}
