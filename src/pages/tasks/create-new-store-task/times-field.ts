/*
 * Edits the start and end of a task as one object in the times model. Simple edits are merged into
 * it, while switching between now and later also settles the times and may notify the parent.
 */
import { Component, model, output } from '@angular/core';
import { addDayToDate } from '@app/common/dates/calendar';
import { formatIonDateTime } from '@app/common/dates/control-texts';
import { CheckField } from '@app/components/controls/form-field/check-field';
import { CustomField } from '@app/components/controls/form-field/custom-field';
import { DatePickerBox } from '@app/components/controls/date-picker-box/date-picker-box';
import { TextField } from '@app/components/controls/form-field/text-field';
import { settle, StoreTaskTimes } from '@app/domain/tasks/store-task-times';
import { TranslatePipe } from '@app/pipes/translate.pipe';

const MAX_DAYS_AHEAD = 10;

/** The start of the task, either now or later, and its end as a time or as a duration. */
@Component({
  selector: 'app-times-field',
  imports: [CheckField, CustomField, DatePickerBox, TextField, TranslatePipe],
  templateUrl: './times-field.html',
  styles: `
    :host {
      display: grid;
      gap: 12px;
    }
    app-text-field {
      min-width: 0;
    }
  `,
})
export class TimesField {
  readonly times = model.required<StoreTaskTimes>();
  readonly startsLater = output();

  /**
   * Both limits are calculated once, when the field is created. On the 10th of a month they are
   * the 9th and the 20th.
   */
  protected readonly earliest = formatIonDateTime(addDayToDate(new Date(), -1));
  protected readonly latest = formatIonDateTime(addDayToDate(new Date(), MAX_DAYS_AHEAD));

  protected change(changes: Partial<StoreTaskTimes>): void {
    // Creates a new object for each edit, which CreateNewStoreTaskPage relies on to tell edited
    // times from those it has already sent.
    this.times.update((times) => ({ ...times, ...changes }));
  }

  protected startNow(startsNow: boolean): void {
    this.times.update((times) => settle({ ...times, startsNow }));
    // Emitted after the update, so a listener that reads the times already finds the later start.
    if (!startsNow) this.startsLater.emit();
  }
}
