/*
 * Lets a supervisor approve or deny a request, with one class for both routes. The route's path
 * picks an entry of the table below, which names the texts, the fields and the service method to
 * use. Input is kept in a signal that holds the whole record; sending takes a copy of it, adds the
 * credential and may repeat itself once a question is confirmed. The fields build on each other,
 * so their order matters.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { requestCredential } from '@app/common/credential';
import { getItemsByIds } from '@app/common/records';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { TextField } from '@app/components/controls/form-field/text-field';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { RequestFact } from '@app/components/management/request-fact';
import { ViolationList } from '@app/components/management/violation-list';
import { ShiftSegments } from '@app/components/requests/shift-segments';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { RequestDetail } from '@app/domain/management/request-detail';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ManagementService } from '@app/providers/management/management.service';
import { askBeforeBack } from '@app/providers/navigation/back-question';
import { currentPage } from '@app/providers/navigation/pages';
import { ConfirmedSend } from '@app/providers/schedule/confirmed-send';
import { UiTool } from '@app/providers/ui/ui-tool';

/** Approving and denying ask for the same: a reason and a note, each kept in fields of its own. */
const DECISIONS = {
  'request-approve': {
    result: 'Approved',
    operation: 'approveOrAcknowledged',
    title: 'supervisor.requestApprove.title',
    button: 'supervisor.supRequestView.Approve',
    success: 'supervisor.requestApprove.ApproveSucc',
    reasons: 'approveReasonItemsForSupervisor',
    reason: 'approveReasonId',
    note: 'approveMessage',
  },
  'request-deny': {
    result: 'Denied',
    operation: 'denyRequest',
    title: 'supervisor.requestDeny.title',
    button: 'supervisor.requestDeny.Deny',
    success: 'supervisor.requestDeny.DenySucc',
    reasons: 'denyReasonItemsForSupervisor',
    reason: 'denyReasonId',
    note: 'denyMessage',
  },
} as const;

/** The supervisor's decision on a request. It answers with the decision once the portal has taken it. */
@Component({
  selector: 'app-request-decision',
  imports: [
    AppForm,
    ChoiceBar,
    ChoiceField,
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    IonToolbar,
    RequestFact,
    ShiftSegments,
    TextField,
    TranslatePipe,
    ViolationList,
  ],
  templateUrl: './request-decision.page.html',
})
export class RequestDecisionPage {
  private readonly confirmedSend = inject(ConfirmedSend);
  private readonly management = inject(ManagementService);
  private readonly uiTool = inject(UiTool);
  /**
   * Both routes read their parameters under the approval's name. Which decision is meant comes
   * from the route's path instead.
   */
  protected readonly page = currentPage('request-approve');

  private readonly route = inject(ActivatedRoute).snapshot.routeConfig?.path;
  /**
   * The cast checks nothing: the path has to be a key of the table. With another path this would
   * be undefined, and the next line would throw.
   */
  protected readonly decision = DECISIONS[this.route as keyof typeof DECISIONS];
  protected readonly isApproval = this.decision.result === 'Approved';

  /**
   * `opened` reads `page` and `isApproval`, so this has to stay below both. The object is kept as
   * the state to compare with later.
   */
  private readonly begun = this.opened();
  protected readonly detail = signal(this.begun);
  /**
   * Compares objects, not contents. `change` makes a new record each time, so typing a value and
   * removing it again still counts as a change, while the preselected reason does not.
   */
  protected readonly goBack = askBeforeBack(() => this.detail() !== this.begun);
  protected readonly request = this.detail().mEasRequest ?? {};
  /**
   * A denial leaves the schedule alone here: its list of overlaps stays empty.
   */
  protected readonly overlapping = this.isApproval ? (this.detail().overlapScheduleList ?? []) : [];
  /**
   * The value of the first option that matches the chosen id, or undefined if none does.
   */
  protected readonly overlapChoice = computed(() => {
    const { deleteOverlapScheduleOrNotOptions: options, ...detail } = this.detail();
    return getItemsByIds(options, detail.deleteOverlapScheduleOrNotWhenApproveTOR).at(0)?.value;
  });

  protected change(field: string, value: unknown): void {
    // The copy gives the signal a new object. Changing the old one in place would neither update
    // the view nor be noticed by `goBack`.
    this.detail.update((detail) => ({ ...detail, [field]: value }));
  }

  /**
   * An arrow function in a field keeps `this` when it is handed over as a callback.
   */
  protected readonly send = async (): Promise<void> => {
    const { operation, success, result } = this.decision;
    // There are three ways on: 'confirmed' sends again, a falsy outcome stops, and anything else
    // counts as done. The record is built inside the callback, so an attempt takes the input as it
    // is at that moment.
    const outcome = await this.confirmedSend.attempt(() =>
      this.management[operation](this.outgoing()),
    );
    if (outcome === 'confirmed') {
      // `checkBenefitBalance` stays false: after a lost reply, the next tap has to send the same record again.
      this.change('checkBenefitBalance', false);
      return this.send();
    }
    // The page stays open with its input, so the supervisor can try again.
    if (!outcome) return;
    this.uiTool.toast(success);
    // Closes with 'Approved' or 'Denied', the word the opener gets as its answer.
    await this.page.answer(result);
  };

  private outgoing(): RequestDetail {
    // The credential goes on a copy, so it never enters the signal.
    const record = { ...this.detail(), credential: requestCredential(this.page.parameters.slots) };
    if (!this.isApproval) return record;
    // The reason may be a text by now: "12" is sent as 12. A missing one is read as the text
    // "undefined", gives NaN and is sent as null.
    const reason = parseInt(String(record.approveReasonId), 10);
    return { ...record, approveReasonId: Number.isNaN(reason) ? null : reason };
  }

  /** An approval begins with the first reason, whatever the portal has chosen. */
  private opened(): RequestDetail {
    const { requestDetailData } = this.page.parameters;
    const [first] = requestDetailData.approveReasonItemsForSupervisor ?? [];
    // A denial, or an approval without reasons to choose from, starts with the very object from
    // the parameters.
    if (!this.isApproval || !first) return requestDetailData;
    return { ...requestDetailData, approveReasonId: first.value };
  }
}
