/*
 * Lets a supervisor choose who takes over a shift or a part of one, allow the violations this
 * causes, and save the result. The candidates and their violations come as two parallel lists in
 * an offer, taken from the part if there is one and from the record otherwise. The position of the
 * chosen person in the first list selects the violations in the second, and edits are written back
 * at the same position. On saving, the original record, the edited offer and the chosen id are
 * combined, and the page answers true to its opener.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { requestCredential } from '@app/common/credential';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { ShiftExchangeSheet } from '@app/components/requests/shift-exchange.sheet';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { personOf } from '@app/domain/master-schedule/candidates';
import {
  type Offer,
  positionOf,
  replacedPart,
  replacementForSending,
  withViolationsAt,
} from '@app/domain/master-schedule/replacement';
import {
  canBeAllowed,
  needsAction,
  type ScheduleViolation,
} from '@app/domain/master-schedule/violation';
import { timePart } from '@app/domain/schedule/bid';
import { rangeText } from '@app/domain/schedule/shift-lines';
import { DateWeekWithoutYearPipe } from '@app/pipes/date-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { MasterScheduleService } from '@app/providers/master-schedule/master-schedule.service';
import { askBeforeBack } from '@app/providers/navigation/back-question';
import { currentPage } from '@app/providers/navigation/pages';
import { Forms } from '@app/providers/portal/forms';
import { Sheets } from '@app/providers/ui/sheets';
import { UiTool } from '@app/providers/ui/ui-tool';
import { CandidatePicker } from '../candidate-picker';

const SHIFT_TEXTS = {
  title: 'supervisor.masterScheduleReplacer.title',
  nobodyChosen: 'supervisor.masterScheduleReplacer.SelectEmplyoee',
  saved: 'supervisor.masterScheduleReplacer.ReplacerSucc',
};
/**
 * Typed after `SHIFT_TEXTS`, so that a key missing from either set is a type error.
 */
const PART_TEXTS: typeof SHIFT_TEXTS = {
  title: 'supervisor.transitionScheduleReplacer.title',
  nobodyChosen: 'supervisor.transitionScheduleReplacer.SelectEmployee',
  saved: 'supervisor.transitionScheduleReplacer.ReplacerSucc',
};

/** A supervisor gives a shift, or a part of one, to another associate. */
@Component({
  selector: 'app-master-schedule-replacer',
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
      <app-common-header [title]="texts.title | translate" />
      <ion-toolbar>
        <p class="fact">
          <b class="figure">{{ rangeText(times) }}</b>
          <span>
            {{ day | dateweekwithoutyear }}
            <small>{{ shift.employeeName }}</small>
          </span>
        </p>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      <h2>{{ 'additionalTranslation.SelectEmployee' | translate }}</h2>
      <app-candidate-picker
        search
        [people]="people()"
        [hasBox]="shift.isWhole ? needsAction : canBeAllowed"
        [violations]="violations()"
        [(value)]="chosen"
        (violationsChange)="allow($event)"
      />
    </ion-content>
    <ion-footer>
      <button class="btn" (click)="goBack()">{{ 'common.back' | translate }}</button>
      <button class="btn submit" (click)="submit()">{{ 'common.submit' | translate }}</button>
    </ion-footer>
  `,
})
export class MasterScheduleReplacerPage {
  private readonly forms = inject(Forms);
  private readonly masterSchedule = inject(MasterScheduleService);
  private readonly sheets = inject(Sheets);
  private readonly uiTool = inject(UiTool);

  private readonly page = currentPage('master-schedule-replacer');
  protected readonly shift = this.page.parameters;
  protected readonly texts = this.shift.isWhole ? SHIFT_TEXTS : PART_TEXTS;
  private readonly record = this.shift.msRequestData;
  /**
   * Stays undefined for a whole shift. The day, the times and the offer below all depend on it and
   * then fall back to the record.
   */
  private readonly part = this.shift.isWhole ? undefined : replacedPart(this.record);
  protected readonly day = this.part?.transitionStartTime ?? this.record.originalStartTimeStr;
  /**
   * `||` also skips an empty text, so the part's own offset is used if the record has none. A
   * whole shift shows its original times instead, for example "08:00 - 16:00".
   */
  protected readonly times = this.part
    ? this.record.startEndOffset || this.part.startEndOffset
    : [this.record.originalStartTimeStr, this.record.originalEndTimeStr].map(timePart).join(' - ');

  /**
   * Kept unchanged beside the signal, because `goBack` compares the two objects to see whether
   * violations have been edited.
   */
  private readonly offered: Offer = this.part ?? this.record;
  private readonly offer = signal(this.offered);
  protected readonly chosen = signal(this.record.associateId);
  protected readonly goBack = askBeforeBack(
    () => this.chosen() !== this.record.associateId || this.offer() !== this.offered,
  );
  /**
   * The violations, `allow` and `submit` depend on this index. A negative value means that the
   * chosen person isn't in the offer.
   */
  private readonly position = computed(() => positionOf(this.offer(), this.chosen()));
  /**
   * The violations at index 2 belong to the associate at index 2. Sorting or filtering one list
   * without the other would show a person somebody else's warnings.
   */
  protected readonly people = computed(() =>
    (this.offer().mAssociateSelectorList ?? []).map((one, index) => ({
      ...personOf(one),
      hasWarning: !!this.offer().mViolationListForAll?.[index]?.length,
    })),
  );
  /**
   * Without a chosen person the index is negative, the lookup finds nothing, and the list is
   * empty.
   */
  protected readonly violations = computed(
    () => this.offer().mViolationListForAll?.[this.position()] ?? [],
  );
  protected readonly needsAction = needsAction;
  protected readonly canBeAllowed = canBeAllowed;
  protected readonly rangeText = rangeText;

  /**
   * Puts the edited list back at the chosen person's position. The lists of other candidates
   * remain in the offer, so allowances survive a change of person and back.
   */
  protected allow(violations: ScheduleViolation[]): void {
    this.offer.update((offer) => withViolationsAt(offer, this.position(), violations));
  }

  /**
   * Checks the choice, asks for confirmation where the whole shift is given away, and sends.
   * Leaving early keeps the choice and the allowances.
   */
  protected async submit(): Promise<void> {
    const colleague = this.people().at(this.position());
    const associateId = this.chosen();
    // The index must be checked as well, because `at(-1)` returns the last person in the list and
    // not undefined.
    if (this.position() < 0 || !colleague || associateId == null)
      return this.uiTool.warn(this.texts.nobodyChosen);
    const { isWhole, slots } = this.shift;
    // A part is sent without this question.
    if (isWhole && !(await this.isConfirmed(colleague.label))) return;

    // Called later without the service in front, so both methods have to work without `this`.
    const save = isWhole
      ? this.masterSchedule.saveReplaceMasterSchedule
      : this.masterSchedule.saveReplaceTransitionSchedule;
    // Starts from the record as it was opened. The supervisor's allowances are in the offer, so
    // both are needed.
    const record = replacementForSending(this.record, this.offer(), { associateId, isWhole });
    // The credential is made anew each time the callback runs. `close` hands over true, which
    // makes the details page close as well.
    await this.forms.send(
      () => save({ ...record, credential: requestCredential(slots) }),
      this.texts.saved,
      { close: () => this.page.answer(true) },
    );
  }

  /**
   * Gives true on consent and undefined otherwise, so the caller can test the result directly.
   */
  private isConfirmed(name: string): Promise<true | undefined> {
    return this.sheets.open(ShiftExchangeSheet, {
      kind: 'Replace',
      question: 'additionalTranslation.ReplaceConfirm',
      from: { name: this.shift.employeeName, day: this.day, times: this.times ?? '' },
      to: { name },
    });
  }
}
