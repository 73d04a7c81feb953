/*
 * Edits a copy of the request list's query and runs it. Each choice replaces the data signal with
 * a new record, while the period is held apart and joined in when the query is sent. A successful
 * reply becomes the answer of the page, so the opener gets a finished list and need not ask again.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { DatePickerBox } from '@app/components/controls/date-picker-box/date-picker-box';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { RequestFilterField } from '@app/components/requests/request-filter-field';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import {
  type FilterField,
  type FilterValue,
  filterValue,
  periodOf,
  withFilter,
  withPeriod,
  withSingleValues,
} from '@app/domain/requests/request-query';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';
import { Portal } from '@app/providers/portal/portal';
import { requestListQuery } from '@app/providers/requests/request-list-query';

/** The filter of the user's own requests. It runs the query itself and answers with the reply. */
@Component({
  selector: 'app-review-requests-filter',
  imports: [
    AppForm,
    CommonHeader,
    DatePickerBox,
    IonContent,
    PageFooter,
    PageHeader,
    RequestFilterField,
    TranslatePipe,
  ],
  templateUrl: './review-requests-filter.page.html',
})
export class ReviewRequestsFilterPage {
  private readonly page = currentPage('review-requests-filter');
  private readonly portal = inject(Portal);
  private readonly query = requestListQuery();

  protected readonly data = signal(withSingleValues(this.page.parameters.dsRequestData));
  /**
   * Read once from the first data and not updated by later choices. view() merges it back, so a
   * changed period takes effect there.
   */
  protected readonly period = periodOf(this.data());
  protected readonly filterValue = filterValue;

  protected choose(field: FilterField, value: FilterValue): void {
    this.data.update((data) => withFilter(data, field, value));
  }

  /**
   * For the two fields that are set directly on the record; the other filters go through
   * withFilter.
   */
  protected set(field: 'requestFrom' | 'viewByDate', value: FilterValue): void {
    this.data.update((data) => ({ ...data, [field]: value }));
  }

  protected readonly view = async (): Promise<void> => {
    // The query needs this value, so without it nothing is sent and the filter stays open.
    if (this.data().viewByDate == null) return;
    const query = withPeriod(this.data(), this.period);
    const { ok, reply } = await this.portal.call(() => this.query(query));
    // After a failure the page stays open and keeps the user's choices for another try.
    if (ok) await this.page.answer(reply);
  };
}
