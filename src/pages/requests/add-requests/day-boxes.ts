/*
 * Draws a check box for each selectable day of the shared draft. A tick is not kept here: it goes
 * back to the draft as a new list, and the boxes follow the form.
 */
import { Component, inject, input } from '@angular/core';
import { CheckField } from '@app/components/controls/form-field/check-field';
import type { SelectableDay } from '@app/domain/requests/request-form';
import { RequestDraft } from './request-draft';

/** A box for each day that the form offers. */
@Component({
  selector: 'app-day-boxes',
  imports: [CheckField],
  host: { class: 'field', role: 'group', '[attr.aria-label]': 'label()' },
  template: `
    <span>{{ label() }}</span>
    <div>
      @for (day of draft.form().selectableDayList; track $index) {
        <app-check-field
          [label]="day.label"
          [disabled]="draft.isLocked()"
          [value]="day.noSelectionOption"
          (valueChange)="tick(day, $event)"
        />
      }
    </div>
  `,
  styles: 'div { display: grid; grid-template-columns: repeat(auto-fill, minmax(15rem, 1fr)); }',
})
export class DayBoxes {
  protected readonly draft = inject(RequestDraft);

  readonly label = input.required<string>();

  protected tick(day: SelectableDay, noSelectionOption: boolean): void {
    // Finds the day by object identity, so days with the same label stay apart. The other days
    // keep their objects, and the old list is left unchanged.
    const selectableDayList = this.draft
      .form()
      .selectableDayList?.map((one) => (one === day ? { ...one, noSelectionOption } : one));
    this.draft.change({ selectableDayList });
  }
}
