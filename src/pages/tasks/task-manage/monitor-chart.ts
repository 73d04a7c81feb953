/*
 * Draws the bars as adjoining coloured parts of one line and repeats them below as labels with
 * percentages. The line is hidden from screen readers, which get the same facts from the list.
 */
import { Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { MonitorBar, monitorPercentNumber } from '@app/domain/monitor/monitor-summary';

/** Shares of tasks as one bar, and below it what each part stands for. */
@Component({
  selector: 'app-monitor-chart',
  imports: [TranslatePipe],
  host: { style: 'display: block' },
  template: `
    <h3>{{ heading() }}(%)</h3>
    <div class="bar" aria-hidden="true">
      @for (bar of bars(); track bar.labelKey) {
        <i [style.flex-grow]="bar.value" [style.background]="bar.color"></i>
      }
    </div>
    <dl class="facts">
      @for (bar of bars(); track bar.labelKey) {
        <dt>
          <span class="chip" [style.--state]="bar.color">{{ bar.labelKey | translate }}</span>
        </dt>
        <dd>
          <b>{{ percent(bar.value, total()) }}</b>
        </dd>
      }
    </dl>
  `,
  styles: `
    .bar {
      display: flex;
      height: 16px;
      margin: 8px 0;
      overflow: hidden;
      border-radius: 8px;
      background: var(--line);
    }
    .facts {
      grid-template-columns: auto 1fr;
    }
  `,
})
export class MonitorChart {
  readonly heading = input.required<string>();
  /**
   * The values are growth factors, so values 1 and 3 fill a quarter and three quarters of the line
   * whatever the total is. The label keys must differ, since the template tracks the bars by them.
   */
  readonly bars = input.required<readonly MonitorBar[]>();
  /** What 100 percent are. */
  readonly total = input<unknown>();

  /**
   * Makes the imported function available to the template, which calls it with a bar's value and
   * the total.
   */
  protected readonly percent = monitorPercentNumber;
}
