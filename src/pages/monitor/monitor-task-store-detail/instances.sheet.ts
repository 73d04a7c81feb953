/*
 * Shows a list of instances in a sheet, either to read or to pick from. In choice mode each row is
 * a button that closes the sheet with its instance; otherwise the rows are inert. Rows are tracked
 * by position, so the same instance may occur twice.
 */
import { Component, input } from '@angular/core';
import type { MonitorOneTaskNode } from '@app/domain/monitor/monitored-task';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheet } from '@app/providers/ui/sheets';
import { NothingFound } from '../nothing-found';
import { InstanceRow } from './instance-row';

/** Lists the task in several stores, to be read or to choose one. */
@Component({
  selector: 'app-instances-sheet',
  imports: [InstanceRow, NothingFound, TranslatePipe],
  template: `
    <section>
      <h2>{{ titleKey() | translate }}</h2>
      @for (instance of instances(); track $index) {
        @if (isChoice()) {
          <button [appInstanceRow]="instance" (click)="confirm(instance)"></button>
        } @else {
          <div [appInstanceRow]="instance"></div>
        }
      } @empty {
        <app-nothing-found />
      }
      <div class="choices">
        <button class="btn" (click)="cancel()">
          {{ (isChoice() ? 'common.cancel' : 'common.Done') | translate }}
        </button>
      </div>
    </section>
  `,
})
export class InstancesSheet extends Sheet<MonitorOneTaskNode> {
  readonly titleKey = input.required<string>();
  readonly instances = input.required<readonly MonitorOneTaskNode[]>();
  /**
   * Off by default, so a caller that gives only a title and instances gets a list to read, closed
   * with "Done".
   */
  readonly isChoice = input(false);
}
