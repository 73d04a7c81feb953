import { Component, input, linkedSignal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { getIonHourCycle, weekList } from '@app/common/option-lists';
import { TimeWheels } from '@app/components/controls/time-selector/time-wheels';
import { Wheel } from '@app/components/controls/time-selector/wheel';
import type { WeekTime } from '@app/domain/schedule/week-time';
import { Sheet } from '@app/providers/ui/sheets';

/** A weekday and a time in quarter hours, on the user's clock. */
@Component({
  selector: 'app-week-time-sheet',
  imports: [TimeWheels, TranslatePipe, Wheel],
  template: `
    <section>
      <h2>{{ heading() }}</h2>
      <div class="wheels">
        <app-wheel
          [name]="'schedule.storeSchedules.Day' | translate"
          [labels]="dayLabels"
          [(index)]="dayIndex"
        />
        <app-time-wheels [minuteStep]="15" [hourCycle]="hourCycle" [(time)]="clock" />
      </div>
      <div class="choices">
        <button class="btn" (click)="cancel()">{{ 'common.cancel' | translate }}</button>
        <button class="btn primary" (click)="done()">{{ 'common.Done' | translate }}</button>
      </div>
    </section>
  `,
  styles: `
    .wheels {
      display: grid;
      grid-template-columns: minmax(0, 1fr) minmax(0, 3fr);
      gap: 8px;
      max-width: 48rem;
      margin-inline: auto;
    }
    app-wheel {
      width: auto;
    }
  `,
})
export class WeekTimeSheet extends Sheet<WeekTime> {
  readonly heading = input.required<string>();
  readonly time = input.required<WeekTime>();

  protected readonly hourCycle = getIonHourCycle();
  protected readonly dayLabels = weekList.map(({ label }) => label);
  protected readonly dayIndex = linkedSignal(() =>
    Math.max(
      0,
      weekList.findIndex(({ value }) => value === this.time().day),
    ),
  );
  protected readonly clock = linkedSignal(() => {
    const { quarters } = this.time();
    return { hour: Math.floor(quarters / 4), minute: (quarters % 4) * 15 };
  });

  protected done(): void {
    const { hour, minute } = this.clock();
    this.confirm({ day: weekList[this.dayIndex()].value, quarters: hour * 4 + minute / 15 });
  }
}
