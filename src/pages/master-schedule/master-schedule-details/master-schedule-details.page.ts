/*
 * Shows one shift and runs the supervisor's operations on it: lock, unlock, delete, unassign,
 * replace, swap and edit. The `detail` signal holds the record, what the page shows is computed
 * from it, and a reply that brings a newer record replaces it. Most operations first check that a
 * part is chosen where one is needed, then ask the portal whether the shift is still in the
 * associate's week, and then send the record with a fresh credential. Whole shifts and shifts in
 * parts use different service methods. Replace, swap and edit open further pages, and this page
 * closes when they report success.
 */
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { requestCredential } from '@app/common/credential';
import { isSameValue } from '@app/common/records';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { ShiftPart } from '@app/components/master-schedule/shift-part';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import {
  canChoose,
  chosenPart,
  hasViolations,
  lacksPart,
  type MasterShiftDetail,
  partsOf,
  type TransitionSchedule,
  withTick,
} from '@app/domain/master-schedule/master-shift';
import { partDuration, plannedRows, rangeOfParts } from '@app/domain/master-schedule/part-rows';
import { hasShift } from '@app/domain/master-schedule/week-schedule';
import { DateWeekWithoutYearPipe } from '@app/pipes/date-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { MasterScheduleService } from '@app/providers/master-schedule/master-schedule.service';
import { ScheduleEditRequests } from '@app/providers/master-schedule/schedule-edit-requests';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { Portal } from '@app/providers/portal/portal';
import { SchedulePages } from '@app/providers/schedule/schedule-pages';
import { keepLastDrawn } from '@app/providers/ui/drawing-failures';
import { UiTool } from '@app/providers/ui/ui-tool';

const UNLOCKED = 'supervisor.masterScheduleDetais.unlocked';
/** `plainQuestion` is asked where the shift's times are not known. */
const REMOVALS = {
  delete: {
    title: 'additionalTranslation.DeleteShift',
    question: 'supervisor.masterScheduleDetais.DeleteShiftAsk',
    plainQuestion: 'supervisor.masterScheduleDetais.DeleteShiftAskPlain',
    yes: 'common.delete',
    danger: true,
    done: 'supervisor.masterScheduleDetais.deleted',
  },
  unassign: {
    title: 'supervisor.masterScheduleDetais.Unassign',
    question: 'supervisor.masterScheduleDetais.UnassignShiftAsk',
    plainQuestion: 'additionalTranslation.UnassignNoti',
    done: 'supervisor.masterScheduleDetais.unassigned',
  },
};

/**
 * Holds at most one record for each kind of removal. A missing key means that nothing has been
 * allowed for that kind yet.
 */
type Allowed = Partial<Record<keyof typeof REMOVALS, MasterShiftDetail>>;

/** One shift, with everything that a supervisor can do to it. */
@Component({
  selector: 'app-master-schedule-details',
  imports: [
    CommonHeader,
    DateWeekWithoutYearPipe,
    IonContent,
    PageFooter,
    PageHeader,
    IonIcon,
    IonToolbar,
    ShiftPart,
    TranslatePipe,
  ],
  templateUrl: './master-schedule-details.page.html',
})
export class MasterScheduleDetailsPage {
  private readonly masterSchedule = inject(MasterScheduleService);
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);
  private readonly weeks = inject(ScheduleEditRequests);

  private readonly page = currentPage('master-schedule-details');
  private readonly slots = this.page.parameters.slots;
  protected readonly employeeName = this.page.parameters.employeeName;
  protected readonly display = inject(SchedulePages).display();

  /**
   * Starts with the record from the page parameters. Unlocking a whole shift, choosing a part and
   * returning from an unfinished edit can put a newer one here.
   */
  protected readonly detail = signal(this.page.parameters.mtScheduleDetail);
  /** The records whose violations the supervisor has allowed. A retry after a lost reply sends these, not `detail`. */
  private readonly allowed = linkedSignal<MasterShiftDetail, Allowed>({
    source: this.detail,
    // A new `detail` empties the allowances, so a permission given for an earlier state of the
    // shift isn't sent with a later one.
    computation: () => ({}),
  });
  private readonly shift = computed(() => this.detail().ddsScheduleMasterSchedule);
  protected readonly range = computed(() => rangeOfParts(partsOf(this.shift())));
  /** True for a shift that is always changed as a whole. Any other shift is changed part by part. */
  protected readonly isWhole = computed(() => !!this.shift()?.manuallyEditMasterSchedule);
  /**
   * A part gets a checkbox if the shift is changed part by part and `canChoose` agrees. A whole
   * shift shows its parts without checkboxes.
   */
  protected readonly parts = computed(() =>
    partsOf(this.shift()).map((part) => ({
      part,
      rows: plannedRows(part, this.display),
      duration: partDuration(part, this.display),
      hasBox: !this.isWhole() && canChoose(this.shift(), part),
    })),
  );
  /**
   * One of the two permissions, to move or to stretch, is enough. A shift that is changed part by
   * part can't be edited, whatever its permissions say.
   */
  protected readonly canEdit = computed(
    () => this.isWhole() && !!(this.detail().canMoveMaster || this.detail().canStretchMaster),
  );

  constructor() {
    keepLastDrawn([this.detail]);
  }

  /**
   * The check for a chosen part comes first because it needs no call to the portal. If the call to
   * lock fails, the page stays open.
   */
  protected async lock(): Promise<void> {
    if (this.needsPart() || !(await this.isStillTheirs())) return;
    const { ok } = await this.send(this.operations().lock);
    if (ok) await this.finish('supervisor.masterScheduleDetais.locked');
  }

  /**
   * Ends differently for the two kinds of shift: after a part is unlocked the page closes, but a
   * whole shift stays on screen with the record from the reply.
   */
  protected async unlock(): Promise<void> {
    if (this.needsPart() || !(await this.isStillTheirs())) return;
    const { unlockMasterSchedule, unlockTransitionSchedule } = this.masterSchedule;
    if (!this.isWhole()) {
      const { ok } = await this.send(unlockTransitionSchedule);
      return ok ? this.finish(UNLOCKED) : undefined;
    }
    const { ok, reply } = await this.send(unlockMasterSchedule);
    if (!ok) return;
    this.uiTool.toast(UNLOCKED);
    // The reply becomes the new record, which recomputes the parts and permissions and drops
    // earlier allowances.
    this.detail.set(reply);
  }

  /**
   * Asks first and sends afterwards. The check that the shift is still there is left to
   * `sendRemoval`, so it runs after the answer, however long the question stood open.
   */
  protected async remove(how: keyof typeof REMOVALS): Promise<void> {
    if (this.needsPart()) return;
    // What remains in `options` goes to the dialog as it is. For `unassign` that is the title
    // alone, because it defines neither `yes` nor `danger`.
    const { question, plainQuestion, done, ...options } = REMOVALS[how];
    const part = this.isWhole() ? undefined : chosenPart(this.shift());
    // The question names what will be removed. With parts from 08:00 to 12:00 and from 13:00 to
    // 17:00 and the second one chosen, the range covers the second alone. Without a chosen part it
    // covers the whole shift.
    const range = part ? rangeOfParts([part]) : this.range();
    const isSure = await this.uiTool.confirm(range ? question : plainQuestion, {
      ...options,
      params: { range },
      no: 'common.cancel',
    });
    if (isSure) await this.sendRemoval(how, done);
  }

  /**
   * The choice is stored by the portal: the ticked record is sent, and `detail` takes over the
   * reply. The other operations then find the chosen part in `detail`.
   */
  protected async choosePart(part: TransitionSchedule, isChosen: boolean): Promise<void> {
    const { selectTransitionSchedule } = this.masterSchedule;
    const chosen = withTick(this.detail(), part, isChosen);
    const { ok, reply } = await this.send(selectTransitionSchedule, chosen);
    // After a refusal, a copy of the record makes the checkbox show the stored choice again.
    this.detail.set(ok ? reply : structuredClone(this.detail()));
  }

  /**
   * Opens the replacer page with the data that the portal returns for this shift or part.
   * `isWhole` is read once, so the method that loads the data and the flag that the replacer page
   * gets agree.
   */
  protected async replace(): Promise<void> {
    if (this.needsPart() || !(await this.isStillTheirs())) return;
    const isWhole = this.isWhole();
    const { replaceMasterScheduleTimeRange, replaceTransitionScheduleTimeRange } =
      this.masterSchedule;
    const begin = isWhole ? replaceMasterScheduleTimeRange : replaceTransitionScheduleTimeRange;
    const isReplaced = await this.pages.loadAndOpen(
      'master-schedule-replacer',
      () => begin(this.outgoing()),
      (msRequestData) => ({
        msRequestData,
        slots: this.slots,
        employeeName: this.employeeName,
        isWhole,
      }),
    );
    // A true answer means that the shift or part has gone to somebody else, so this page closes
    // too.
    if (isReplaced) await this.page.close();
  }

  /**
   * Needs no chosen part, unlike `replace`, and uses the same service method for both kinds of
   * shift.
   */
  protected async swap(): Promise<void> {
    if (!(await this.isStillTheirs())) return;
    const isSwapped = await this.pages.loadAndOpen(
      'master-schedule-swap',
      () => this.masterSchedule.swapMasterScheduleTimeRange(this.outgoing()),
      (msRequestData) => ({ msRequestData, slots: this.slots }),
    );
    if (isSwapped) await this.page.close();
  }

  /**
   * Closes the page after a successful edit. Otherwise it loads the record again, since the one on
   * screen may be out of date.
   */
  protected async edit(): Promise<void> {
    if (!(await this.isStillTheirs())) return;
    const { slots, employeeName } = this;
    // This is the same id that `isStillTheirs` looks for in the week.
    const request = { ...this.outgoing(), masterScheduleId: slots.paramLong1 };
    const isEdited = await this.pages.loadAndOpen(
      'master-schedule-edit',
      () => this.masterSchedule.editMasterScheduleTimeRange(request),
      (mtScheduleDetail) => ({ mtScheduleDetail, slots, employeeName }),
    );
    if (isEdited) return this.page.close();
    // An edit without an answer may have arrived, or a colleague has changed the shift.
    const { reply } = await this.portal.call(
      () => this.masterSchedule.viewMasterScheduleForEdit(requestCredential(slots)),
      { overlay: false, silent: true },
    );
    // The record is replaced if the reply contains a shift. After a failed call or an empty reply,
    // the one on screen stays.
    if (reply?.ddsScheduleMasterSchedule) this.detail.set(reply);
  }

  /** Tells the user to choose a part where there are several and none is chosen. */
  private needsPart(): boolean {
    // A whole shift is never missing a part, so `lacksPart` isn't asked about it.
    const isMissing = !this.isWhole() && lacksPart(this.shift());
    if (isMissing) this.uiTool.warn('schedule.partMissing');
    return isMissing;
  }

  /** Leads back to the week if the shift has left it since, for example because a colleague gave it to somebody else. */
  private async isStillTheirs(): Promise<boolean> {
    const { week } = this.page.parameters;
    const { ok, reply } = await this.portal.call(() => this.weeks.find(week));
    // A failed call also returns false, which stops the caller, but the page stays open because
    // nothing is known about the shift.
    if (!ok) return false;
    // Both must hold: the week in the reply belongs to the same person, and it still contains this
    // shift.
    const isTheirs =
      isSameValue(reply.selectHrId, week.selectHrId) && hasShift(reply, this.slots.paramLong1);
    if (!isTheirs) {
      this.uiTool.warn('schedule.shiftGone', { name: this.employeeName });
      await this.page.close();
    }
    return isTheirs;
  }

  /** If the removal would break rules, it is sent again once the supervisor has allowed that. */
  private async sendRemoval(how: keyof typeof REMOVALS, done: string): Promise<void> {
    // The method calls itself after an allowance, so this check is repeated before each sending.
    if (!(await this.isStillTheirs())) return;
    // A record with allowed violations takes precedence over `detail`. If sending it fails, the
    // next attempt starts from it and the supervisor needn't allow the same violations again.
    const record = this.allowed()[how] ?? this.detail();
    const { ok, reply } = await this.send(this.operations()[how], record);
    if (!ok) return;
    // A successful call isn't yet a removal: if the reply lists violations, the supervisor has to
    // decide first.
    if (!hasViolations(reply)) return this.finish(done);
    const allowed = await this.pages.open('unassign-violation-list', { requestData: reply });
    if (!allowed) return;
    // Replaces the whole object, so allowing a deletion drops an allowance stored for unassigning,
    // and the other way round.
    this.allowed.set({ [how]: allowed });
    // The rounds end when a reply has no violations, a check or call fails, or the supervisor
    // allows nothing.
    await this.sendRemoval(how, done);
  }

  /**
   * Returns the methods without calling them. `send` calls them without the service in front, so
   * they have to work without `this`.
   */
  private operations() {
    const service = this.masterSchedule;
    return this.isWhole()
      ? {
          lock: service.lockMasterSchedule,
          delete: service.deleteMasterSchedule,
          unassign: service.unassignMasterSchedule,
        }
      : {
          lock: service.lockTransitionSchedule,
          delete: service.deleteTransitionSchedule,
          unassign: service.unassignTransitionSchedule,
        };
  }

  /**
   * Sends `detail` unless the caller passes another record, as `choosePart` and `sendRemoval` do.
   * The credential is added inside the callback, each time it runs.
   */
  private send<Reply>(
    operation: (record: MasterShiftDetail) => Promise<Reply>,
    record = this.detail(),
  ) {
    return this.portal.call(() => operation(this.outgoing(record)));
  }

  /**
   * Makes a copy, so the credential doesn't get into the record that the page holds.
   */
  private outgoing(record = this.detail()): MasterShiftDetail {
    return { ...record, credential: requestCredential(this.slots) };
  }

  private finish(text: string): Promise<void> {
    this.uiTool.toast(text);
    return this.page.close();
  }
}
