/*
 * Fills a host element supplied by the parent with one organization's completion ring, name and
 * score. Low completion is judged once and drives both the orange ring and the extra chip, so the
 * two agree.
 */
import { Component, computed, input } from '@angular/core';
import { isNullOrEmpty } from '@app/common/records';
import { Ring } from '@app/components/controls/ring/ring';
import { hasLowCompletion } from '@app/domain/monitor/by-org';
import type { MonitorOrgRow } from '@app/domain/monitor/monitored-task';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** An organization with its completion and its score. */
@Component({
  selector: '[appOrgRow]',
  imports: [Ring, TranslatePipe],
  host: { class: 'row' },
  template: `
    @let org = appOrgRow();
    <app-ring
      [percent]="org.completionPercent"
      [color]="isLow() ? 'var(--orange)' : 'var(--accent)'"
      [label]="'additionalTranslation.Completion' | translate"
    />
    <span>
      <b>{{ org.orgName }}</b>
      <small>{{ 'additionalTranslation.Score' | translate }} {{ score() }}</small>
      @if (isLow()) {
        <small>
          <span class="chip" style="--state: var(--orange)">
            {{ 'monitorTask.lowCompletion' | translate }}
          </span>
        </small>
      }
    </span>
  `,
})
export class OrgRow {
  readonly appOrgRow = input.required<MonitorOrgRow>();

  /**
   * Adds a percent sign only after a final digit: 87 becomes "87%", while "87%" stays as it is
   * because it no longer ends in a digit. A missing score shows a dash.
   */
  protected readonly score = computed(() => {
    const { scorePercent } = this.appOrgRow();
    return isNullOrEmpty(scorePercent) ? '–' : `${scorePercent}`.replace(/\d$/, '$&%');
  });
  protected readonly isLow = computed(() => hasLowCompletion(this.appOrgRow()));
}
