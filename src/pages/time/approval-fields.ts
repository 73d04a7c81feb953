/*
 * Shows who last changed an exception and takes the decision on it. The approval comes in as an
 * input and is not changed here: a chosen reason and a changed tick leave through the two outputs,
 * so the parent has to record them. With `locked` set, the reason turns into plain text, the
 * choice field is gone and the check field is disabled.
 */
import { Component, computed, input, output } from '@angular/core';
import { getItemsByIds, getItemsJoinName } from '@app/common/records';
import { CheckField } from '@app/components/controls/form-field/check-field';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import type { Approval } from '@app/domain/time/exception-approval';
import { DateWeekWithoutYearShortPipe } from '@app/pipes/date-pipes';
import { APStrPipe } from '@app/pipes/time-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** The fields for approving one exception. If hours can be paid, their field is projected as content. */
@Component({
  selector: 'app-approval-fields',
  imports: [APStrPipe, CheckField, ChoiceField, DateWeekWithoutYearShortPipe, TranslatePipe],
  template: `
    @let shown = approval();
    <dl class="facts">
      <dt>{{ 'common.employee' | translate }}</dt>
      <dd>{{ employee() }}</dd>
      <dt>{{ 'supervisor.ta.exceptionApprove.ModifiedBy' | translate }}</dt>
      <dd>{{ shown.modifiedBy || '—' }}</dd>
      <dt>{{ 'supervisor.ta.exceptionApprove.ModifiedDate' | translate }}</dt>
      <dd>
        {{ (shown.modifiedDate | dateweekwithoutyearshort) || '—' }}
        {{ shown.modifiedDate | apstr }}
      </dd>
      @if (locked()) {
        <dt>{{ 'supervisor.ta.exceptionApprove.ApproveReason' | translate }}</dt>
        <dd>{{ reason() }}</dd>
      }
    </dl>
    @if (!locked()) {
      <app-choice-field
        [label]="'supervisor.ta.exceptionApprove.ApproveReason' | translate"
        [placeholder]="'timesheet.pleaseSelect' | translate"
        [options]="shown.approveReasonList ?? []"
        [value]="shown.approveReason"
        (confirmed)="reasonChosen.emit($event)"
      />
    }
    <ng-content />
    <app-check-field
      [label]="'supervisor.ta.exceptionApprove.Approve' | translate"
      [disabled]="locked()"
      [value]="shown.approve"
      (valueChange)="approveChanged.emit($event)"
    />
  `,
  styles: ':host { display: grid; gap: 12px; }',
})
export class ApprovalFields {
  readonly approval = input.required<Approval>();
  /**
   * Optional: without a name, the employee line stays empty.
   */
  readonly employee = input<string>();
  /** Set if another supervisor has to decide. */
  readonly locked = input(false);
  /**
   * Typed after the approval's own field, so the parent can store the emitted value there without
   * converting it.
   */
  readonly reasonChosen = output<Approval['approveReason']>();
  readonly approveChanged = output<boolean>();

  /**
   * The approval holds the ids of its reasons, so the names have to be looked up in the list that
   * came with it. This runs again when `approval` receives another object; a change inside the
   * same object would not update the text.
   */
  protected readonly reason = computed(() => {
    const { approveReasonList, approveReason } = this.approval();
    return getItemsJoinName(getItemsByIds(approveReasonList, approveReason));
  });
}
