/*
 * Shows an associate's name and initials with a button for each decision that the entry permits,
 * and reports the decision that was clicked. Projected buttons go to the end of the row, other
 * projected content below the name. The row of choices is left out when neither flag is on.
 */
import { Component, input, output } from '@angular/core';
import type { TimeOffRequest } from '@app/domain/management/time-off';
import { isOn } from '@app/domain/requests/form-rules';
import type { RequestAction } from '@app/domain/requests/request-actions';
import { NameAbbreviationsPipe } from '@app/pipes/text-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/**
 * Whose time off it is, with the buttons to decide it that the portal allows. Small print can be projected as content.
 */
@Component({
  selector: 'app-time-off-entry',
  imports: [NameAbbreviationsPipe, TranslatePipe],
  host: { class: 'rows' },
  template: `
    <div class="row">
      <span class="avatar" aria-hidden="true">{{ entry().associateName | nameabbreviations }}</span>
      <span>
        <b>{{ entry().associateName }}</b>
        <ng-content />
      </span>
      <ng-content select="button" />
    </div>
    @if (isOn(entry().canDeny) || isOn(entry().canApprove)) {
      <div class="choices">
        @if (isOn(entry().canDeny)) {
          <button type="button" class="btn" (click)="decided.emit('deny')">
            {{ 'supervisor.requestDeny.Deny' | translate }}
            <span class="unseen">{{ entry().associateName }}</span>
          </button>
        }
        @if (isOn(entry().canApprove)) {
          <button type="button" class="btn primary" (click)="decided.emit('approve')">
            {{ 'supervisor.supRequestView.Approve' | translate }}
            <span class="unseen">{{ entry().associateName }}</span>
          </button>
        }
      </div>
    }
  `,
})
export class TimeOffEntry {
  /**
   * Asks for just the three fields it reads, so a caller need not have a whole `TimeOffRequest`.
   */
  readonly entry =
    input.required<Pick<TimeOffRequest, 'associateName' | 'canApprove' | 'canDeny'>>();
  /**
   * Carries only 'deny' or 'approve'. The entry sends nothing and does not change itself, so the
   * parent has to carry the decision out and pass in the new state.
   */
  readonly decided = output<RequestAction>();

  /**
   * A template reaches only members of its class, so the imported function is made one.
   */
  protected readonly isOn = isOn;
}
