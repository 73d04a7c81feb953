/*
 * Shows the paused items that the opener passed in, one day at a time, and answers with the one
 * that is tapped. The chosen day is the only state: a change in the date picker filters the same
 * recordList again, without a new request. The page neither loads nor alters items itself;
 * ShelfSurvey.choosePaused fetches them beforehand and handles the answer.
 */
import { Component, computed, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { getCurrentDateString } from '@app/common/dates/control-texts';
import { DatePickerBox } from '@app/components/controls/date-picker-box/date-picker-box';
import { ListEnd, longList } from '@app/components/controls/long-list/long-list';
import { PageHeader } from '@app/components/controls/page-bars';
import { NoRecords } from '@app/components/production/no-records';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { pauseFacts, startedOn } from '@app/domain/production/shelf-surveys/paused-rows';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';

/** The store's paused items of one day, to choose one and continue it. */
@Component({
  selector: 'app-survey-shelf-location-save',
  imports: [CommonHeader, DatePickerBox, IonContent, PageHeader, ListEnd, NoRecords, TranslatePipe],
  template: `
    <ion-header>
      <app-common-header
        [title]="'ImsTask.Survey.Shelf.Location.Saved.Title' | translate"
        [haveEndButton]="false"
      />
    </ion-header>
    <ion-content>
      <date-picker-box
        [selectedDate]="day()"
        [datePipe]="dateOnly"
        (dateChanged)="day.set($event)"
      />
      @for (item of list.shown(); track item.timestamp) {
        <button type="button" class="row" (click)="page.answer(item)">
          <span>
            <b>{{ item.itemName }}</b>
            @for (fact of pauseFacts(item); track fact[0]) {
              <small>{{ fact[0] | translate }}: {{ fact[1] }}</small>
            }
          </span>
        </button>
      } @empty {
        <app-no-records label="ImsTask.Survey.Shelf.Location.Saved.None" />
      }
      <app-list-end [of]="list" />
    </ion-content>
  `,
})
export class SurveyShelfLocationSavePage {
  protected readonly page = currentPage('survey-shelf-location-save');
  /**
   * The list opens on the current date, so a store with paused items can still show the empty
   * notice at first, until the user picks the day of an item.
   */
  protected readonly day = signal(getCurrentDateString());
  /**
   * Reading day() inside computed ties the rows to the picker: each new date runs startedOn again
   * over the full recordList.
   */
  protected readonly list = longList(
    computed(() => startedOn(this.page.parameters.recordList, this.day())),
    this.day,
  );
  protected readonly dateOnly = [{ name: 'dateonly' }];
  protected readonly pauseFacts = pauseFacts;
}
