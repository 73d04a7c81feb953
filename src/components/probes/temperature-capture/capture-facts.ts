import { Component, input } from '@angular/core';
import { TranslatePipe } from '@app/pipes/translate.pipe';

export interface CaptureFact {
  label: string;
  /** Nothing is shown without it. */
  text: string | null | undefined;
}

/** The small print of a capture: what is measured, and with which probe. */
@Component({
  selector: 'dl[captureFacts]',
  imports: [TranslatePipe],
  host: { class: 'facts' },
  template: `
    @for (fact of captureFacts(); track fact.label) {
      @if (fact.text) {
        <dt>{{ fact.label | translate }}</dt>
        <dd>{{ fact.text }}</dd>
      }
    }
  `,
})
export class CaptureFacts {
  readonly captureFacts = input.required<readonly CaptureFact[]>();
}
