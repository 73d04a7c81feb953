/*
 * Edits the conditions of a mail box request in a form and, on applying, loads the box with them
 * and answers with the result. conditionsOf turns a request into form values, and apply() writes
 * them back into the same slots, so both must agree on the meaning of each slot. The form starts
 * from the current request, while clearing uses the unfiltered one. Nothing reaches the caller
 * until a request has succeeded.
 */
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
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { chosenTypes, typeChoices, withTypes } from '@app/domain/messages/box-filter';
import { BOX_NUMBERS } from '@app/domain/messages/mail';
import type { Credential } from '@app/domain/session/credential';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { MessageService } from '@app/providers/messages/message.service';
import { currentPage } from '@app/providers/navigation/pages';
import { Portal } from '@app/providers/portal/portal';

/**
 * Counted back from today, and used only if the current request has no first day.
 */
const DAYS_AT_FIRST = 7;

interface Conditions {
  /** The first and last day as texts of the date control; empty for all days. */
  days: string[];
  /**
   * An empty list is shown with the placeholder for all types.
   */
  typeIds: number[];
  search: string;
}

/** Filters a mail box by days, message types and text. */
@Component({
  selector: 'app-message-list-filter',
  imports: [
    AppForm,
    ChoiceField,
    CommonHeader,
    CustomField,
    DatePickerBox,
    IonContent,
    PageFooter,
    PageHeader,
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
            [startEndDates]="conditions().days"
            (dateRangeChanged)="change({ days: $event })"
          />
        </app-custom-field>
        <app-choice-field
          several
          abbreviated
          [label]="'dashboard.dsReviewRequests.Type' | translate"
          [placeholder]="'common.all' | translate"
          [options]="types"
          [value]="conditions().typeIds"
          (confirmed)="change({ typeIds: $event })"
        />
        <app-text-field
          clearable
          [label]="'common.search' | translate"
          [placeholder]="'message.messageList.Searchmail' | translate"
          [value]="conditions().search"
          (valueChange)="change({ search: $event })"
        />
      </form>
    </ion-content>
    <ion-footer>
      <button class="btn" [disabled]="isClear()" (click)="conditions.set(cleared)">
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
  /**
   * Must be initialized before types and conditions, whose initializers read it.
   */
  private readonly opened = this.page.parameters.credential;

  protected readonly types = typeChoices(this.opened);
  /**
   * Goes through the same conversion as the current request, so that isClear can compare the two
   * field by field. If the unfiltered request has no days, this keeps an empty list and not the
   * suggested week.
   */
  protected readonly cleared = conditionsOf(this.page.parameters.unfiltered);
  /**
   * May already differ from cleared when the page opens, because of the suggested days. The button
   * for clearing is then enabled at once.
   */
  protected readonly conditions = signal(this.proposed());
  protected readonly isClear = computed(() => isAlike(this.cleared, this.conditions()));

  /**
   * Creates a new object on each change. That matters after clearing, when the state is the very
   * object held in cleared: changing it in place would alter the values to return to.
   */
  protected change(changes: Partial<Conditions>): void {
    this.conditions.update((conditions) => ({ ...conditions, ...changes }));
  }

  protected async apply(): Promise<void> {
    const { messageBox } = this.page.parameters;
    const { days, typeIds, search } = this.conditions();
    // A range of one day has no second text, so the last day falls back to the first: [A] gives A
    // for both. An empty list leaves both undefined.
    const [first, last = first] = days.map((day) => formatDate(parseIonDate(day)));
    // Undefined days are meant to stay in this object: when it is spread over the opened request,
    // they overwrite the previous days and so lift that restriction. The types are written into
    // the flags of the opened request, of which only booleanItems is taken.
    const filter = {
      paramInt1: BOX_NUMBERS[messageBox],
      paramString3: search.trim(),
      paramString4: first,
      paramString5: last,
      booleanItems: withTypes(this.opened, typeIds).booleanItems,
    };
    // The box picks its own service method, and the filter is spread last to win over the opened
    // request.
    const { ok, reply } = await this.portal.call(() =>
      this.message.boxes[messageBox]({ ...this.opened, ...filter }),
    );
    // After a failure the page stays open with its conditions. In the answer, the filter is again
    // spread last, so the credential of the reply cannot undo what was applied, and the next
    // opening starts from these conditions.
    if (ok)
      await this.page.answer({
        ...reply,
        credential: { ...this.opened, ...reply.credential, ...filter },
      });
  }

  /** The initial values of the form. If the current filter has no days, the last few days are suggested. */
  private proposed(): Conditions {
    const opened = conditionsOf(this.opened);
    const today = new Date();
    // Opened on the 15th, the form suggests the 8th and the 15th.
    const lastDays = [subtractDayToDate(today, DAYS_AT_FIRST), today].map(formatIonDate);
    // Only the days are replaced; types and search text are kept from the request.
    return { ...opened, days: opened.days.length ? opened.days : lastDays };
  }
}

/**
 * Gives either no days or exactly two, and the first day decides: without it, a last day alone is
 * ignored. The texts of the request are parsed and formatted anew because the date control uses a
 * format of its own, which apply() converts back.
 */
function conditionsOf(request: Credential): Conditions {
  const { paramString3: search, paramString4: first, paramString5: last } = request;
  return {
    days: first ? [first, last].map((day) => formatIonDate(parseDate(day))) : [],
    typeIds: chosenTypes(request),
    search: search ?? '',
  };
}
