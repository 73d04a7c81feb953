/*
 * Turns one exchange request into cards, one per person who gives a shift. The request type
 * decides the layout: a swap yields two sides with an icon between them, any other type only the
 * first. The sides signal pairs each name with its day and segments, and the template hands the
 * segments on to the shift segments component. The deadline appears only for a swap that has one.
 */
import { Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { isSameValue } from '@app/common/records';
import type { ShiftExchange } from '@app/domain/requests/request-details';
import { RequestTypeCode } from '@app/domain/requests/request-list';
import { datePart } from '@app/domain/schedule/bid';
import { DateTimeWithWeekPipe, DateWeekWithoutYearPipe } from '@app/pipes/date-pipes';
import { NameAbbreviationsPipe } from '@app/pipes/text-pipes';
import { AmPmStrPipe } from '@app/pipes/time-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ShiftSegments } from './shift-segments';

/** Who gives which shift; for a swap also what comes in return, and until when that can be decided. */
@Component({
  selector: 'app-shift-exchange-cards',
  imports: [
    AmPmStrPipe,
    DateTimeWithWeekPipe,
    DateWeekWithoutYearPipe,
    IonIcon,
    NameAbbreviationsPipe,
    ShiftSegments,
    TranslatePipe,
  ],
  template: `
    @for (side of sides(); track $index) {
      @if (!$first) {
        <ion-icon src="assets/svg/v20/Swap.svg" />
      }
      <section class="card">
        <div class="row">
          <span class="avatar" aria-hidden="true">{{ side.name | nameabbreviations }}</span>
          <span>
            <b>
              {{ side.name }}
              @if ($first && applicant()) {
                ({{ applicant() }})
              }
            </b>
            <small>{{ side.day | dateweekwithoutyear }}</small>
          </span>
        </div>
        <app-shift-segments [segments]="side.segments" />
      </section>
    }
    @if (isSwap() && actionBy()) {
      <dl class="facts">
        <dt>{{ 'schedule.additionalWork.ActionbyDateTime' | translate }}</dt>
        <dd>{{ actionBy() | datetimewithweek | ampmstr }}</dd>
      </dl>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: 12px;
    }
    ion-icon {
      justify-self: center;
      rotate: 90deg;
    }
  `,
})
export class ShiftExchangeCards {
  readonly request = input.required<ShiftExchange>();
  /**
   * Optional, and ignored unless the request is a swap.
   */
  readonly actionBy = input<string>();
  /** Stands in brackets after the first name. */
  readonly applicant = input('');

  /**
   * Decides both the number of cards and whether the deadline shows, so the two cannot disagree.
   */
  readonly isSwap = computed(() => isSameValue(this.request().requestTypeId, RequestTypeCode.Swap));
  protected readonly sides = computed(() => {
    const request = this.request();
    // Name, day and segments must come from the same side of the request, or a shift would stand
    // under the wrong person.
    const own = {
      name: request.associateName,
      day: datePart(request.startDateStr),
      segments: request.transientFromScheduleList,
    };
    const other = {
      name: request.newTakerHrName,
      day: datePart(request.swapStartDateStr),
      segments: request.transientToScheduleList,
    };
    // The associate stays first, because the template puts the applicant in brackets on the first
    // card only.
    return this.isSwap() ? [own, other] : [own];
  });
}
