/*
 * Works out which rows of a request form are visible and which texts and errors stand beside them,
 * as signals derived from the `state` input and the shared `RequestDraft`. Edits go back into the
 * draft, and whatever read it is computed again, so nothing is copied into this component. Two
 * handlers hand the outgoing form to another page and wait; a reply is applied to the draft, and
 * an empty one leaves the draft as it was.
 */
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
import { CustomField } from '@app/components/controls/form-field/custom-field';
import { TextField } from '@app/components/controls/form-field/text-field';
import { endDateError, weekdaySpan } from '@app/domain/requests/form-period';
import { type FormState, isOn, isReasonOptional, shownRows } from '@app/domain/requests/form-rules';
import { rangeText } from '@app/domain/requests/range-text';
import type { ChoiceValue } from '@app/domain/requests/request-form';
import type { DayTimeRange } from '@app/domain/schedule/day-time-range';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Pages } from '@app/providers/navigation/pages';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { AvailabilityDays } from './availability-days';
import { DayBoxes } from './day-boxes';
import { GigFields } from './gig-fields';
import { PaidHours } from './paid-hours';
import { PunchList } from './punch-list';
import { RequestDraft } from './request-draft';

const MIN_LEVEL_FOR_ALL_DAY_SETTING = 14;

/** The rows that `REQUEST_KINDS` gives the form. */
@Component({
  selector: 'app-form-rows',
  imports: [
    AvailabilityDays,
    CheckField,
    ChoiceField,
    CustomField,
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
  /**
   * Read once when the component is created; a later change of the setting shows only in a new
   * instance.
   */
  private readonly showsReasons = inject(AppDataService).getBoolean('SHOW_REQUEST_REASON', true);
  /**
   * Below level 14 this is true without a look at the setting; from 14 on the setting decides.
   * Level 13 gives true whatever is configured, level 14 only if the value counts as on.
   */
  private readonly showsAllDay =
    serverLevel() < MIN_LEVEL_FOR_ALL_DAY_SETTING ||
    isOn(configurationText('MOBILE_SCHEDULE_SHOW_ALL_DAY'));
  protected readonly draft = inject(RequestDraft);

  readonly state = input.required<FormState>();

  /**
   * Follows `state` and the draft's all-day switch. The two settings are plain fields, so they are
   * passed along but cannot trigger a new computation.
   */
  protected readonly rows = computed(() => {
    const { showsReasons, showsAllDay } = this;
    return shownRows(this.state(), { showsReasons, showsAllDay, isAllDay: this.draft.isAllDay() });
  });
  protected readonly endError = computed(() =>
    text(endDateError(this.state().kind, this.draft.period())),
  );
  /**
   * The choice with the value null comes first, and only where the form lets the reason be left
   * out. Without `reasonItems` the list holds that choice alone, or nothing.
   */
  protected readonly reasons = computed(() => {
    const { form } = this.state();
    const none = isReasonOptional(form)
      ? [{ label: text('sollant.filter.none'), value: null }]
      : [];
    return [...none, ...(form.reasonItems ?? [])];
  });
  protected readonly ranges = computed(() => this.texts(this.state().form.dayTimeRanges ?? []));
  /**
   * Both conditions are needed: when the `allDay` row is not shown, missing hours give no message
   * here.
   */
  protected readonly hoursError = computed(() =>
    this.draft.lacksHours() && this.rows().includes('allDay') ? text('requestForm.hoursOrDay') : '',
  );
  /** "Mon, Tue · All day"; for a period without an end, only "All day". */
  protected readonly wholeDays = computed(() => {
    // Missing hours come first, so the text asks for a choice and does not claim whole days.
    if (this.draft.lacksHours()) return text('task.taskQuestionList.Chooseitem');
    const period = this.draft.period();
    const days = period.end ? weekdaySpan(period) : [];
    const names = days.map((day) => formatDateWithFormat(day, 'EEE')).join(', ');
    // Without an end `names` is an empty string. The filter drops it, so no separator stands
    // before the remaining text.
    return [names, text('additionalTranslation.Allday')].filter(Boolean).join(' · ');
  });
  /**
   * A missing value becomes NaN and null becomes 0, and neither is below 0, so an empty field
   * shows no error. -1 does, 0 does not.
   */
  protected readonly additionalHoursError = computed(() =>
    Number(this.state().form.additionalHours) < 0 ? text('requestForm.notBelowZero') : '',
  );

  constructor() {
    addIcons({ chevronForward });
  }

  protected texts(ranges: readonly DayTimeRange[]): string[] {
    return ranges.map((range) => `${range.dayStr ?? ''} ${rangeText(range)}`);
  }

  protected chooseReason(reasonId: ChoiceValue | undefined): void {
    // An empty string is stored as null, the same value as the choice for no reason; undefined is
    // passed on unchanged.
    this.draft.change({ reasonId: reasonId === '' ? null : reasonId });
  }

  protected async openRanges(): Promise<void> {
    // The dates go along separately from the form: `period()` writes them as 2027-04-02, while the
    // form may hold 04/02/2027.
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
    if (!edited) return;
    this.draft.applyReply(edited);
    // Reached only after a reply. When the page is left without one, `excludedHours` stays as it
    // was, together with the ranges it belongs to.
    this.draft.excludedHours.set([]);
  }

  /**
   * Waits for a reply like `openRanges`, but leaves `excludedHours` alone.
   */
  protected async openRecurrence(): Promise<void> {
    const edited = await this.pages.open('request-rotation', {
      requestData: this.draft.outgoing(),
    });
    if (edited) this.draft.applyReply(edited);
  }
}
