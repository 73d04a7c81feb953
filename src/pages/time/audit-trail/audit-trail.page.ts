/*
 * Lists the audit trail of one day as cards, with a label and a value for each field named in
 * `LINES`. The entries are derived from the page's parameters once, when the page is created, and
 * are not edited here.
 */
import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { type AuditTrailEntry, auditTrailOf } from '@app/domain/time/daily-timesheet';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';

/**
 * Pairs of a field and the key of its label, in the order in which a card shows them. `keyof`
 * makes the compiler reject a field that the entry doesn't have.
 */
const LINES: [keyof AuditTrailEntry, string][] = [
  ['action', 'supervisor.ta.auditTrail.Action'],
  ['previousValue', 'supervisor.ta.auditTrail.PreviousValue'],
  ['modifiedValue', 'supervisor.ta.auditTrail.ModifiedValue'],
  ['modifiedBy', 'supervisor.ta.auditTrail.ModifiedBy'],
  ['modifiedDate', 'supervisor.ta.auditTrail.ModifiedDate'],
  ['reason', 'supervisor.ta.auditTrail.Reason'],
];

/** Every change of a day's punches and adjustments. */
@Component({
  selector: 'app-audit-trail',
  imports: [CommonHeader, IonContent, PageFooter, PageHeader, TranslatePipe],
  template: `
    <ion-header>
      <app-common-header [title]="'supervisor.ta.auditTrail.AuditTrail' | translate" />
    </ion-header>
    <ion-content>
      @for (entry of entries; track $index) {
        <div class="card">
          <dl class="facts">
            @for (line of lines; track line) {
              <dt>{{ line[1] | translate }}</dt>
              <dd>{{ entry[line[0]] }}</dd>
            }
          </dl>
        </div>
      }
    </ion-content>
    <ion-footer>
      <button class="btn" (click)="page.close()">{{ 'common.cancel' | translate }}</button>
    </ion-footer>
  `,
})
export class AuditTrailPage {
  /**
   * Has to stay above `entries`, since fields are initialized from top to bottom and that one
   * reads the parameters.
   */
  protected readonly page = currentPage('audit-trail');
  protected readonly entries = auditTrailOf(this.page.parameters.dailyData);
  /**
   * Templates can read members of the class but not constants of the module.
   */
  protected readonly lines = LINES;
}
