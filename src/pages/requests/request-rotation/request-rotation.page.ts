/*
 * Edits the repetition of a request: how many weeks the cycle has and which of them apply. The
 * fields write straight into the request from the page parameters, and the list of weeks is worked
 * out from that request. Saving calls no portal operation here; it answers the opening page with
 * the request after withRotation has been applied.
 */
import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { CheckField } from '@app/components/controls/form-field/check-field';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { cycleWeeks, withRotation } from '@app/domain/requests/rotation';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';

/** Chooses the weeks of a cycle in which a request applies. The first week always does. */
@Component({
  selector: 'app-request-rotation',
  imports: [
    AppForm,
    CheckField,
    ChoiceField,
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    TranslatePipe,
  ],
  template: `
    <ion-header><app-common-header [title]="'schedule.timeoff.rotation' | translate" /></ion-header>
    <ion-content>
      <form appForm #form="appForm" [send]="save">
        <h2>{{ 'requestForm.repeatsWeekly' | translate }}</h2>
        <app-choice-field
          [label]="'additionalTranslation.Inevery' | translate"
          [options]="request.rotationNumItemList ?? []"
          [(value)]="request.rotationNum"
        />
        @for (week of cycleWeeks(request); track week) {
          <app-check-field
            [label]="week.weekNumber ?? ''"
            [disabled]="$first"
            [(value)]="week.isApply"
          />
        }
      </form>
    </ion-content>
    <ion-footer>
      <button class="btn primary" [attr.form]="form.id">{{ 'common.save' | translate }}</button>
    </ion-footer>
  `,
})
export class RequestRotationPage {
  private readonly page = currentPage('request-rotation');

  protected readonly request = this.page.parameters.requestData;
  /**
   * A template reaches only members of its class, so the imported function is offered as one. It
   * is called with the request on each check, which lets the rows follow a new number of weeks.
   */
  protected readonly cycleWeeks = cycleWeeks;
  /**
   * The form receives this as its send function, and the arrow keeps `this` bound to the page.
   */
  protected readonly save = () => this.page.answer(withRotation(this.request));

  constructor() {
    // The fields change the request in place, so its text is kept for comparison. Ticking a week
    // and unticking it again leaves nothing unsaved.
    const begun = JSON.stringify(this.request);
    holdsUnsaved(() => JSON.stringify(this.request) !== begun);
  }
}
