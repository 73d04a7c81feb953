import { Component, input, linkedSignal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { minuteLabels, numbers } from '@app/components/time-selector/clock-time';
import { Wheel } from '@app/components/time-selector/wheel';
import { Sheet } from '@app/providers/sheets';

const MOST_HOURS = 24;

/** Asks how long something takes, in hours and minutes, and answers with minutes. */
@Component({
  selector: 'app-estimated-time',
  imports: [TranslatePipe, Wheel],
  template: `
    <section>
      <h2>{{ 'common.SelectTimeRange' | translate }}</h2>
      <div class="wheels">
        <app-wheel
          [name]="'tickets.ticketfilter.hours' | translate"
          [labels]="hourLabels"
          [(index)]="hours"
        />
        <b class="figure" aria-hidden="true">:</b>
        <app-wheel
          [name]="'tickets.ticketfilter.minutes' | translate"
          [labels]="minuteLabels"
          [(index)]="rest"
        />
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
      display: flex;
      gap: 8px;
      align-items: center;
      justify-content: center;
    }
  `,
})
export class EstimatedTimeSheet extends Sheet<number> {
  readonly minutes = input.required<number>();

  protected readonly hourLabels = numbers(0, MOST_HOURS);
  protected readonly minuteLabels = minuteLabels();
  protected readonly hours = linkedSignal(() => Math.floor(this.minutes() / 60));
  protected readonly rest = linkedSignal(() => this.minutes() % 60);

  protected apply(): void {
    this.confirm(this.hours() * 60 + this.rest());
  }
}
