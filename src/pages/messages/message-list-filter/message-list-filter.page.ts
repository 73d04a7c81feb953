import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { subtractDayToDate } from '@app/common/dates/calendar';
import { formatIonDate, parseIonDate } from '@app/common/dates/control-texts';
import { formatDate } from '@app/common/dates/display';
import { parseDate } from '@app/common/dates/reading';
import { isAlike } from '@app/common/records';
import { DatePickerBox } from '@app/components/controls/date-picker-box/date-picker-box';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { CustomField } from '@app/components/controls/form-field/custom-field';
import { TextField } from '@app/components/controls/form-field/text-field';
import { IonFooter, IonHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { chosenTypes, typeChoices, withTypes } from '@app/domain/messages/box-filter';
import { BOX_NUMBERS } from '@app/domain/messages/mail';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { MessageService } from '@app/providers/messages/message.service';
import { currentPage } from '@app/providers/navigation/pages';
import { Portal } from '@app/providers/portal/portal';

const DAYS_AT_FIRST = 7;

/** Narrows a mail box by days, kinds of message and a text. */
@Component({
  selector: 'app-message-list-filter',
  imports: [
    AppForm,
    ChoiceField,
    CommonHeader,
    CustomField,
    DatePickerBox,
    IonContent,
    IonFooter,
    IonHeader,
    TextField,
    TranslatePipe,
  ],
  template: `
    <ion-header>
      <app-common-header [title]="'common.Filter' | translate" />
    </ion-header>
    <ion-content>
      <form appForm #form="appForm" [send]="() => apply()">
        <app-custom-field [label]="'message.messageList.Date' | translate">
          <date-picker-box
            mode="Muti"
            multiStyle="iconLeft"
            [label]="'message.messageList.Date' | translate"
            [startEndDates]="days()"
            (dateRangeChanged)="days.set($event)"
          />
        </app-custom-field>
        <app-choice-field
          several
          abbreviated
          [label]="'dashboard.dsReviewRequests.Type' | translate"
          [placeholder]="'common.all' | translate"
          [options]="types"
          [(value)]="typeIds"
        />
        <app-text-field
          clearable
          [label]="'common.search' | translate"
          [placeholder]="'message.messageList.Searchmail' | translate"
          [(value)]="search"
        />
      </form>
    </ion-content>
    <ion-footer>
      <button class="btn" [disabled]="isClear()" (click)="clear()">
        {{ 'additionalTranslation.ClearFilters' | translate }}
      </button>
      <button class="btn primary" [attr.form]="form.id">
        {{ 'additionalTranslation.Apply' | translate }}
      </button>
    </ion-footer>
  `,
})
export class MessageListFilterPage {
  private readonly message = inject(MessageService);
  private readonly portal = inject(Portal);
  private readonly page = currentPage('message-list-filter');
  private readonly opened = this.page.parameters.credential;

  protected readonly types = typeChoices(this.opened);
  private readonly cleared = this.readOpened();
  protected readonly days = signal(this.cleared.days);
  protected readonly typeIds = signal(this.cleared.typeIds);
  protected readonly search = signal(this.cleared.search);
  protected readonly isClear = computed(() =>
    isAlike(this.cleared, { days: this.days(), typeIds: this.typeIds(), search: this.search() }),
  );

  protected clear(): void {
    this.days.set(this.cleared.days);
    this.typeIds.set(this.cleared.typeIds);
    this.search.set(this.cleared.search);
  }

  protected async apply(): Promise<void> {
    const { messageBox } = this.page.parameters;
    const [first, last = first] = this.days().map((day) => formatDate(parseIonDate(day)));
    const filter = {
      paramInt1: BOX_NUMBERS[messageBox],
      paramString3: this.search(),
      paramString4: first,
      paramString5: last,
      booleanItems: withTypes(this.opened, this.typeIds()).booleanItems,
    };
    const { ok, reply } = await this.portal.call(() =>
      this.message.boxes[messageBox]({ ...this.opened, ...filter }),
    );
    if (ok)
      await this.page.answer({
        ...reply,
        credential: { ...this.opened, ...reply.credential, ...filter },
      });
  }

  private readOpened() {
    const { paramString3: search, paramString4: first, paramString5: last } = this.opened;
    const start = first ? parseDate(first) : subtractDayToDate(new Date(), DAYS_AT_FIRST);
    return {
      days: [start, parseDate(last)].map((day) => formatIonDate(day)),
      typeIds: chosenTypes(this.opened),
      search: search ?? '',
    };
  }
}
