/*
 * Edits the query for the list of managed posts and returns it as the answer of the page. The
 * dates arrive as text in the query, are held in signals in the form the date control uses, and
 * are converted back when the user confirms. No posts are loaded here, as that is left to the list
 * that opened the page.
 */
import { Component, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { formatIonDate, parseIonDate } from '@app/common/dates/control-texts';
import { formatDate } from '@app/common/dates/display';
import { parseDate } from '@app/common/dates/reading';
import { DatePickerBox } from '@app/components/controls/date-picker-box/date-picker-box';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { completedQuery } from '@app/domain/news/manage-query';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';

/** The filter of the managed posts, by status, order and days. The portal checks the range. */
@Component({
  selector: 'app-manage-news-list-filter',
  imports: [
    ChoiceField,
    CommonHeader,
    DatePickerBox,
    IonContent,
    PageFooter,
    PageHeader,
    TranslatePipe,
  ],
  templateUrl: './manage-news-list-filter.page.html',
})
export class ManageNewsListFilterPage {
  private readonly page = currentPage('manage-news-list-filter');

  protected readonly query = completedQuery(this.page.parameters.requestListData);
  protected readonly start = signal(formatIonDate(parseDate(this.query.startDate)));
  protected readonly end = signal(formatIonDate(parseDate(this.query.endDate)));

  protected view(): Promise<void> {
    // The array keeps the start before the end through both conversions, which the destructuring
    // relies on.
    const [startDate, endDate] = [this.start(), this.end()].map(parseIonDate).map(formatDate);
    // The dates follow the spread, so they replace the old ones, while the rest of the query goes
    // back with them.
    return this.page.answer({ ...this.query, startDate, endDate });
  }
}
