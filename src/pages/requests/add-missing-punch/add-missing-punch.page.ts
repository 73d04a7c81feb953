/*
 * Edits one punch, new or existing, and hands it back as the answer to the page that opened this
 * one. The signals start from `punchData`, the fields write to them, and `add` builds the answer
 * from them. In between, the time is kept as the text that the date control uses, so it is
 * converted once on the way in and once on the way out. Leaving with changed fields asks first.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { formatIonDateTime, parseIonDateTime } from '@app/common/dates/control-texts';
import { formatDateTime } from '@app/common/dates/display';
import { parseDateTime } from '@app/common/dates/reading';
import { labelOf } from '@app/common/records';
import { DatePickerBox } from '@app/components/controls/date-picker-box/date-picker-box';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { askBeforeBack } from '@app/providers/navigation/back-question';
import { currentPage } from '@app/providers/navigation/pages';
import { AppDataService } from '@app/providers/storage/app-data.service';

/** One punch that the clock has not recorded. It goes to the portal with the request that opened this page. */
@Component({
  selector: 'app-add-missing-punch',
  imports: [
    AppForm,
    ChoiceField,
    CommonHeader,
    DatePickerBox,
    IonContent,
    PageFooter,
    PageHeader,
    TranslatePipe,
  ],
  template: `
    <ion-header>
      <app-common-header [title]="'schedule.scheduleRequests.MissingPunch' | translate" />
    </ion-header>
    <ion-content>
      <form appForm #form="appForm" [send]="() => add()">
        <app-choice-field
          [label]="'schedule.missingPunch.PunchType' | translate"
          [requiredText]="'schedule.missingPunch.PunchTypeisrequired' | translate"
          [options]="request.punchTypeItems ?? []"
          [(value)]="punchType"
        />
        <date-picker-box
          [label]="'schedule.missingPunch.PunchTime' | translate"
          [requiredText]="'schedule.missingPunch.toastPleaseinputpunchtime' | translate"
          [withTime]="true"
          [sollant30Sheet]="true"
          [datePipe]="[{ name: 'datetimewithweek' }, { name: 'ampmstr' }]"
          [selectedDate]="time()"
          (dateChanged)="time.set($event)"
        />
        @if (showPunchOrg) {
          <app-choice-field
            [label]="'schedule.missingPunch.PunchOrg' | translate"
            [options]="request.punchOrgItems ?? []"
            [(value)]="punchOrgId"
          />
        }
      </form>
    </ion-content>
    <ion-footer>
      <button class="btn" (click)="goBack()">{{ 'common.cancel' | translate }}</button>
      <button class="btn primary" [attr.form]="form.id">
        {{ (punch ? 'common.save' : 'common.Add') | translate }}
      </button>
    </ion-footer>
  `,
})
export class AddMissingPunchPage {
  private readonly page = currentPage('add-missing-punch');
  protected readonly request = this.page.parameters.missingRequest;
  /**
   * Missing for a new punch. The fields then start without values, and the button reads Add
   * instead of Save.
   */
  protected readonly punch = this.page.parameters.punchData;
  /**
   * Where this is false the field is not drawn, but `add` still returns the `punchOrgId` that the
   * punch came with.
   */
  protected readonly showPunchOrg = inject(AppDataService).getBoolean('SHOW_PUNCH_ORG');

  protected readonly punchType = signal(this.punch?.punchType);
  protected readonly punchOrgId = signal(this.punch?.punchOrgId);
  /**
   * Rewrites the punch's own time text as control text. Without a time the field starts out blank.
   */
  protected readonly time = signal(
    this.punch?.punchTimeStr ? formatIonDateTime(parseDateTime(this.punch.punchTimeStr)) : '',
  );

  /**
   * Has to stay below the three signals: field initializers run in order, and `content` reads all
   * of them.
   */
  private readonly begun = this.content();
  /**
   * Compares values, not edits, so a field that is changed and then changed back does not raise
   * the question.
   */
  protected readonly goBack = askBeforeBack(() => this.content() !== this.begun);

  protected add(): Promise<void> {
    // The old punch is spread first, so properties that this form does not show survive an edit.
    // For a new punch it is undefined, and spreading that adds nothing. The label is looked up
    // again because the type may have changed.
    return this.page.answer({
      ...this.punch,
      punchType: this.punchType(),
      punchTypeLabel: labelOf(this.request.punchTypeItems, this.punchType()),
      punchTimeStr: formatDateTime(parseIonDateTime(this.time())),
      punchOrgId: this.punchOrgId(),
    });
  }

  /**
   * One string makes the three values comparable with `!==`, where two arrays would differ every
   * time. JSON writes undefined in an array as null, so a value going from one to the other does
   * not count as a change.
   */
  private content(): string {
    return JSON.stringify([this.punchType(), this.time(), this.punchOrgId()]);
  }
}
