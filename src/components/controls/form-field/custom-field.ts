import { Component, input } from '@angular/core';
import { isMissing } from '@app/common/blank';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { FormField } from './form-field';

/**
 * Adds the label, star and error of a field to its projected content: a choice bar, a list of attachments, a group of
 * fields with one rule. `<app-custom-field required [label]="…" [value]="photos()">…</app-custom-field>`
 */
@Component({
  selector: 'app-custom-field',
  imports: [TranslatePipe],
  host: {
    class: 'field',
    role: 'group',
    '[attr.aria-labelledby]': 'label() ? id : null',
    '[attr.aria-describedby]': 'errorId()',
  },
  template: `
    @if (label()) {
      <span [id]="id">
        {{ label() }}
        @if (hasStar()) {
          <span class="error" role="img" [attr.aria-label]="'common.required' | translate">*</span>
        }
      </span>
    }
    <ng-content />
    @if (message()) {
      <small class="error" role="alert" [id]="errorId()">{{ message() }}</small>
    }
  `,
})
export class CustomField extends FormField {
  /** What the control holds; only a required field needs it. */
  readonly value = input<unknown>();

  protected isEmpty(): boolean {
    return isMissing(this.value());
  }
}
