/*
 * Collects filter choices for a list of requests and fetches the matching list on demand. The
 * query signal starts from the list data given to the page, narrow and change write each choice
 * into it, and view adds the days, sends the query and passes the reply back to the opener. No
 * choice causes a call by itself, so several can be made before one request goes out.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { DatePickerBox } from '@app/components/controls/date-picker-box/date-picker-box';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { RequestFilterField } from '@app/components/requests/request-filter-field';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { hasOpenEnd, windowOf, withWindow } from '@app/domain/management/list-window';
import type { RequestListData } from '@app/domain/requests/request-list';
import {
  type FilterField,
  type FilterValue,
  filterValue,
  withFilter,
  withSortedTypes,
} from '@app/domain/requests/request-query';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { RequestLists } from '@app/providers/management/request-lists';
import { currentPage } from '@app/providers/navigation/pages';
import { Portal } from '@app/providers/portal/portal';

/** The filter of a supervisor's requests. It runs the query itself and answers with the list. */
@Component({
  selector: 'app-sup-request-list-filter',
  imports: [
    AppForm,
    ChoiceField,
    CommonHeader,
    DatePickerBox,
    IonContent,
    PageFooter,
    PageHeader,
    RequestFilterField,
    TranslatePipe,
  ],
  templateUrl: './sup-request-list-filter.page.html',
})
export class SupRequestListFilterPage {
  private readonly lists = inject(RequestLists);
  private readonly page = currentPage('sup-request-list-filter');
  private readonly portal = inject(Portal);

  protected readonly query = signal(withSortedTypes(this.page.parameters.requestListData));
  /**
   * Read once when the page is created and not a signal, so later changes to the query do not
   * touch it. It returns to the query only in view().
   */
  protected readonly dateRange = windowOf(this.query());
  protected readonly hasOpenEnd = hasOpenEnd();
  protected readonly filterValue = filterValue;

  protected narrow(field: FilterField, value: FilterValue): void {
    this.query.update((data) => withFilter(data, field, value));
  }

  /**
   * A shallow merge: the fields of the choice replace those of the same name, and the others stay.
   */
  protected change(choice: RequestListData): void {
    this.query.update((data) => ({ ...data, ...choice }));
  }

  /**
   * An arrow function in a field keeps its this when the function itself is handed on as a value.
   */
  protected readonly view = async (): Promise<void> => {
    // The days are put in last and into a new value, so the query signal stays as the user left it
    // if the call fails.
    const query = withWindow(this.query(), this.dateRange);
    const { ok, reply } = await this.portal.call(() => this.lists.query(query));
    // After a failed call there is no answer, and the choices remain for another attempt.
    if (ok) await this.page.answer(reply);
  };
}
