/*
 * Splits a number of minutes over two wheels and joins them again when the user applies the
 * choice. The wheels write to their own signals, so the input stays untouched and nothing reaches
 * the opener before apply confirms the sum.
 */
import { Component, input, linkedSignal } from '@angular/core';
import { minuteLabels, numbers } from '@app/components/controls/time-selector/clock-time';
import { Wheel } from '@app/components/controls/time-selector/wheel';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheet } from '@app/providers/ui/sheets';

const MAX_HOURS = 24;

/** Asks for a duration in hours and minutes. Resolves with minutes. */
@Component({
  selector: 'app-estimated-time',
  imports: [TranslatePipe, Wheel],
  template: `
    <section>
      <h2>{{ 'common.SelectTimeRange' | translate }}</h2>
      @let hoursName = 'tickets.ticketfilter.hours' | translate;
      @let minutesName = 'tickets.ticketfilter.minutes' | translate;
      <div class="wheels">
        <span aria-hidden="true">{{ hoursName }}</span>
        <span aria-hidden="true">{{ minutesName }}</span>
        <app-wheel [name]="hoursName" [labels]="hourLabels" [(index)]="hours" />
        <b class="figure" aria-hidden="true">:</b>
        <app-wheel [name]="minutesName" [labels]="minuteLabels" [(index)]="rest" />
      </div>
      <div class="choices">
        <button type="button" class="btn" (click)="cancel()">
          {{ 'common.cancel' | translate }}
        </button>
        <button type="button" class="btn primary" (click)="apply()">
          {{ 'additionalTranslation.Apply' | translate }}
        </button>
      </div>
    </section>
  `,
  styles: `
    .wheels {
      display: grid;
      grid-template-columns: repeat(3, auto);
      gap: 8px;
      place-content: center;
      place-items: center;
    }
    span + span {
      grid-column: 3;
    }
  `,
})
export class EstimatedTimeSheet extends Sheet<number> {
  readonly minutes = input.required<number>();

  /**
   * The wheels deliver positions, which apply uses as numbers. Labels must therefore start at 0
   * and rise by one, so that position and value agree.
   */
  protected readonly hourLabels = numbers(0, MAX_HOURS);
  protected readonly minuteLabels = minuteLabels();
  /**
   * Linked signals can be written by the wheels, but start again from the input whenever that
   * changes. An input of 95 gives 1 here and 35 for the rest.
   */
  protected readonly hours = linkedSignal(() => Math.floor(this.minutes() / 60));
  protected readonly rest = linkedSignal(() => this.minutes() % 60);

  protected apply(): void {
    // Reverses the split above: 1 hour and 35 minutes give 1 * 60 + 35 = 95.
    this.confirm(this.hours() * 60 + this.rest());
  }
}
