/*
 * Edits a working copy of the filter conditions that the list page passed in. Changes are
 * collected in a signal and leave the list's own conditions alone; the list takes over what this
 * page answers with. The conditions from the opening are kept, both to restore them and to tell
 * whether anything differs.
 */
import { Component, computed, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { isAlike } from '@app/common/records';
import { DatePickerBox } from '@app/components/controls/date-picker-box/date-picker-box';
import { CheckField } from '@app/components/controls/form-field/check-field';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { CustomField } from '@app/components/controls/form-field/custom-field';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { type NewsFilterConditions, readStatusChoices } from '@app/domain/news/news-filter';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';

/** The filter of the news list. The list changes only after Apply. */
@Component({
  selector: 'app-news-list-filter',
  imports: [
    CheckField,
    ChoiceField,
    CommonHeader,
    CustomField,
    DatePickerBox,
    IonContent,
    PageFooter,
    PageHeader,
    TranslatePipe,
  ],
  templateUrl: './news-list-filter.page.html',
})
export class NewsListFilterPage {
  protected readonly page = currentPage('news-list-filter');
  protected readonly statuses = readStatusChoices();
  /** Clear restores the conditions with which the page was opened, not the default ones. */
  protected readonly cleared = this.page.parameters.filterConditions;
  /**
   * Starts as the very object in `cleared`. That is harmless as long as updates replace the object
   * and do not write into it.
   */
  protected readonly conditions = signal(this.cleared);
  /**
   * True on opening, and again after the original conditions are restored.
   */
  protected readonly isClear = computed(() => isAlike(this.conditions(), this.cleared));

  /**
   * Merges into a new object. `change({ highImportanceOnly: true })` replaces that one field,
   * keeps the others, and leaves `cleared` intact. A changed field must not be assigned directly,
   * since the signal would not notice it.
   */
  protected change(changes: Partial<NewsFilterConditions>): void {
    this.conditions.update((conditions) => ({ ...conditions, ...changes }));
  }
}
