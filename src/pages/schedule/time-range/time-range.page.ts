/*
 * Takes a time span and weekdays from the user and hands them to RequestRanges, either as a new
 * range or as a change to an existing one. The index in the page parameters decides which: a range
 * found at that position is edited and has one weekday, otherwise the span is added for several.
 * The wheels and the choice fields write to the signals, and nothing leaves the page until save
 * reads them. A successful reply goes back through the page's answer.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { isSameValue } from '@app/common/records';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { SpanWheels } from '@app/components/schedule/span-wheels';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { RequestTypeCode } from '@app/domain/requests/request-list';
import { type DayTimeRange, rangesOf, spanOf, withSpan } from '@app/domain/schedule/day-time-range';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { Portal } from '@app/providers/portal/portal';
import { RequestRanges } from '@app/providers/schedule/request-ranges';
import { RequestDates } from '../request-dates';

/** Adds a range to some weekdays of a request, or changes the times and the weekday of one. */
@Component({
  selector: 'app-time-range',
  imports: [
    AppForm,
    ChoiceField,
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    RequestDates,
    SpanWheels,
    TranslatePipe,
  ],
  template: `
    <ion-header><app-common-header [title]="title() | translate" /></ion-header>
    <ion-content>
      <form appForm #form="appForm" [send]="save">
        <app-request-dates [start]="parameters.startDate" [end]="parameters.endDate" />
        <h2>{{ 'common.SelectTimeRange' | translate }}</h2>
        <app-span-wheels [(span)]="span" />
        @if (edited) {
          <app-choice-field
            required
            [label]="'common.Daysweek' | translate"
            [options]="weekdays"
            [(value)]="day"
          />
        } @else {
          <app-choice-field
            several
            [label]="'common.Daysweek' | translate"
            [options]="weekdays"
            [(value)]="days"
          />
        }
      </form>
    </ion-content>
    <ion-footer>
      <button class="btn submit" [attr.form]="form.id">{{ 'common.save' | translate }}</button>
    </ion-footer>
  `,
})
export class TimeRangePage {
  private readonly page = currentPage('time-range');
  private readonly portal = inject(Portal);
  private readonly ranges = inject(RequestRanges);

  protected readonly parameters = this.page.parameters;
  private readonly request = this.parameters.requestData;
  private readonly list = { request: this.request, segment: this.parameters.segment };
  /**
   * A missing index becomes -1, and an array has no element at -1, so edited is undefined and the
   * page adds. An index of 0 survives the ?? and edits the first range.
   */
  private readonly position = this.parameters.dayTimeItemIndex ?? -1;
  protected readonly edited: DayTimeRange | undefined = rangesOf(this.request, this.list.segment)[
    this.position
  ];
  /**
   * When adding, the wheels start from the request's inputDayTimeRange, or from an empty range if
   * there is none. save builds on this same object.
   */
  private readonly range = this.edited ?? this.request.inputDayTimeRange ?? {};

  protected readonly weekdays = this.request.selectableDayList ?? [];
  protected readonly span = signal(spanOf(this.range));
  protected readonly day = signal(this.range.dayIndex);
  protected readonly days = signal<number[] | undefined>(this.request.selectedDayIndexArray ?? []);

  constructor() {
    const content = () => JSON.stringify([this.span(), this.day(), this.days()]);
    // The starting values are kept as text, so going back to them by hand leaves nothing unsaved.
    // It has to be taken after the three signals are set up.
    const begun = content();
    holdsUnsaved(() => content() !== begun);
  }

  protected title(): string {
    // Time off is tested first, so such a request has the same title whether a range is added or
    // edited.
    if (isSameValue(this.request.requestTypeId, RequestTypeCode.TimeOff))
      return 'schedule.timeoff.SelectTimeOff';
    if (!this.edited) return 'schedule.availability.Availability';
    return this.list.segment === 'preferred'
      ? 'schedule.availability.selectPreferred'
      : 'schedule.availability.select';
  }

  protected readonly save = async (): Promise<void> => {
    // A span that is rejected here ends the save before the portal is called, and the page stays
    // open.
    if (!this.ranges.isInOrder(this.span())) return;
    // The new times go onto the starting range. An edit then overrides its dayIndex with the
    // chosen weekday, while an added range is passed with the list of days beside it.
    const range = withSpan(this.range, this.span());
    const { ok, reply } = await this.portal.call(() =>
      this.edited
        ? this.ranges.save(this.list, this.position, { ...range, dayIndex: this.day() })
        : this.ranges.add(this.list, range, this.days() ?? []),
    );
    // After a failed call the page gives no answer, so the entries remain for another try.
    if (ok) await this.page.answer(reply);
  };
}
