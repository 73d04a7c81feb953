/*
 * Sums up a missing-punch request in lines, with its reason and comment, and asks for a yes or no.
 * Everything shown derives from the `missingRequest` input, and nothing can be edited here. A yes
 * confirms with `true`, the only value the sheet's type allows, while a no goes through `cancel`.
 */
import { Component, computed, input } from '@angular/core';
import { labelOf } from '@app/common/records';
import { punchLine } from '@app/domain/requests/punch-line';
import type { ScheduleRequestData } from '@app/domain/requests/request-form';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheet } from '@app/providers/ui/sheets';

/** Shows the missing punches once more before they are submitted. */
@Component({
  selector: 'app-add-punch-confirm',
  imports: [TranslatePipe],
  template: `
    <section>
      <h2>{{ 'schedule.missingPunch.CreatePunchRequestConfirm' | translate }}</h2>
      @for (line of lines(); track $index) {
        <div class="row">
          <b class="tag">{{ line.time }}</b>
          <span>
            <b>{{ line.type }}</b>
            <small>{{ line.day }}</small>
          </span>
        </div>
      }
      <dl class="facts">
        <dt>{{ 'schedule.timeoff.ReasonCode' | translate }}</dt>
        <dd>{{ reason() || '-' }}</dd>
        <dt>{{ 'schedule.availability.Comment' | translate }}</dt>
        <dd>{{ missingRequest().logContent?.trim() || '-' }}</dd>
      </dl>
      <p class="banner">{{ 'schedule.availability.ContinueCreate' | translate }}</p>
      <div class="choices">
        <button class="btn" (click)="cancel()">{{ 'common.no' | translate }}</button>
        <button class="btn primary" (click)="confirm(true)">{{ 'common.yes' | translate }}</button>
      </div>
    </section>
  `,
})
export class PunchConfirmSheet extends Sheet<true> {
  readonly missingRequest = input.required<ScheduleRequestData>();

  /**
   * `punchLine` takes the whole request besides the punch, so the lines are computed again when
   * any new request object arrives. A request without a `punchList` gives no lines.
   */
  protected readonly lines = computed(() => {
    const request = this.missingRequest();
    return (request.punchList ?? []).map((punch) => punchLine(request, punch));
  });
  /**
   * The request stores only the id of its reason; the label is looked up in the `reasonItems` it
   * carries. The template shows a dash where that gives nothing.
   */
  protected readonly reason = computed(() =>
    labelOf(this.missingRequest().reasonItems, this.missingRequest().reasonId),
  );
}
