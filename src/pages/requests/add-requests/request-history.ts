/*
 * Shows the messages of a request, followed by its escalation steps as sections that open and
 * close. The form input feeds a computed list of escalations, and each entry of that list is
 * wrapped in a toggle that holds both the step and its expanded state. The template reads a step's
 * details only while its toggle is expanded.
 */
import { Component, computed, input } from '@angular/core';
import { serverLevel } from '@app/common/server-level';
import { ToggleController } from '@app/common/toggle-controller';
import { ToggleHead } from '@app/components/controls/toggle-head/toggle-head';
import { RequestMessages } from '@app/components/requests/request-messages';
import type { ScheduleRequestData } from '@app/domain/requests/request-form';
import { DateTimeWithoutYearPipe } from '@app/pipes/date-pipes';
import { AmPmStrPipe } from '@app/pipes/time-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/**
 * Servers below this level get no steps at all; level 4 itself already shows them.
 */
const MIN_LEVEL_FOR_ESCALATIONS = 4;

/** The messages of an existing request, and the steps by which it escalates. */
@Component({
  selector: 'app-request-history',
  imports: [AmPmStrPipe, DateTimeWithoutYearPipe, RequestMessages, ToggleHead, TranslatePipe],
  host: { class: 'rows' },
  template: `
    <section>
      @if (form().easRequestMsg?.length) {
        <app-request-messages [messages]="form().easRequestMsg" />
      }
      @for (group of steps(); track $index) {
        <button [appToggle]="group">
          <h2>{{ group.data?.name }}</h2>
        </button>
        @if (group.expanded && group.data; as step) {
          <dl class="facts">
            <dt>{{ 'supervisor.messageDetail.Action' | translate }}</dt>
            <dd>{{ step.action }}</dd>
            <dt>{{ 'additionalTranslation.EscalateTo' | translate }}</dt>
            <dd>{{ step.escalateToRoleType }}</dd>
            <dd>{{ step.escalateToRoleName }} {{ step.escalateToSupervisorName }}</dd>
            <dt>{{ 'additionalTranslation.ScheduleTime' | translate }}</dt>
            <dd>{{ step.escalateTime | datetimewithoutyear | ampmstr }}</dd>
            @if (step.processOn) {
              <dt>{{ 'requestForm.processedOn' | translate }}</dt>
              <dd>{{ step.processOn | datetimewithoutyear | ampmstr }}</dd>
            }
          </dl>
        }
      }
    </section>
  `,
})
export class RequestHistory {
  readonly form = input.required<ScheduleRequestData>();

  /** Apart from the form, so that typing in it does not close the steps. */
  private readonly escalations = computed(() => this.form().escalationList);
  /**
   * The expanded state lives in these controllers, so building them again loses it. An edit that
   * copies the form but keeps the same escalation array leaves this list alone, since a computed
   * value that is identical does not notify its readers. A new array gives new controllers. A
   * missing list counts as empty.
   */
  protected readonly steps = computed(() =>
    serverLevel() < MIN_LEVEL_FOR_ESCALATIONS
      ? []
      : (this.escalations() ?? []).map((step) => new ToggleController(step)),
  );
}
