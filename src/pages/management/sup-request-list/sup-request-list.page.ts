/*
 * Shows requests and bids as rows of one list that can be narrowed, sorted and opened. The
 * SupervisedList holds the last reply, and the rows shown derive from it. Filtering and sorting
 * both go through its show method, which makes the next question from that reply and replaces the
 * data only on success. Opening a row hands it to ManagementPages, and a refusal there loads the
 * list again.
 */
import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { add } from 'ionicons/icons';
import { FilterButton } from '@app/components/controls/filter-button';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { ListState } from '@app/components/controls/list-state/list-state';
import { ListEnd, longList } from '@app/components/controls/long-list/long-list';
import { PageHeader } from '@app/components/controls/page-bars';
import { SupervisedRow } from '@app/components/management/supervised-row';
import { RequestFilterField } from '@app/components/requests/request-filter-field';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { CommonFooter } from '@app/components/shell/footer-bar/common-footer';
import { openedList } from '@app/domain/management/list-window';
import type { RequestListData, RequestListItem } from '@app/domain/requests/request-list';
import {
  type FilterField,
  type FilterValue,
  filterValue,
  withFilter,
} from '@app/domain/requests/request-query';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ManagementPages } from '@app/providers/management/management-pages';
import { RequestLists } from '@app/providers/management/request-lists';
import { onReturn } from '@app/providers/navigation/page-lifecycle';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { NewEmployeeRequest } from '../new-employee-request';
import { SupervisedList } from '../supervised-list';
import { WindowField } from '../window-field';

/** All requests of a supervisor's stores in one list, with the open shifts that are bid for. */
@Component({
  selector: 'app-sup-request-list',
  imports: [
    ChoiceField,
    CommonFooter,
    CommonHeader,
    FilterButton,
    IonContent,
    PageHeader,
    IonIcon,
    IonToolbar,
    ListEnd,
    ListState,
    RequestFilterField,
    SupervisedRow,
    TranslatePipe,
    WindowField,
  ],
  templateUrl: './sup-request-list.page.html',
})
export class SupRequestListPage {
  private readonly lists = inject(RequestLists);
  private readonly managementPages = inject(ManagementPages);
  private readonly pages = inject(Pages);

  /**
   * Has to be created before newRequest and in an initializer: newRequest takes the list as an
   * argument, and the list injects its services while it is constructed.
   */
  protected readonly list = new SupervisedList(
    openedList(currentPage('sup-request-list').parameters.requestListData),
  );
  protected readonly returns = onReturn(() => this.list.reload());
  protected readonly newRequest = new NewEmployeeRequest(this.list);
  /**
   * A reply may lack the list of rows; an empty array then stands in, so longList gets an array in
   * either case.
   */
  protected readonly items = computed(() => this.list.data().mSpecificPageDataList ?? []);
  /**
   * Takes the signal itself and not its present value, so that the list shown can follow each new
   * reply.
   */
  protected readonly shown = longList(this.items);
  protected readonly filterValue = filterValue;

  constructor() {
    addIcons({ add });
    void this.list.reload();
  }

  /**
   * The filter is applied to a changed query, not to the data on screen. If the call fails,
   * list.data() still holds the old filter together with the old rows, so the two stay in step.
   * The promise tells whether the new list arrived.
   */
  protected narrow(field: FilterField, value: FilterValue): Promise<boolean> {
    return this.list.show(withFilter(this.list.data(), field, value));
  }

  protected sort(order: RequestListData['sortById']): Promise<boolean> {
    // Replaces the query that show would send by default; loading, failure and storing the reply
    // work as for a filter. A missing order is sent as 0, while an order of 2 goes out as 2.
    const byOrder = (data: RequestListData) => this.lists.sort(data, order ?? 0);
    // The options repeat the default of show, because a third argument can only be given along
    // with the second.
    return this.list.show(this.list.data(), { overlay: true }, byOrder);
  }

  protected open({ isBidRequest, mbidPost, mrequest }: RequestListItem): Promise<unknown> {
    // A refusal can mean that the row is out of date, so the list is fetched again.
    const options = { refused: () => this.list.reload() };
    // The flag decides which page opens, not the presence of mbidPost or mrequest. If the matching
    // object is missing, an empty one is passed on.
    return isBidRequest
      ? this.managementPages.openBids(mbidPost ?? {}, options)
      : this.managementPages.openRequest(mrequest ?? {}, options);
  }

  protected async create(): Promise<void> {
    const chosen = await this.newRequest.choose();
    // Without a choice nothing is opened and the list stays as it is.
    if (chosen) await this.pages.open('sup-create-request', chosen);
  }
}
