/*
 * Presents one loaded request and carries out the supervisor's decision on it. The detail signal
 * is the single source: the request, its rows and the available actions are computed from it, and
 * changes from the form are merged into it. An action sends the current detail together with the
 * slots, so edits travel with the decision. The page closes only when the action reports success;
 * otherwise it stays open with the edits.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { EmployeeTypes } from '@app/components/management/employee-types';
import { RequestFact } from '@app/components/management/request-fact';
import { RequestRows } from '@app/components/management/request-rows';
import { RequestMessages } from '@app/components/requests/request-messages';
import { RequestStatus } from '@app/components/requests/request-status';
import { ShiftExchangeCards } from '@app/components/requests/shift-exchange-cards';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import {
  type EasRequest,
  type RequestDetail,
  withoutCandidates,
} from '@app/domain/management/request-detail';
import { isGig, LABOR_TASKS, requestRows } from '@app/domain/management/request-rows';
import { isOn } from '@app/domain/requests/form-rules';
import type { RequestAction } from '@app/domain/requests/request-actions';
import { surrenderWord } from '@app/domain/schedule/surrender-word';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ManagementPages } from '@app/providers/management/management-pages';
import { RequestActions } from '@app/providers/management/request-actions';
import { currentPage } from '@app/providers/navigation/pages';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';

/** One request in full, with what the supervisor may do about it. It closes once that is done. */
@Component({
  selector: 'app-sup-request-view',
  imports: [
    ChoiceField,
    CommonHeader,
    EmployeeTypes,
    IonContent,
    PageFooter,
    PageHeader,
    IonToolbar,
    RequestFact,
    RequestMessages,
    RequestRows,
    RequestStatus,
    ShiftExchangeCards,
    TranslatePipe,
  ],
  templateUrl: './sup-request-view.page.html',
})
export class SupRequestViewPage {
  private readonly actions = inject(RequestActions);
  private readonly managementPages = inject(ManagementPages);
  private readonly page = currentPage('sup-request-view');
  /**
   * Handed on unchanged with every decision, post and cancellation, next to the detail.
   */
  private readonly slots = this.page.parameters.slots;

  protected readonly shownType = this.page.parameters.shownType;
  /**
   * Kept in a field of its own because the constructor compares against this very object. The
   * signal below must start with the same reference, or the page would count as changed from the
   * beginning.
   */
  private readonly opened = withoutCandidates(this.page.parameters.requestDetailData);
  protected readonly detail = signal(this.opened);
  /**
   * The empty object stands in for a missing request, so the code that reads its fields needs no
   * check of its own.
   */
  protected readonly request = computed<EasRequest>(() => this.detail().mEasRequest ?? {});
  /**
   * Worked out once from the request as opened; later edits do not change it.
   */
  protected readonly isGig = isGig(this.request());
  /** Leaves out the tasks of a gig: they are shown in a field, since the supervisor can change them. */
  protected readonly rows = computed(() =>
    requestRows(this.request(), this.detail(), this.shownType).filter(
      ({ label }) => label !== LABOR_TASKS,
    ),
  );
  /**
   * One available action is enough. The right to post comes from the surrender request and counts
   * if it is truthy, while the other three flags go through isOn. With no surrender request and
   * only canDeny on, the result is true.
   */
  protected readonly hasActions = computed(() => {
    const { canApprove, canDeny, canCancel } = this.request();
    const canPost = !!this.detail().mSurrenderRequest?.canPost;
    return canPost || [canApprove, canDeny, canCancel].some(isOn);
  });
  protected readonly laborTasks = LABOR_TASKS;
  protected readonly word = surrenderWord();
  protected readonly isOn = isOn;

  constructor() {
    // Compares references, not contents. Each call of change() makes a new object, so the page
    // counts as changed even after a value is set back to what it was.
    holdsUnsaved(() => this.detail() !== this.opened);
  }

  /**
   * The merge is shallow: a nested object such as mEasRequest is replaced as a whole, so the
   * caller must pass it complete.
   */
  protected change(fields: RequestDetail): void {
    this.detail.update((detail) => ({ ...detail, ...fields }));
  }

  protected chooseTasks(toEjcIdList: EasRequest['toEjcIdList']): void {
    // The current request is spread first because change() replaces the whole object. With the
    // task list alone, flags such as canApprove would be lost and hasActions could turn false.
    this.change({ mEasRequest: { ...this.request(), toEjcIdList } });
  }

  protected async decide(action: RequestAction): Promise<void> {
    // Reads the detail at the moment of the decision, so the tasks chosen on this page are part of
    // what is passed on.
    if (await this.managementPages.decideLoaded(this.detail(), this.slots, action))
      await this.page.close();
  }

  protected async post(): Promise<void> {
    if (await this.actions.post(this.detail(), this.slots)) await this.page.close();
  }

  /**
   * Cancels a request that is already approved, which is why it has a call of its own beside
   * decide().
   */
  protected async cancel(): Promise<void> {
    if (await this.actions.cancelApproved(this.detail(), this.slots)) await this.page.close();
  }
}
