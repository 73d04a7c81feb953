import { Component, input, output } from '@angular/core';
import { CheckField } from '@app/components/controls/form-field/check-field';
import { type ScheduleViolation, severityColor } from '@app/domain/master-schedule/violation';

/** The rules that a change would break, each with a box in which the supervisor allows it. Without any it is empty. */
@Component({
  selector: 'app-violation-list',
  imports: [CheckField],
  template: `
    @if (violations()?.length) {
      <section class="card" [attr.aria-label]="heading()">
        <h3>{{ heading() }}</h3>
        @for (violation of violations(); track $index) {
          @if (hasBox()(violation)) {
            <app-check-field
              [style.--severity]="severityColor(violation)"
              [label]="violation.constraintName"
              [value]="violation.allowed"
              (valueChange)="allow($index, $event)"
            />
          } @else {
            <p [style.--severity]="severityColor(violation)">{{ violation.constraintName }}</p>
          }
        }
      </section>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    :host:empty {
      display: none;
    }
    app-check-field,
    p {
      padding-inline-start: 8px;
      border-inline-start: 4px solid var(--severity);
    }
  `,
})
export class ViolationList {
  readonly violations = input.required<readonly ScheduleViolation[] | null | undefined>();
  readonly violationsChange = output<ScheduleViolation[]>();
  /** Whose rules they are, or what the list is about. */
  readonly heading = input('');
  /** Which violations can be allowed here. The others are only named. */
  readonly hasBox = input<(violation: ScheduleViolation) => boolean>(() => true);

  protected readonly severityColor = severityColor;

  protected allow(position: number, allowed: boolean): void {
    this.violationsChange.emit(
      (this.violations() ?? []).map((one, index) =>
        index === position ? { ...one, allowed } : one,
      ),
    );
  }
}
