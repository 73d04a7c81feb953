import { Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';

export interface CaptureFact {
  label: string;
  /** Nothing is shown without it. */
  text: string | null | undefined;
}

/** The small print of a capture: what is measured, and with which probe. */
@Component({
  selector: 'app-capture-facts',
  imports: [TranslatePipe],
  template: `
    <dl>
      @for (fact of facts(); track fact.label) {
        @if (fact.text) {
          <dt>{{ fact.label | translate }}</dt>
          <dd>{{ fact.text }}</dd>
        }
      }
    </dl>
  `,
  styles: `
    :host {
      display: block;
    }
    dl {
      display: grid;
      grid-template-columns: auto 1fr;
      gap: 4px 12px;
      margin: 0;
    }
    dt {
      color: var(--muted);
    }
    dd {
      margin: 0;
      overflow-wrap: anywhere;
    }
  `,
})
export class CaptureFacts {
  readonly facts = input.required<readonly CaptureFact[]>();
}
