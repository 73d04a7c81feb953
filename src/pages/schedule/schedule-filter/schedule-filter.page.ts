/*
 * Lets the user set the week and tick which lists of shifts to show, then returns these conditions
 * to the page that asked. The fields are bound directly to the conditions received as page
 * parameter, so there is no separate form model to copy back. Submitting the form calls `view`,
 * which answers with that same object.
 */
import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { CheckField } from '@app/components/controls/form-field/check-field';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { WeekField } from '@app/components/schedule/week-field';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';

/** The week and the lists that the schedule shows. */
@Component({
  selector: 'app-schedule-filter',
  imports: [
    AppForm,
    CheckField,
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    TranslatePipe,
    WeekField,
  ],
  template: `
    <ion-header><app-common-header [title]="'ESS.ESS' | translate" /></ion-header>
    <ion-content>
      <form appForm #form="appForm" [send]="view">
        <h2>{{ 'common.Filter' | translate }}</h2>
        <app-week-field
          [label]="'schedule.storeSchedules.Date' | translate"
          [(week)]="conditions.selectedDate"
        />
        <h3>{{ 'schedule.shownShifts' | translate }}</h3>
        <app-check-field
          [label]="'ESS.MyShift' | translate"
          [(value)]="conditions.showScheduleList"
        />
        <app-check-field
          [label]="'supervisor.ta.information.Available' | translate"
          [(value)]="conditions.showBulletinList"
        />
        <app-check-field [label]="'ESS.Shared' | translate" [(value)]="conditions.showSharedList" />
      </form>
    </ion-content>
    <ion-footer>
      <button class="btn primary" [attr.form]="form.id">{{ 'common.view' | translate }}</button>
    </ion-footer>
  `,
})
export class ScheduleFilterPage {
  private readonly page = currentPage('schedule-filter');

  /**
   * Edited in place: a changed week or tick is in this object at once, before the button is
   * pressed. Code that needs the values from the opening must copy them first.
   */
  protected readonly conditions = this.page.parameters.filterConditions;
  /**
   * Answers with the complete conditions, not just the changed ones. As an arrow function it keeps
   * `this` when the form calls it.
   */
  protected readonly view = () => this.page.answer(this.conditions);
}
