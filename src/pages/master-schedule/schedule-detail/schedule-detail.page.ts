/*
 * Shows one shift with its parts and starts a swap, a replacement or a surrender for it. The
 * record in `detail` is the shared state: the parts, their checkboxes and the question whether the
 * shift counts as a whole are computed from it, and `choosePart` replaces it with the server's
 * reply. Replacement and surrender then read from that record which shift or part is meant, so a
 * part must be chosen and accepted by the server before `ask` lets them go on. `ShiftActions`
 * carries the requests out; this class picks what to hand over.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { requestCredential } from '@app/common/credential';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { ShiftPart } from '@app/components/master-schedule/shift-part';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import {
  canChoose,
  chosenPart,
  lacksPart,
  partsOf,
  type TransitionSchedule,
  withTick,
} from '@app/domain/master-schedule/master-shift';
import { workedRows } from '@app/domain/master-schedule/part-rows';
import { datePart, timePart } from '@app/domain/schedule/bid';
import { MIN_LEVEL_FOR_NET_DURATION } from '@app/domain/schedule/shift-lines';
import { surrenderWord } from '@app/domain/schedule/surrender-word';
import { DateWeekWithoutYearPipe } from '@app/pipes/date-pipes';
import { APStrWithRangePipe } from '@app/pipes/time-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';
import { Portal } from '@app/providers/portal/portal';
import { RequestsService } from '@app/providers/requests/requests.service';
import { SchedulePages } from '@app/providers/schedule/schedule-pages';
import { ShiftActions } from '@app/providers/schedule/shift-actions';
import { UiTool } from '@app/providers/ui/ui-tool';

/** One of the user's shifts with the requests that can be made for it, or a shift that a colleague shares. */
@Component({
  selector: 'app-schedule-detail',
  imports: [
    APStrWithRangePipe,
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
  templateUrl: './schedule-detail.page.html',
})
export class ScheduleDetailPage {
  private readonly actions = inject(ShiftActions);
  private readonly portal = inject(Portal);
  private readonly requests = inject(RequestsService);
  private readonly uiTool = inject(UiTool);
  private readonly display = inject(SchedulePages).display();

  private readonly parameters = currentPage('schedule-detail').parameters;
  /**
   * The row as the opener listed it. It stays the same when `detail` is replaced.
   */
  protected readonly row = this.parameters.scheduleDetail;
  /**
   * Undefined stands for no amount to show, which keeps it apart from a real cost of 0.
   */
  protected readonly cost =
    this.display.showDollars && !this.row.isShared ? this.parameters.costDollar : undefined;
  protected readonly surrenderWord = surrenderWord();

  /**
   * Given a new object after each choice, because a signal tells its readers nothing when it is
   * set to the identical object.
   */
  protected readonly detail = signal(this.parameters.msRequestData);
  private readonly shift = computed(() => this.detail().ddsScheduleMasterSchedule);
  /**
   * Read once and outside a `computed`, so the day and the times stay those of the first record,
   * even when a reply replaces `detail`.
   */
  private readonly name = this.shift()?.showName;
  protected readonly day = datePart(this.name);
  protected readonly times = timePart(this.name);
  /**
   * The level is tested first, so below it a benefit shows the opener's text as well. From that
   * level on a benefit has no duration, and any other row shows the shift's own, or an empty text
   * if the shift or its duration is missing.
   */
  protected readonly duration = computed(() => {
    if (this.display.level < MIN_LEVEL_FOR_NET_DURATION) return this.parameters.costHourStr;
    return this.row.isBenefit ? '' : (this.shift()?.schDurationStr ?? '');
  });
  /** True for a shift that is always requested as a whole. For any other shift, requests name one of its parts. */
  protected readonly isWhole = computed(() => !!this.shift()?.manuallyEditMasterSchedule);
  /**
   * Built again for each new record, so the parts follow what the server answered. A part gets a
   * checkbox only if three things hold: the shift is not requested as a whole, it is not shared by
   * a colleague, and `canChoose` accepts the part.
   */
  protected readonly parts = computed(() =>
    partsOf(this.shift()).map((part) => ({
      part,
      rows: workedRows(part, this.display, !!this.row.isShared),
      hasBox: !this.isWhole() && !this.row.isShared && canChoose(this.shift(), part),
    })),
  );

  /**
   * Sends a record with the tick applied, but shows nothing of it until the server has answered:
   * on success the reply becomes the new `detail`.
   */
  protected async choosePart(part: TransitionSchedule, isChosen: boolean): Promise<void> {
    const credential = requestCredential({ paramLong1: this.row.masterScheduleGroupId });
    // The credential comes after the spread so that it replaces one the record may already hold.
    const chosen = { ...withTick(this.detail(), part, isChosen), credential };
    const { ok, reply } = await this.portal.call(() =>
      this.requests.selectTransitionScheduleForRequest(chosen),
    );
    // After a refusal, a copy of the record makes the checkbox show the stored choice again.
    this.detail.set(ok ? reply : structuredClone(this.detail()));
  }

  /**
   * Not routed through `ask`, so no chosen part is demanded here. The action gets the row and the
   * whole current record, with any choice of parts in it.
   */
  protected swap(): Promise<unknown> {
    return this.actions.swap(this.row, this.detail());
  }

  /** A shift of several parts needs a chosen part first. */
  protected async ask(request: 'replace' | 'surrender'): Promise<void> {
    if (!this.isWhole() && lacksPart(this.shift())) return this.uiTool.warn('schedule.partMissing');
    // The argument doubles as the name of the method to call, so renaming `replace` or `surrender`
    // means changing the union type above and the callers too.
    await this[request]();
  }

  /**
   * A whole shift is named by its group id alone. A part is named by its own
   * `transitionScheduleId` together with the group id of the row.
   */
  private replace(): Promise<unknown> {
    return this.isWhole()
      ? this.actions.replace(this.shift()?.masterScheduleGroupId)
      : this.actions.replacePart(
          chosenPart(this.shift())?.transitionScheduleId,
          this.row.masterScheduleGroupId,
        );
  }

  private surrender(): Promise<unknown> {
    // One id goes out in either case. If the group is 40 and its chosen part is 7, a whole shift
    // sends 40 and a shift of parts sends 7.
    const id = this.isWhole()
      ? this.shift()?.masterScheduleGroupId
      : chosenPart(this.shift())?.transitionScheduleId;
    return this.actions.surrender(id);
  }
}
