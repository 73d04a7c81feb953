import { Component, computed, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronForward } from 'ionicons/icons';
import { configurationText } from '@app/common/app-state';
import { formatDateWithFormat } from '@app/common/dates/display';
import { serverLevel } from '@app/common/server-level';
import { text } from '@app/common/text';
import { DatePickerBox } from '@app/components/controls/date-picker-box/date-picker-box';
import { CheckField } from '@app/components/controls/form-field/check-field';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { TextField } from '@app/components/controls/form-field/text-field';
import { endDateError, weekdaySpan } from '@app/domain/requests/form-period';
import { type FormState, isOn, isReasonOptional, shownRows } from '@app/domain/requests/form-rules';
import { rangeText } from '@app/domain/requests/range-text';
import type { ChoiceValue } from '@app/domain/requests/request-form';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Pages } from '@app/providers/navigation/pages';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { AvailabilityDays } from './availability-days';
import { DayBoxes } from './day-boxes';
import { GigFields } from './gig-fields';
import { PaidHours } from './paid-hours';
import { PunchList } from './punch-list';
import { RequestDraft } from './request-draft';

const LEVEL_OF_ALL_DAY_SETTING = 14;

/** The rows that the table of kinds gives a form. */
@Component({
  selector: 'app-form-rows',
  imports: [
    AvailabilityDays,
    CheckField,
    ChoiceField,
    DatePickerBox,
    DayBoxes,
    GigFields,
    IonIcon,
    PaidHours,
    PunchList,
    TextField,
    TranslatePipe,
  ],
  host: { class: 'rows' },
  templateUrl: './form-rows.html',
})
export class FormRows {
  private readonly pages = inject(Pages);
  private readonly showsReasons = inject(AppDataService).getBoolean('SHOW_REQUEST_REASON', true);
  private readonly showsAllDay =
    serverLevel() < LEVEL_OF_ALL_DAY_SETTING ||
    isOn(configurationText('MOBILE_SCHEDULE_SHOW_ALL_DAY'));
  protected readonly draft = inject(RequestDraft);

  readonly state = input.required<FormState>();

  protected readonly rows = computed(() => {
    const { showsReasons, showsAllDay } = this;
    return shownRows(this.state(), { showsReasons, showsAllDay, isAllDay: this.draft.isAllDay() });
  });
  protected readonly endError = computed(() =>
    text(endDateError(this.state().kind, this.draft.period())),
  );
  protected readonly reasons = computed(() => {
    const { form } = this.state();
    const none = isReasonOptional(form)
      ? [{ label: text('sollant.filter.none'), value: null }]
      : [];
    return [...none, ...(form.reasonItems ?? [])];
  });
  protected readonly ranges = computed(() =>
    (this.state().form.dayTimeRanges ?? []).map(
      (range) => `${range.dayStr ?? ''} ${rangeText(range)}`,
    ),
  );
  protected readonly weekdays = computed(() =>
    weekdaySpan(this.draft.period())
      .map((day) => formatDateWithFormat(day, 'EEE'))
      .join(', '),
  );

  constructor() {
    addIcons({ chevronForward });
  }

  protected setAllDay(isAllDay: boolean): void {
    this.draft.isAllDay.set(isAllDay);
    if (isAllDay) this.draft.change({ dayTimeRanges: [] });
  }

  protected chooseReason(reasonId: ChoiceValue | undefined): void {
    this.draft.change({ reasonId: reasonId === '' ? null : reasonId });
  }

  protected async openRanges(): Promise<void> {
    const { start: startDate, end: endDate } = this.draft.period();
    const form = this.draft.outgoing();
    // A new range begins with every weekday of the period.
    const selectedDayIndexArray = form.selectableDayList?.map(({ value }) => value);
    const edited = await this.pages.open('day-modifier', {
      requestData: { ...form, selectedDayIndexArray },
      startDate,
      endDate,
      newTitle: this.draft.name(),
    });
    if (edited) this.draft.take(edited);
  }

  protected async openRecurrence(): Promise<void> {
    const edited = await this.pages.open('request-rotation', {
      requestData: this.draft.outgoing(),
    });
    if (edited) this.draft.take(edited);
  }
}
