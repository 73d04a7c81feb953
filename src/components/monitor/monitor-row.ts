/*
 * Turns one monitored task into the values that its row template shows. Each value is a `computed`
 * over the single input, so a new task object updates the row, while a change inside the same
 * object goes unnoticed. The colour of the state reaches the styles through the `--state` property
 * on the host button.
 */
import { Component, computed, input } from '@angular/core';
import { textOf } from '@app/common/records';
import { Ring } from '@app/components/controls/ring/ring';
import type { MonitorTaskItem } from '@app/domain/monitor/monitor-entry';
import { monitorTime } from '@app/domain/monitor/monitor-times';
import { monitorTaskDisplayId, scoreRing } from '@app/domain/monitor/my-tasks';
import { itemStatusLabel, taskState } from '@app/domain/tasks/task-status';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { NonCompliantMark } from './non-compliant-mark';

/** A monitored task in a list: `<button [appMonitorRow]="row">`. Its content stands below the small print. */
@Component({
  selector: 'button[appMonitorRow]',
  imports: [NonCompliantMark, Ring, TranslatePipe],
  host: { type: 'button', class: 'row', '[style.--state]': 'state()?.color' },
  templateUrl: './monitor-row.html',
  styles: `
    .lead {
      position: relative;
      display: grid;
      gap: 6px;
    }
    .id {
      white-space: nowrap;
    }
    .details {
      display: flex;
      flex-wrap: wrap;
      column-gap: 8px;
    }
  `,
})
export class MonitorRow {
  readonly appMonitorRow = input.required<MonitorTaskItem>();

  /**
   * Trimmed, so a name made of nothing but spaces comes out empty.
   */
  protected readonly name = computed(() => textOf(this.appMonitorRow().sopName).trim());
  protected readonly id = computed(() => monitorTaskDisplayId(this.appMonitorRow()));
  /**
   * May be missing: the host binding reads its colour with `?.`, and without one the row sets no
   * `--state` of its own.
   */
  protected readonly state = computed(() => taskState(this.appMonitorRow()));
  protected readonly status = computed(() => itemStatusLabel(this.appMonitorRow()));
  protected readonly start = computed(() => monitorTime(this.appMonitorRow().schStartTime));
  protected readonly due = computed(() => monitorTime(this.appMonitorRow().schEndTime));
  protected readonly score = computed(() => scoreRing(this.appMonitorRow()));
}
