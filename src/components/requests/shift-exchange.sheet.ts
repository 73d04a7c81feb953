import { Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { DateWeekWithoutYearPipe } from '@app/pipes/date-pipes';
import { NameAbbreviationsPipe } from '@app/pipes/text-pipes';
import { APStrWithRangePipe } from '@app/pipes/time-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheet } from '@app/providers/ui/sheets';

export interface ExchangeParty {
  name: string;
  /** The shift that this person gives: a date text, and a text such as "09:00 AM - 05:30 PM". */
  day?: string;
  times?: string;
}

/** The last look at two people and their shifts before a swap or a replacement is asked for. */
@Component({
  selector: 'app-shift-exchange-pop',
  imports: [
    APStrWithRangePipe,
    DateWeekWithoutYearPipe,
    IonIcon,
    NameAbbreviationsPipe,
    TranslatePipe,
  ],
  template: `
    <section>
      @if (kind() === 'Swap') {
        <h2>{{ 'schedule.scheduleDetailsOfMaster.Swap' | translate }}</h2>
      } @else {
        <h2>{{ from().day | dateweekwithoutyear }} ({{ from().times | apstrwithrange }})</h2>
      }
      <div class="parties">
        @for (party of [from(), to()]; track $index) {
          @if (!$first) {
            <ion-icon [src]="'assets/svg/v20/' + kind() + '.svg'" />
          }
          <p class="card">
            <span class="avatar" aria-hidden="true">{{ party.name | nameabbreviations }}</span>
            <b>{{ party.name }}</b>
            @if (kind() === 'Swap') {
              <small>{{ party.day | dateweekwithoutyear }}</small>
              <small>{{ party.times | apstrwithrange }}</small>
            }
          </p>
        }
      </div>
      <p>
        @if (question()) {
          {{ question() | translate }}
        } @else if (kind() === 'Swap') {
          {{
            'schedule.sendToSupervisor'
              | translate: { request: 'additionalTranslation.SwapRequest' | translate }
          }}
        } @else {
          {{ 'ESS.ReplaceConfirm' | translate }}
        }
      </p>
      <div class="choices">
        <button class="btn" (click)="cancel()">{{ cancelText() | translate }}</button>
        <button class="btn primary" (click)="confirm(true)">{{ 'common.yes' | translate }}</button>
      </div>
    </section>
  `,
  styles: `
    .parties {
      display: grid;
      grid-template-columns: 1fr auto 1fr;
      gap: 8px;
      align-items: center;
    }
    .card {
      display: grid;
      justify-items: center;
      margin: 0;
      text-align: center;
    }
  `,
})
export class ShiftExchangeSheet extends Sheet<true> {
  readonly kind = input.required<'Swap' | 'Replace'>();
  /** A text key. Without one, the sheet asks whether the request goes to the supervisor. */
  readonly question = input('');
  readonly cancelText = input('common.edit');
  /** Who has the shift now, and who is to have it. */
  readonly from = input.required<ExchangeParty>();
  readonly to = input.required<ExchangeParty>();
}
