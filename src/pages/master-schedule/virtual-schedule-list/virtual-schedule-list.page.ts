/*
 * Shows one week of shifts in two segments, posted and not yet posted, and leads to the pages and
 * requests that change them. The shown signal holds the week's data together with its date; the
 * segment counts, the days and the rows that can be ticked are computed from it. A new week, a new
 * organization and a reload all pass through show(), which replaces the signal after a successful
 * request, while the filter page delivers a complete replacement itself. Pages opened from here
 * answer true after a change, and that ends the selection.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { add, checkboxOutline, ellipsisVertical } from 'ionicons/icons';
import { requestCredential } from '@app/common/credential';
import { leavesOut } from '@app/common/records';
import { text } from '@app/common/text';
import { type BarChoice, ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { FilterButton } from '@app/components/controls/filter-button';
import { ListSelection } from '@app/components/controls/list-selection';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { ListState } from '@app/components/controls/list-state/list-state';
import { LongPress } from '@app/components/controls/long-press';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { OrgFields } from '@app/components/management/org-fields';
import { ShiftRow } from '@app/components/schedule/shift-row';
import { WeekField } from '@app/components/schedule/week-field';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { CommonFooter } from '@app/components/shell/footer-bar/common-footer';
import type { OrgFilter } from '@app/domain/management/org-filter';
import {
  canBeTicked,
  virtualDays,
  virtualLine,
  type VirtualRow,
  type VirtualWeek,
  withMarked,
} from '@app/domain/master-schedule/virtual-schedule';
import { DateTimeWithWeekPipe } from '@app/pipes/date-pipes';
import { AmPmStrPipe } from '@app/pipes/time-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { MasterScheduleService } from '@app/providers/master-schedule/master-schedule.service';
import { OpenShiftRequests } from '@app/providers/master-schedule/open-shift-requests';
import { onReturn } from '@app/providers/navigation/page-lifecycle';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { Portal } from '@app/providers/portal/portal';
import { storeTime } from '@app/providers/ui/current-time';
import { UiTool } from '@app/providers/ui/ui-tool';

/**
 * Splits the rows by their posted flag: 'virtual' takes each row that does not have it.
 */
type Segment = 'posted' | 'virtual';

const DELETE_QUESTION = 'supervisor.VirtualScheduleDetail.deletedConfirm';

/** The open shifts of a store's week: those that associates can bid for, and those that are not posted yet. */
@Component({
  selector: 'app-virtual-schedule-list',
  imports: [
    AmPmStrPipe,
    ChoiceBar,
    CommonFooter,
    CommonHeader,
    DateTimeWithWeekPipe,
    FilterButton,
    IonContent,
    PageFooter,
    PageHeader,
    IonIcon,
    IonToolbar,
    ListState,
    LongPress,
    NgTemplateOutlet,
    OrgFields,
    ShiftRow,
    TranslatePipe,
    WeekField,
  ],
  templateUrl: './virtual-schedule-list.page.html',
  styles: `
    .week {
      display: flex;
      gap: 4px;
      align-items: center;
    }
    app-week-field {
      flex: 1;
    }
    app-org-fields {
      grid-template-columns: repeat(auto-fit, minmax(max(13rem, 40%), 1fr));
      align-items: start;
    }
  `,
})
export class VirtualScheduleListPage {
  private readonly masterSchedule = inject(MasterScheduleService);
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);
  private readonly weeks = inject(OpenShiftRequests);
  /** Also after a page that has changed nothing: it may have been told that somebody else was first. */
  private readonly returns = onReturn(() => this.reload());

  /** Filter and shifts are replaced together, so the shifts always belong to the store and week that are named. */
  protected readonly shown = signal(currentPage('virtual-schedule-list').parameters);
  protected readonly week = computed(() => this.shown().requestListData);
  /** Whether sub-departments are filtered out: the page itself does not name them. */
  protected readonly isNarrowed = computed(() =>
    leavesOut(this.week().subDeptItems, this.week().selectedSubDeptIdList),
  );
  protected readonly load = new ListLoad(() => [this.shown]);
  protected readonly now = storeTime();

  protected readonly segment = signal<Segment>('posted');
  /**
   * One count serves both figures, so they add up to the number of rows: with 5 rows, 2 of them
   * posted, the bar shows 2 and 3. A week without a list counts as empty and shows 0 and 0.
   */
  protected readonly segments = computed((): BarChoice<Segment>[] => {
    const rows = this.week().virturlScheduleListForSup ?? [];
    const posted = rows.filter((row) => row.posted).length;
    return [
      {
        value: 'posted',
        label: text('Supervisor.AssociateManagement.PostedShift'),
        figure: posted,
      },
      {
        value: 'virtual',
        label: text('Supervisor.AssociateManagement.VirtualShift'),
        figure: rows.length - posted,
      },
    ];
  });
  /**
   * Depends on the week, its date and the segment, so a change to one of them rebuilds the days
   * without a further request.
   */
  protected readonly days = computed(() =>
    virtualDays(this.week(), this.shown().virtualDate, this.segment() === 'posted'),
  );
  /**
   * Offers the ids of the rows on display that may be ticked. It reads days(), so rows of the
   * other segment are not among them.
   */
  protected readonly selection = new ListSelection(() =>
    this.days()
      .flatMap(({ rows }) => rows)
      .filter(canBeTicked)
      .map(({ indivScheduleId }) => indivScheduleId),
  );
  /**
   * A template reaches members of its class but not imports, hence this field and the next.
   */
  protected readonly canBeTicked = canBeTicked;
  protected readonly lineOf = virtualLine;

  constructor() {
    addIcons({ add, checkboxOutline, ellipsisVertical });
    // The first week arrives with the navigation parameters, so the list counts as loaded without
    // a request of its own.
    this.load.setLoaded();
  }

  /**
   * Ends the selection because its ids belong to the segment that is being left. A call without a
   * value falls back to 'posted'.
   */
  protected showSegment(segment: Segment = 'posted'): void {
    this.segment.set(segment);
    this.selection.end();
  }

  /**
   * An arrow function in a field, because it is handed on bare as the refused callback and must
   * keep its this. It reads the date when it is called, so it reloads the week on display at that
   * time.
   */
  protected readonly reload = (): Promise<void> => this.chooseWeek(this.shown().virtualDate);

  /**
   * The day serves twice: to find the week and, once that has succeeded, as the date stored beside
   * it.
   */
  protected chooseWeek(day: string): Promise<void> {
    return this.show(() => this.weeks.find(this.week(), day), day);
  }

  /**
   * Needs two steps in this order: the first applies the change to the current week, the second
   * finds the shifts for its result. Both run inside one show(), so if either fails, the former
   * organization stays on display with its own shifts. The date is read beforehand and does not
   * change.
   */
  protected chooseOrg(change: OrgFilter): Promise<void> {
    const { virtualDate } = this.shown();
    return this.show(
      async () => this.weeks.find(await this.weeks.changed(this.week(), change), virtualDate),
      virtualDate,
    );
  }

  /**
   * Opens the filter with a return that does not trigger the usual reload, since the answer
   * already carries the filtered week. Without an answer nothing is touched, neither list nor
   * selection.
   */
  protected async openFilter(): Promise<void> {
    const filtered = await this.returns.withoutReload(
      this.pages.open('virtual-list-filter', this.shown()),
    );
    if (!filtered) return;
    this.load.setLoaded();
    this.shown.set(filtered);
    // The ticked ids were chosen from the list that has just been replaced.
    this.selection.end();
  }

  protected async create(): Promise<void> {
    await this.endSelectionAfter(this.openForm(null));
  }

  /**
   * Builds the menu for a single row, headed by the shift's time. Assigning is offered for each
   * row, posting just for one with canManuallyPost; otherwise the spread adds an empty list. Id
   * and date are read before the menu opens, so a later change of week does not alter what its
   * actions refer to.
   */
  protected async offerActions(row: VirtualRow): Promise<void> {
    const { virtualDate } = this.shown();
    const id = row.indivScheduleId;
    await this.uiTool.menu(virtualLine(row).time, [
      {
        label: 'supervisor.VirtualScheduleDetail.Assign',
        // If the assignment is refused, the list is loaded again; if it succeeds, the selection
        // ends.
        run: () =>
          this.endSelectionAfter(this.weeks.assign(id, virtualDate, {}, { refused: this.reload })),
      },
      ...(row.canManuallyPost
        ? [
            {
              label: 'supervisor.VirtualScheduleDetail.Post',
              // A set of one id lets a single shift take the same route as a whole selection.
              run: () => this.post(new Set([id])),
            },
          ]
        : []),
    ]);
  }

  /**
   * Sends the week with the given ids marked and opens the posting page with the reply. The
   * selection ends after a true answer; a refusal reloads the list.
   */
  protected async post(ids: ReadonlySet<number>): Promise<void> {
    await this.endSelectionAfter(
      this.pages.loadAndOpen(
        'virtual-save-and-post',
        () => this.masterSchedule.enterSaveAndPostForSubNewMulti(this.marked(ids)),
        (posts) => ({ posts }),
        { refused: this.reload },
      ),
    );
  }

  /**
   * Deletes the ticked shifts after a question. Success shows a message, ends the selection and
   * reloads. An error that comes as a string reloads too but keeps the selection; after another
   * kind of error, list and selection stay as they are.
   */
  protected async deleteSelected(): Promise<void> {
    // Built before the question, so the request holds the ids that were ticked when the user asked
    // for the deletion.
    const week = this.marked(this.selection.ids());
    if (!(await this.uiTool.confirm(DELETE_QUESTION, { danger: true }))) return;
    const { ok, error } = await this.portal.call(() =>
      this.masterSchedule.deleteVirtualForSubMulti(week),
    );
    if (ok) {
      this.uiTool.toast('supervisor.VirtualScheduleDetail.deletedSucc');
      this.selection.end();
    }
    // After a refusal too: somebody else was first.
    if (ok || typeof error === 'string') await this.reload();
  }

  /**
   * A posted shift leads to its bids, one that is not posted to the form where it can still be
   * changed.
   */
  protected open(row: VirtualRow): Promise<void> {
    return this.endSelectionAfter(
      row.posted ? this.openBids(row) : this.openForm(row.indivScheduleId),
    );
  }

  /** Without an id, the form creates a new shift. */
  private openForm(selectedVirScheduleId: number | null): Promise<true | undefined> {
    return this.pages.loadAndOpen(
      'virtual-schedule-detail',
      () =>
        this.masterSchedule.viewVirtualScheduleDetailForSubNew({
          ...this.week(),
          selectedVirScheduleId,
          credential: requestCredential(),
        }),
      (requestData) => ({ requestData, endDate: this.shown().virtualDate }),
      { refused: this.reload },
    );
  }

  /**
   * The same slots go into the credential and on to the bid page, so that page can name the same
   * post and shift in its own requests.
   */
  private openBids({ bidPostId, indivScheduleId }: VirtualRow): Promise<true | undefined> {
    const slots = { paramLong1: bidPostId, paramLong2: indivScheduleId };
    return this.pages.loadAndOpen(
      'virtual-bid-approval',
      () => this.masterSchedule.enterVirtualSchBidDetail(requestCredential(slots)),
      (requestDatail) => ({ requestDatail, slots }),
      { refused: this.reload },
    );
  }

  /** A page answers only if it has changed something. */
  private async endSelectionAfter(page: Promise<true | undefined>): Promise<void> {
    // Leaving a page without a change yields undefined and keeps the ticks, so the user can go on
    // with the same selection.
    if (await page) this.selection.end();
  }

  /**
   * Works on a copy of the week: the marks and the credential go into the request, not into the
   * list on display.
   */
  private marked(ids: ReadonlySet<number>): VirtualWeek {
    return { ...withMarked(this.week(), ids), credential: requestCredential() };
  }

  /**
   * The one place where a loaded week reaches the screen. Data and date are set in a single step
   * and only after success: if the request for the next week fails, the current week stays with
   * its own date.
   */
  private async show(find: () => Promise<VirtualWeek>, virtualDate: string): Promise<void> {
    const { ok, reply } = await this.load.call(find, { overlay: true });
    if (ok) this.shown.set({ requestListData: reply, virtualDate });
  }
}
