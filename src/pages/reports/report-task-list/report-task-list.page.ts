/*
 * Shows report rows one page at a time, from data that arrives complete with the page's
 * parameters. Turning a page only changes `pageNumber`, and `rows` is then computed again from the
 * lists already held. Since nothing is fetched here, the constructor marks the list as loaded
 * straight away.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { chevronBack, chevronDown, chevronForward } from 'ionicons/icons';
import { isNullOrEmpty } from '@app/common/records';
import { Choices } from '@app/components/controls/choices';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { ListState } from '@app/components/controls/list-state/list-state';
import { PageHeader } from '@app/components/controls/page-bars';
import { ReportRow } from '@app/components/reports/report-row';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { ReportTaskItem } from '@app/domain/reports/report';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';
import { ReportOpener } from '@app/providers/reports/report-opener';

/** The color of a name, with the statuses that have it. */
const NAME_COLORS = [
  ['var(--muted)', ['0', '3', '6', '8']],
  ['var(--accent)', ['2', '15']],
  ['var(--alarm)', ['7']],
] as const;

/** All of the user's reports, in the pages that the portal sends. */
@Component({
  selector: 'app-report-task-list',
  imports: [
    CommonHeader,
    IonContent,
    PageHeader,
    IonIcon,
    IonToolbar,
    ListState,
    ReportRow,
    TranslatePipe,
  ],
  templateUrl: './report-task-list.page.html',
})
export class ReportTaskListPage {
  protected readonly opener = inject(ReportOpener);
  private readonly choices = inject(Choices);

  protected readonly data = currentPage('report-task-list').parameters.reportTaskListData;
  protected readonly load = new ListLoad();
  /**
   * A list of pages, each a list of items. A missing list counts as no pages, which also hides the
   * pager.
   */
  private readonly pages = this.data.pageDateList ?? [];
  protected readonly hasPager = this.pages.length > 1;
  /**
   * Turned into numbers so that they can be compared with `pageNumber` and stored in it.
   */
  protected readonly pageNumbers = (this.data.pageNumList ?? []).map(Number);
  protected readonly pageNumber = signal(1);
  /**
   * `pageNumber` counts from 1 and the array from 0, so page 2 reads `pages[1]`. A number without
   * a page gives no rows, and empty entries are dropped before their names are read.
   */
  protected readonly rows = computed(() =>
    (this.pages[this.pageNumber() - 1] ?? []).filter(Boolean).map((item) => ({
      item,
      card: { name: item.taskName, desc: this.data.showDue ? item.due : null },
      color: nameColor(item),
    })),
  );

  constructor() {
    addIcons({ chevronBack, chevronDown, chevronForward });
    this.load.setLoaded();
  }

  protected async choosePage(): Promise<void> {
    const items = this.pageNumbers.map((value) => ({ value, label: String(value) }));
    const title = 'task.taskList.Pages';
    const chosen = await this.choices.choose(items, this.pageNumber(), { title });
    // Without a choice the current page stays. A 0 would be ignored as well, which fits a count
    // that starts at 1.
    if (chosen) this.pageNumber.set(chosen);
  }
}

/** For an unscheduled report, the portal sends its kind in place of a status. */
function nameColor({ nodeType, taskStatus }: ReportTaskItem): string | undefined {
  if (isNullOrEmpty(nodeType)) return undefined;
  // The status is compared as text, so 7 and '7' both match the last row and give `var(--alarm)`.
  // A status that is in no row gives undefined, and so no color of its own.
  return NAME_COLORS.find(([, codes]) => codes.some((code) => code === String(taskStatus)))?.[0];
}
