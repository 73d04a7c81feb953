/*
 * Carries the form page's request through its questions and checks to the portal. Saving runs in
 * stages, each of which can stop it: availability is stored first, then the acknowledgement is
 * asked, then the check runs, and only then is the request sent. Deleting, cancelling and missing
 * punches end in one shared sending step instead. The draft supplies the form and remembers what
 * the user has accepted, so a second attempt need not repeat those questions. A flag for finished
 * requests and a record of the last passed check guard against repeats.
 */
import { inject, Injectable } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { parseIonDate } from '@app/common/dates/control-texts';
import { questionBreaks } from '@app/common/error-text';
import { labelOf } from '@app/common/records';
import { serverLevel } from '@app/common/server-level';
import { AvailabilityRequestConfirmSheet } from '@app/components/schedule/availability/availability-request-confirm.sheet';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import { REPEATED_WITHIN_MS } from '@app/domain/portal/sending';
import { dayRows, summaryLines } from '@app/domain/requests/availability-grid';
import { forSaving, isOn } from '@app/domain/requests/form-rules';
import { rangeText } from '@app/domain/requests/range-text';
import type { ScheduleRequestData } from '@app/domain/requests/request-form';
import type { RequestKind } from '@app/domain/requests/request-kinds';
import { setupNames } from '@app/domain/requests/request-setup';
import { checkVerdict } from '@app/domain/requests/save-check';
import { Forms } from '@app/providers/portal/forms';
import { Portal } from '@app/providers/portal/portal';
import type { Transport } from '@app/providers/portal/portal-service';
import { RequestsService } from '@app/providers/requests/requests.service';
import { ConfirmedSend } from '@app/providers/schedule/confirmed-send';
import { SchedulingService } from '@app/providers/schedule/scheduling.service';
import { Sheets } from '@app/providers/ui/sheets';
import { UiTool } from '@app/providers/ui/ui-tool';
import { PunchConfirmSheet } from './punch-confirm.sheet';
import { RequestDraft } from './request-draft';

const MIN_LEVEL_FOR_CANCEL_QUESTION = 26;
const ACKNOWLEDGE = { title: 'common.Acknowledging', yes: 'common.accept' };
const AGREEMENT = { title: 'agreement.title', yes: 'agreement.ok', no: 'agreement.cancel' };
const DELETED = 'schedule.timeoff.toastrequestdeletesuccess';

/** Saves, deletes and cancels the request of the form page. Success closes the page; all else leaves it as it is. */
@Injectable()
export class RequestSender {
  private readonly confirmed = inject(ConfirmedSend);
  private readonly draft = inject(RequestDraft);
  private readonly forms = inject(Forms);
  private readonly portal = inject(Portal);
  private readonly requests = inject(RequestsService);
  private readonly scheduling = inject(SchedulingService);
  private readonly sheets = inject(Sheets);
  private readonly uiTool = inject(UiTool);

  /** True once the request is sent: a closing page still takes taps, which would send it again. */
  private isDone = false;
  /**
   * What has passed the portal's check. It is not checked again: if only the answer to its sending was lost, a saved
   * request would overlap itself, and a cancelled one could no longer be cancelled.
   */
  private passed = { content: '', at: 0 };

  /**
   * Punches take a path of their own, without the acknowledgement or the check. For availability
   * the portal's reply must be in the draft before the later stages, because they read the form
   * from there.
   */
  async save(kind: RequestKind): Promise<void> {
    if (this.isDone) return;
    if (kind.rows.includes('punches')) return this.submitPunches();
    if (kind.rows.includes('availability') && !(await this.storeAvailability())) return;
    if (await this.isAcknowledged()) await this.checkAndSend(kind);
  }

  async delete(): Promise<void> {
    await this.finish(() => this.requests.deleteRequestNew(this.draft.outgoing()), DELETED);
  }

  /**
   * Does nothing for a kind that names no cancel method. The credential is built anew from the
   * page's own request id, whereas the draft's outgoing form prefers the form's editingRequestId.
   */
  async cancelApproved({ cancel }: RequestKind): Promise<void> {
    if (!cancel || this.isDone) return;
    const { requestId: paramLong1, requestTypeId: paramLong2 } = this.draft.page.parameters;
    const credential = requestCredential({ paramLong1, paramLong2 });
    const form = { ...this.draft.outgoing(), credential };
    // Only this one cancel method asks a question first, and only from server level 26 up. Other
    // cancellations go straight to sending.
    const asksFirst =
      cancel === 'cancelApprovedTORReqeustByEmployee' &&
      serverLevel() >= MIN_LEVEL_FOR_CANCEL_QUESTION;
    if (asksFirst && !(await this.confirmsCancelling(form))) return;
    await this.finish(() => this.requests[cancel](form), DELETED);
  }

  private async finish(request: () => Promise<PortalReply>, successText: string): Promise<void> {
    if (this.isDone) return;
    // Set at once: `send` resolves only after the page has closed.
    this.isDone = true;
    // Closes this page by itself: a second tap on a question can have opened another page on top.
    const close = () => this.draft.page.close();
    // A result of false opens the way for another attempt; true keeps the request closed to
    // further taps.
    this.isDone = await this.forms.send(request, successText, { close });
  }

  /**
   * Calls itself once more after a confirmation, so the form is built afresh with the newly
   * accepted balance.
   */
  private async checkAndSend(kind: RequestKind): Promise<void> {
    if (!(await this.passesCheck(kind))) return;
    const transport: Transport = this.draft.isNew ? {} : { effect: 'set' };
    const saved = await this.confirmed.attempt(() =>
      this.requests[kind.save](this.toSave(kind), transport),
    );
    if (!saved) return;
    // This result is not yet a finished save. Recording the balance makes toSave switch off
    // checkPayTypeBalance, and the request then goes through again.
    if (saved === 'confirmed') {
      this.draft.accepted.add('balance');
      return this.checkAndSend(kind);
    }
    this.isDone = true;
    const requestName = this.draft.name();
    // A message from the portal replaces the standard toast, and the page closes only after the
    // alert call has resolved.
    if (saved.message) await this.uiTool.showAlert('requestForm.saved', saved.message);
    else this.uiTool.toast('schedule.timeoff.toastrequestsavedsuccess', { requestName });
    await this.draft.page.close();
  }

  /**
   * Built from the draft at every call, so changes made by a check or an accepted question are
   * included in what is sent.
   */
  private toSave(kind: RequestKind): ScheduleRequestData {
    const form = forSaving(kind, this.draft.outgoing());
    return this.draft.accepted.has('balance') ? { ...form, checkPayTypeBalance: false } : form;
  }

  /**
   * Cancelling the same form again shortly after a yes skips both the portal call and the
   * question. A failed call or a no leaves nothing recorded.
   */
  private async confirmsCancelling(form: ScheduleRequestData): Promise<boolean> {
    if (this.hasPassed(form)) return true;
    const { ok, reply } = await this.portal.call(() =>
      this.requests.confirmCancelApprovedTORBySelfFromMobile(form),
    );
    if (!ok || !(await this.uiTool.confirm(questionBreaks(reply.torConfirmMessage ?? ''))))
      return false;
    this.pass(form);
    return true;
  }

  /**
   * Compares the whole serialized form, so any changed field makes the earlier pass worthless, as
   * does reaching the time limit.
   */
  private hasPassed(form: ScheduleRequestData): boolean {
    const { content, at } = this.passed;
    return content === JSON.stringify(form) && Date.now() - at < REPEATED_WITHIN_MS;
  }

  /**
   * There is a single record, shared by saving and cancelling; a new pass replaces the previous
   * one.
   */
  private pass(form: ScheduleRequestData): void {
    this.passed = { content: JSON.stringify(form), at: Date.now() };
  }

  /** The portal does not know the ticks of the page, so it stores the ranges once more before the save. */
  private async storeAvailability(): Promise<boolean> {
    // Only a new request shows the summary; declining it stops the save before anything is stored.
    if (this.draft.isNew && !(await this.confirmsSummary())) return false;
    const { ok, reply } = await this.portal.call(() =>
      this.scheduling.saveTimeRangeNew(this.draft.outgoing()),
    );
    if (ok) this.draft.applyReply(reply, this.draft.grid(), 'available');
    return ok;
  }

  /**
   * Resolves to undefined when the user does not confirm, which the caller treats as a no. A
   * period without an end gets an empty end date, as there is nothing to parse.
   */
  private confirmsSummary(): Promise<true | undefined> {
    const form = this.draft.form();
    const setup = this.draft.setup();
    const { start, end } = this.draft.period();
    const summary = {
      ...(setup && { isSupervisor: true, ...setupNames(setup) }),
      startDate: parseIonDate(start),
      endDate: end ? parseIonDate(end) : '',
      recurrence: form.rotationDescriptionStr,
      reason: labelOf(form.reasonItems, form.reasonId),
      comment: form.logContent ?? '',
      rows: summaryLines(dayRows(form, this.draft.grid()), rangeText),
    };
    return this.sheets.open(AvailabilityRequestConfirmSheet, {
      summary,
      headerTitle: this.draft.title(),
    });
  }

  /**
   * The answer is kept in the draft, so a save that fails later does not ask again until the draft
   * clears its accepted answers.
   */
  private async isAcknowledged(): Promise<boolean> {
    const { isRequireEmployeeAck, employeeAckText } = this.draft.form();
    if (!isOn(isRequireEmployeeAck) || this.draft.accepted.has('acknowledgement')) return true;
    const isAccepted = await this.uiTool.confirm(
      questionBreaks(employeeAckText ?? ''),
      ACKNOWLEDGE,
    );
    if (isAccepted) this.draft.accepted.add('acknowledgement');
    return isAccepted;
  }

  /** The portal's check before the save; the portal or the user may stop there. */
  private async passesCheck(kind: RequestKind): Promise<boolean> {
    const form = this.toSave(kind);
    if (!kind.check || this.draft.accepted.has('check') || this.hasPassed(form)) return true;
    const { ok, reply } = await this.portal.call(() => this.requests.hasOverlapMessage(form));
    if (!ok) return false;
    const verdict = checkVerdict(kind, form, reply);
    // Without a verdict the pass is tied to this exact content and expires. Verdicts that the user
    // accepts are recorded in the draft instead, where they hold until the draft drops them, for
    // example when the dates change.
    switch (verdict?.step) {
      case undefined:
        this.pass(form);
        return true;
      case 'refuse':
        this.uiTool.showError(verdict.message);
        return false;
      case 'tell':
        if (!(await this.uiTool.confirm(verdict.message, this.confirmOptions()))) return false;
        break;
      case 'confirm':
        if (!(await this.uiTool.confirm(verdict.message))) return false;
        // Must happen before the save, which reads the draft again and so sends these departments.
        // Without a list in the reply, the form's own selection stays.
        this.draft.change({
          selectedDeptIdList: reply.gigEffectiveDeptIdList ?? form.selectedDeptIdList,
        });
        break;
      case 'acknowledge':
        if (!(await this.uiTool.confirm(verdict.message, ACKNOWLEDGE))) return false;
    }
    this.draft.accepted.add('check');
    return true;
  }

  private confirmOptions() {
    const yes = this.draft.isNew ? 'common.submit' : 'common.save';
    return { title: this.draft.name(), yes, no: 'common.back' };
  }

  /**
   * The form is taken once, so the object given to the sheet is also the one sent. An empty list
   * ends here silently; otherwise both the sheet and the agreement must be accepted.
   */
  private async submitPunches(): Promise<void> {
    const missingRequest = this.draft.outgoing();
    if (!missingRequest.punchList?.length) return;
    if (!(await this.sheets.open(PunchConfirmSheet, { missingRequest }))) return;
    if (!(await this.uiTool.confirm('agreement.mobileShowMissPunchAgreement', AGREEMENT))) return;
    await this.finish(
      () => this.requests.submitAddMissingPunch(missingRequest),
      'requestForm.punchesSubmitted',
    );
  }
}
