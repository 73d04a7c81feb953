import { NgTemplateOutlet } from '@angular/common';
import { Component, input, output, signal } from '@angular/core';
import { toggled } from '@app/common/records';
import { Ring } from '@app/components/controls/ring/ring';
import type { MonitorOrgRow } from '@app/domain/monitor/monitored-task';
import type { orgsOfTask } from '@app/domain/monitor/one-task';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { FoldButton } from '../fold-button';

/** The task's score in the organizations below the one that is shown. */
@Component({
  selector: 'app-org-scores',
  imports: [FoldButton, NgTemplateOutlet, Ring, TranslatePipe],
  host: { class: 'rows' },
  template: `
    <ng-template #line let-org>
      <app-ring [percent]="org.scorePercent" [label]="'additionalTranslation.Score' | translate" />
      <span>
        <b>{{ org.orgName }}</b>
      </span>
    </ng-template>
    @for (org of below().orgs; track $index) {
      @let departments = org.mobileMonitorTaskDetailOfOrgTypeByOrg ?? [];
      @let isExpanded = !collapsed().has(org.orgId);
      @if (below().canDrill) {
        <button class="row" (click)="opened.emit(org)">
          <ng-container *ngTemplateOutlet="line; context: { $implicit: org }" />
        </button>
      } @else {
        <div class="row">
          <ng-container *ngTemplateOutlet="line; context: { $implicit: org }" />
          @if (departments.length) {
            <button
              [appFold]="isExpanded"
              [attr.aria-label]="'monitorTask.departmentsOf' | translate: { name: org.orgName }"
              (click)="toggle(org.orgId)"
            ></button>
          }
        </div>
      }
      @if (isExpanded && departments.length) {
        <div class="indented">
          @for (department of departments; track $index) {
            <div class="row">
              <ng-container *ngTemplateOutlet="line; context: { $implicit: department }" />
            </div>
          }
        </div>
      }
    }
  `,
})
export class OrgScores {
  readonly below = input.required<ReturnType<typeof orgsOfTask>>();
  readonly opened = output<MonitorOrgRow>();

  protected readonly collapsed = signal<ReadonlySet<number>>(new Set());

  protected toggle(orgId: number): void {
    this.collapsed.update((ids) => toggled(ids, orgId));
  }
}
