/*
 * Shows a question's text either as plain interpolated text or, if it contains "<" or "&", as HTML
 * through the pipe. The test looks only for these characters, so "Salt & pepper" takes the HTML
 * way too. That way also sets the host class that lays number and text side by side. Missing
 * content counts as empty plain text.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { HtmlPipe } from '@app/pipes/html.pipe';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** The text of a question with its number and its required mark. */
@Component({
  selector: 'app-question-text',
  imports: [HtmlPipe, TranslatePipe],
  host: { '[class.markup]': 'hasMarkup()' },
  template: `
    @if (hasMarkup()) {
      @if (number()) {
        <span>{{ number() }}&ngsp;</span>
      }
      <span class="text" [innerHTML]="content() | html"></span>
    } @else {
      {{ number() }} {{ content() }}
    }
    @if (required()) {
      <span class="error" role="img" [attr.aria-label]="'common.required' | translate">*</span>
    }
  `,
  styles: `
    :host {
      display: block;
      overflow-wrap: break-word;
    }
    :host(.markup) {
      display: flex;
      gap: 4px;
    }
    .text {
      min-width: 0;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class QuestionText {
  readonly content = input.required<string | null | undefined>();
  /**
   * Optional: the HTML way leaves out the number's element when it is null or empty, and the plain
   * way prints nothing for null.
   */
  readonly number = input<string | null>();
  readonly required = input<boolean>();

  /** Most texts have none, and sanitizing builds a document for each. */
  protected readonly hasMarkup = computed(() => /[<&]/.test(this.content() ?? ''));
}
