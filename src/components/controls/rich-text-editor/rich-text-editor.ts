import {
  AfterViewInit,
  Component,
  DestroyRef,
  ElementRef,
  inject,
  input,
  output,
  viewChild,
  ViewEncapsulation,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { FormControl } from '@angular/forms';
import { sanitizeEditedHtml, sanitizeHtml } from '@app/common/sanitize-html';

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
      (click)="$event.preventDefault()"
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
  /** The screen's own control. */
  readonly formControlItem = input.required<FormControl<string | null>>();
  readonly placeholderText = input('');
  readonly label = input('');
  /** Gives the area each time it gets the focus, so that the screen can bring it into view. */
  readonly focusEvent = output<HTMLElement>();

  private readonly destroyRef = inject(DestroyRef);
  private readonly area = viewChild.required<ElementRef<HTMLElement>>('area');
  private known = '';
  /** The value of the control that the area shows. */
  private shown: string | null = null;

  get editor(): HTMLElement {
    return this.area().nativeElement;
  }

  ngAfterViewInit(): void {
    const control = this.formControlItem();
    this.show(control.value);
    control.valueChanges.pipe(takeUntilDestroyed(this.destroyRef)).subscribe((value) => {
      if (value !== this.shown) this.show(value);
    });
  }

  protected synchronise(): void {
    const { editor } = this;
    if (editor.innerHTML === this.known) return;
    const isBlank = !/[^\r\n ]/.test(editor.textContent) && !editor.querySelector('img');
    if (isBlank) editor.innerHTML = EMPTY;
    this.known = editor.innerHTML;
    this.shown = isBlank ? null : sanitizeEditedHtml(this.known);
    this.formControlItem().setValue(this.shown);
  }

  private show(body: string | null): void {
    this.shown = body;
    this.editor.innerHTML = sanitizeEditedHtml(body ?? '');
    this.known = this.editor.innerHTML;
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
