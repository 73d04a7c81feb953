/*
 * Shows the week's total hours and their cost, and opens the hours-and-pay page on a tap. The
 * figures come from the `actualHours` part of the dashboard record, and the frame shows its
 * loading state until that part is ready.
 */
import { Component, inject } from '@angular/core';
import { NO_HOURS } from '@app/domain/time/hours-and-pay';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Pages } from '@app/providers/navigation/pages';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { SollantWidgetBase } from '@app/widgets/shared/widget-base';

/** The hours that the user has punched this week, and their pay. */
@Component({
  selector: 'app-widget-sollant-actual-hours',
  imports: [CardFrame, TranslatePipe],
  host: { '[attr.data-size]': 'sizeVariant()' },
  template: `
    @let hours = dashboard()?.actualHours;
    <app-card-frame
      slice="actualHours"
      [heading]="widgetDisplayTitle()"
      [open]="open"
      [state]="hours?.ready ? 'filled' : 'loading'"
    >
      <button class="stack" (click)="open()">
        <b class="figure large">
          {{ hours?.totalHours }}{{ hours?.totalHours === unknown ? '' : ' h' }}
        </b>
        <small>
          {{ 'sollant.widget.actualHours.total' | translate }} ·
          {{ 'sollant.kpi.period.wtd' | translate }}
        </small>
        <small>
          {{ 'sollant.widget.actualHours.cost' | translate }}
          {{ hours?.showCost ? hours?.totalCost : unknown }}
        </small>
      </button>
    </app-card-frame>
  `,
})
export class ActualHoursCard extends SollantWidgetBase {
  private readonly pages = inject(Pages);

  /**
   * Compared with the total to leave out the " h" after it, and shown in place of the cost unless
   * `showCost` is set.
   */
  protected readonly unknown = NO_HOURS.totalHours;
  /**
   * An arrow function keeps `this` when the template hands it to the frame.
   */
  protected readonly open = () => this.pages.open('hours-and-pay');
}
