/*
 * Sends a request for access to the schedule of the colleague picked in the form. The choice field
 * writes into the request that came as page parameter, the form calls `send`, and a successful
 * call answers the page with `true`. Until then a changed choice counts as unsaved.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { requestCredential } from '@app/common/credential';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { Portal } from '@app/providers/portal/portal';
import { SchedulingService } from '@app/providers/schedule/scheduling.service';

/** Asks a colleague to share their schedule. */
@Component({
  selector: 'app-request-calendar-access',
  imports: [AppForm, ChoiceField, CommonHeader, IonContent, PageFooter, PageHeader, TranslatePipe],
  template: `
    <ion-header>
      <app-common-header [title]="'additionalTranslation.SharedSchedule' | translate" />
    </ion-header>
    <ion-content>
      <form appForm #form="appForm" [send]="send">
        <p>{{ 'schedule.share.hint' | translate }}</p>
        <app-choice-field
          required
          [label]="'schedule.storeSchedules.Employee' | translate"
          [options]="request.associateItems ?? []"
          [(value)]="request.selectedHrId"
        />
      </form>
    </ion-content>
    <ion-footer>
      <button class="btn submit" [attr.form]="form.id">
        {{ 'additionalTranslation.SendRequestAccess' | translate }}
      </button>
    </ion-footer>
  `,
})
export class RequestCalendarAccessPage {
  private readonly page = currentPage('request-calendar-access');
  private readonly portal = inject(Portal);
  private readonly scheduling = inject(SchedulingService);

  protected readonly request = this.page.parameters.scheduleData;

  constructor() {
    // Taken out before the user edits, because the field changes the request itself and leaves no
    // former value to compare with. Opened with 5, a choice of 8 is unsaved; going back to 5 is no
    // change again.
    const { selectedHrId } = this.request;
    holdsUnsaved(() => this.request.selectedHrId !== selectedHrId);
  }

  /**
   * An arrow function, since the template passes `send` to the form without calling it and `this`
   * must still be the page.
   */
  protected readonly send = async (): Promise<void> => {
    const { ok } = await this.portal.call(() =>
      this.scheduling.saveScheduleShareRequest({
        ...this.request,
        credential: requestCredential(),
      }),
    );
    // After a failed call the page stays open with the choice in place, so the user can send
    // again.
    if (ok) await this.page.answer(true);
  };
}
