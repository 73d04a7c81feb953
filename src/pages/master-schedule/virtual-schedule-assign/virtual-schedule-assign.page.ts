/*
 * Lets a supervisor choose an associate for an open shift, allow that associate's violations and
 * assign the shift after a confirmation sheet. One form signal holds everything that can be
 * edited; the people and violations are computed from it, and edits go through change. Sorting and
 * assigning both send the form through outgoing, which adds a credential. The facts about the
 * shift itself are read once, while the page is built.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { requestCredential } from '@app/common/credential';
import { getItemsByIds, isSameValue } from '@app/common/records';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { personOf, violationsOf, withViolationsOf } from '@app/domain/master-schedule/candidates';
import type { ScheduleViolation } from '@app/domain/master-schedule/violation';
import type { VirtualAssignment } from '@app/domain/master-schedule/virtual-offers';
import { getShiftDuration } from '@app/domain/schedule/quarter-hours';
import { rangeText } from '@app/domain/schedule/shift-lines';
import type { Choice } from '@app/domain/session/choice';
import { DateWeekWithoutYearPipe } from '@app/pipes/date-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { MasterScheduleService } from '@app/providers/master-schedule/master-schedule.service';
import { askBeforeBack } from '@app/providers/navigation/back-question';
import { currentPage } from '@app/providers/navigation/pages';
import { Forms } from '@app/providers/portal/forms';
import { Portal } from '@app/providers/portal/portal';
import { Sheets } from '@app/providers/ui/sheets';
import { UiTool } from '@app/providers/ui/ui-tool';
import { CandidatePicker } from '../candidate-picker';
import { VirtualAssignConfirmSheet } from './virtual-assign-confirm.sheet';

/** Gives an open shift to an associate. */
@Component({
  selector: 'app-virtual-schedule-assign',
  imports: [
    CandidatePicker,
    CommonHeader,
    DateWeekWithoutYearPipe,
    IonContent,
    PageFooter,
    PageHeader,
    IonToolbar,
    TranslatePipe,
  ],
  template: `
    <ion-header>
      <app-common-header [title]="'supervisor.VirtualScheduleAssign.title' | translate" />
      <ion-toolbar>
        <p class="fact">
          <b class="figure">{{ time }}</b>
          <span>
            {{ day | dateweekwithoutyear }}
            <small>{{ duration }}</small>
          </span>
        </p>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      <h2>{{ place }}</h2>
      <app-candidate-picker
        [sortTypes]="form().sortTypeItemList"
        [sortType]="form().sortByType"
        [people]="people()"
        [value]="form().associateId"
        [violations]="violations()"
        (sorted)="sort($event)"
        (valueChange)="change({ associateId: $event + '' })"
        (violationsChange)="allow($event)"
      />
    </ion-content>
    <ion-footer>
      <button class="btn" (click)="goBack()">{{ 'common.cancel' | translate }}</button>
      <button class="btn submit" (click)="assign()">
        {{ 'supervisor.VirtualScheduleAssign.Assign' | translate }}
      </button>
    </ion-footer>
  `,
})
export class VirtualScheduleAssignPage {
  private readonly forms = inject(Forms);
  private readonly masterSchedule = inject(MasterScheduleService);
  private readonly portal = inject(Portal);
  private readonly sheets = inject(Sheets);
  private readonly uiTool = inject(UiTool);

  private readonly page = currentPage('virtual-schedule-assign');
  /**
   * Kept as the starting point for the back question. This works because edits copy the form and
   * never write into this object.
   */
  private readonly opened = this.page.parameters.requestData;
  protected readonly form = signal(this.opened);
  /** A changed sort order alone is not unsaved input. */
  protected readonly goBack = askBeforeBack(
    () =>
      this.form().associateId !== this.opened.associateId ||
      this.form().violationList !== this.opened.violationList,
  );
  /**
   * Field initialisers run from top to bottom, so this must stay after form and before day, time,
   * duration and place. The last one depends on it indirectly, through placeOf.
   */
  private readonly shift = this.form().virtaulSchedule ?? {};
  /**
   * The fallback keeps this a string, as the confirmation sheet requires.
   */
  protected readonly day = this.shift.startDate ?? '';
  protected readonly time = rangeText(this.shift.schTimeStr);
  protected readonly duration = getShiftDuration(this.shift.startOffset, this.shift.endOffset);
  protected readonly place = this.placeOf(this.form());

  protected readonly people = computed(() =>
    (this.form().associateSelectorList ?? []).map(personOf),
  );
  /**
   * Recomputed when either the list or the chosen associate changes, so picking someone else
   * switches the violations shown.
   */
  protected readonly violations = computed(() =>
    violationsOf(this.form().violationList, this.form().associateId),
  );

  protected change(change: Partial<VirtualAssignment>): void {
    // Copying gives the signal a new reference to notify with, and fields missing from the change
    // keep their values.
    this.form.update((form) => ({ ...form, ...change }));
  }

  protected allow(violations: ScheduleViolation[]): void {
    // List and id come from the same form value, so the edited violations are merged under the
    // associate now chosen and the list as a whole is kept.
    const { violationList, associateId } = this.form();
    this.change({ violationList: withViolationsOf(violationList, associateId, violations) });
  }

  protected async sort(sortByType: Choice['value']): Promise<void> {
    const { sortByType: before } = this.form();
    // Set before the call because outgoing sends the form as it stands. If the call fails, the
    // earlier order is put back and the people stay as they were.
    this.change({ sortByType });
    const { ok, reply } = await this.portal.call(() =>
      this.masterSchedule.sortTypeChangedForAssign(this.outgoing()),
    );
    // Taking only the people from the reply preserves the chosen associate and the violations
    // already allowed.
    if (ok) this.change({ associateSelectorList: reply.associateSelectorList });
    else this.change({ sortByType: before });
  }

  protected async assign(): Promise<void> {
    // The template stores the picked id as a string, so the ids are matched with isSameValue and
    // not with strict equality. An id that matches none of the listed people counts as no choice.
    const person = this.people().find(({ value }) => isSameValue(value, this.form().associateId));
    // Ends with a warning before the sheet opens, so nothing is sent without an associate.
    if (!person) return this.uiTool.warn('supervisor.masterScheduleReplacer.SelectEmplyoee');
    const { time, day, place } = this;
    // This selection is for the summary only; the request carries the form's whole violation list.
    const allowed = this.violations().filter((violation) => violation.allowed);
    const summary = { name: person.label, time, day, place, allowed };
    // Cancelling the sheet stops here and leaves the form as it was.
    if (!(await this.sheets.open(VirtualAssignConfirmSheet, summary))) return;
    await this.forms.send(
      () => this.masterSchedule.saveAssignVirtualForSub(this.outgoing()),
      'supervisor.VirtualScheduleAssign.assignedSucc',
      { close: () => this.page.answer(true) },
    );
  }

  private outgoing(): VirtualAssignment {
    // The credential follows the spread, so it wins over one already in the form.
    return { ...this.form(), credential: requestCredential(this.page.parameters.slots) };
  }

  /**
   * Joins the shift's organisation and the label of the selected task, leaving out whichever is
   * missing: 'Store 5' with no matching task stays 'Store 5', without a dash. It reads this.shift,
   * so it can't be called before that field is set.
   */
  private placeOf({ virEjcItems, virtualEjcId }: VirtualAssignment): string {
    const task = getItemsByIds(virEjcItems, virtualEjcId).at(0)?.label;
    return [this.shift.orgName, task].filter(Boolean).join(' - ');
  }
}
