/*
 * Lets the user edit a copy of the current filter and hands it back as the answer of this page.
 * The starting values are derived from the conditions in the page parameters, and the fields
 * component writes to the signal through a two-way binding. Nothing is loaded here: the page that
 * opened this one receives the answer and reloads its figures.
 */
import { Component, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { orgFilterOf } from '@app/domain/monitor/by-org';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';
import { OrgFilterFields } from '../org-filter-fields';

/** Sets both filters of the organizations' figures at once. */
@Component({
  selector: 'app-monitor-task-by-org-filter',
  imports: [CommonHeader, IonContent, PageFooter, PageHeader, OrgFilterFields, TranslatePipe],
  template: `
    <ion-header>
      <app-common-header [title]="'additionalTranslation.TaskByOrg' | translate" />
    </ion-header>
    <ion-content>
      <h2>{{ 'common.Filter' | translate }}</h2>
      <app-org-filter-fields [data]="data" [(filter)]="filter" />
    </ion-content>
    <ion-footer>
      <button class="btn primary" (click)="page.answer(filter())">
        {{ 'common.view' | translate }}
      </button>
    </ion-footer>
  `,
})
export class MonitorTaskByOrgFilterPage {
  protected readonly page = currentPage('monitor-task-by-org-filter');
  protected readonly data = this.page.parameters.filterConditions;
  /**
   * Edits stay in this signal until the button passes its value to the answer.
   */
  protected readonly filter = signal(orgFilterOf(this.data));
}
