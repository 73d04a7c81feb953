/*
 * Shows a single request as calendar weeks or as rows of details, without changing it. The request
 * comes from the page's parameters and is read once; its kind and period are derived first, and
 * the texts and rows follow from them. Just the chosen view and the chosen kind of hours are
 * state, and the weeks are computed again when the latter changes.
 */
import { Component, computed, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { informationCircleOutline } from 'ionicons/icons';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { PageHeader } from '@app/components/controls/page-bars';
import { RequestFact } from '@app/components/management/request-fact';
import { RequestStatus } from '@app/components/requests/request-status';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { calendarKind } from '@app/domain/management/calendar-kind';
import type { AvailabilitySegment } from '@app/domain/schedule/day-time-range';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';
import {
  availabilityRows,
  availabilityWeek,
  calendarWeeks,
  monthHeader,
  periodText,
  requestPeriod,
  submittedHours,
  timeOffRows,
} from './request-calendar';
import { RequestWeeks } from './request-weeks';

/** The days and times of one request on a calendar, only to look at. */
@Component({
  selector: 'app-new-sup-calendar-view',
  imports: [
    ChoiceBar,
    CommonHeader,
    IonContent,
    PageHeader,
    IonIcon,
    IonToolbar,
    RequestFact,
    RequestStatus,
    RequestWeeks,
    TranslatePipe,
  ],
  templateUrl: './new-sup-calendar-view.page.html',
  styles: `
    .table :is(th, td) {
      overflow-wrap: break-word;
      white-space: normal;
    }
  `,
})
export class NewSupCalendarViewPage {
  private readonly parameters = currentPage('new-sup-calendar-view').parameters;
  protected readonly shownType = this.parameters.shownType;
  /**
   * An absent request becomes an empty one, so the functions below need no check of their own.
   */
  protected readonly request = this.parameters.requestDetailData.mEasRequest ?? {};

  protected readonly kind = calendarKind(this.shownType);
  /**
   * The other kinds have no rows of details to offer.
   */
  protected readonly hasDetails = this.kind === 'availability' || this.kind === 'timeOff';
  /**
   * Must stay below `request` and `kind` and above the fields that use it, since initialisers run
   * in written order.
   */
  private readonly period = requestPeriod(this.request, this.kind);
  protected readonly days = periodText(this.period);
  protected readonly hours = submittedHours(this.request);
  protected readonly availability = availabilityRows(this.request, this.period);
  protected readonly timeOff = timeOffRows(this.request, this.period);

  protected readonly view = signal<'calendar' | 'details' | undefined>('calendar');
  protected readonly segment = signal<AvailabilitySegment | undefined>('available');
  /**
   * An availability is a single week, wrapped in a list so that `monthHeader` gets the same shape
   * for each kind. `segment` can be undefined and then counts as 'available'.
   */
  protected readonly weeks = computed(() =>
    this.kind === 'availability'
      ? [availabilityWeek(this.request, this.period, this.segment() ?? 'available')]
      : calendarWeeks(this.request, this.kind, this.period),
  );
  protected readonly month = computed(() => monthHeader(this.weeks()));

  constructor() {
    // Registers the icon by name, so that `ion-icon` can draw it without fetching a file.
    addIcons({ informationCircleOutline });
  }
}
