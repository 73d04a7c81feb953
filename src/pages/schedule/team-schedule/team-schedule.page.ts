/*
 * Shows a team's week as a list of headings with shifts, grouped by day or by person. All of it
 * derives from the `team` signal: the record becomes groups, the groups are narrowed by the
 * selected days or the search, and the open ones are flattened into rows for the long list. A new
 * filter goes through `refresh`, which loads and then opens all groups; a return to the page calls
 * `load` alone. The record is replaced only after a successful reply.
 */
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { chevronCollapse, chevronDown, chevronExpand, chevronUp } from 'ionicons/icons';
import { toggled } from '@app/common/records';
import { text } from '@app/common/text';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { Glyph } from '@app/components/controls/glyph/glyph';
import { ListBlock } from '@app/components/controls/long-list/list-block';
import { ListEnd, longList } from '@app/components/controls/long-list/long-list';
import { PageHeader } from '@app/components/controls/page-bars';
import { SearchField } from '@app/components/controls/search-field/search-field';
import { dateCell, WeekStrip } from '@app/components/schedule/week-strip';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { CommonFooter } from '@app/components/shell/footer-bar/common-footer';
import { chosenStoreIds, teamDays, type TeamScheduleData } from '@app/domain/schedule/team';
import { groupShiftsByAssociate, searchMembers } from '@app/domain/schedule/team-members';
import { DateWeekWithoutYearShortPipe } from '@app/pipes/date-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { onReturn } from '@app/providers/navigation/page-lifecycle';
import { currentPage } from '@app/providers/navigation/pages';
import { Load, Portal } from '@app/providers/portal/portal';
import { TeamLoader } from '@app/providers/schedule/team-loader';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { storeTime } from '@app/providers/ui/current-time';
import { keepLastDrawn } from '@app/providers/ui/drawing-failures';
import { UiTool } from '@app/providers/ui/ui-tool';
import { TeamFilter } from './team-filter';
import { entriesOf, groupsByDay, groupsByMember, type TeamGroup } from './team-groups';
import { TeamShiftRow } from './team-shift-row';

/**
 * Positions in the shown week, not fixed weekdays: 0 is the first day that `teamDays` gives.
 */
const WHOLE_WEEK = [0, 1, 2, 3, 4, 5, 6];
/** Fills a phone's screen below the filter. */
const FIRST_ROWS = 10;

/** Who works when in one week, by day or by person. */
@Component({
  selector: 'app-team-schedule',
  imports: [
    ChoiceBar,
    CommonFooter,
    CommonHeader,
    DateWeekWithoutYearShortPipe,
    Glyph,
    IonContent,
    PageHeader,
    IonToolbar,
    ListBlock,
    ListEnd,
    SearchField,
    TeamFilter,
    TeamShiftRow,
    TranslatePipe,
    WeekStrip,
  ],
  templateUrl: './team-schedule.page.html',
})
export class TeamSchedulePage {
  private readonly loader = inject(TeamLoader);
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);

  private readonly parameters = currentPage('team-schedule').parameters;
  private readonly weekOption = inject(AppDataService).get('DISPLAY_WEEK_OPTION');
  private readonly loads = new Load();
  private readonly now = storeTime();

  protected readonly icons = { chevronCollapse, chevronDown, chevronExpand, chevronUp };
  protected readonly team = signal(this.parameters.requestListData);
  /** The menu opens the page without shifts. Days without any would look as if nobody worked. */
  protected readonly awaitsShifts = signal(false);
  protected readonly view = signal<'byDay' | 'byEmployee'>(this.parameters.shiftSeg ?? 'byDay');
  protected readonly views = [
    { value: 'byDay', label: text('TeamSchedule.ByDay') },
    { value: 'byEmployee', label: text('TeamSchedule.ByEmployee') },
  ] as const;
  protected readonly search = signal('');
  protected readonly selectedDays = signal(WHOLE_WEEK);
  protected readonly allExpanded = signal(true);
  /** The keys of the groups whose state differs from `allExpanded`. */
  private readonly flipped = linkedSignal({
    source: this.allExpanded,
    // A change of `allExpanded` empties the set, so opening or closing everything leaves no
    // exceptions behind.
    computation: () => new Set<string>(),
  });

  private readonly days = computed(() => teamDays(this.team(), this.weekOption));
  /**
   * Kept apart from `groups`, so that selecting a day filters finished groups and does not merge
   * the shifts again.
   */
  private readonly dayGroups = computed(() => groupsByDay(this.team(), this.days()));
  private readonly members = computed(() => groupShiftsByAssociate(this.team().teamScheduleList));
  /**
   * The index equals the position in the week because `groupsByDay` makes one group for each day,
   * in order. The selected days matter in the day view alone, the search in the other.
   */
  private readonly groups = computed(() =>
    this.view() === 'byDay'
      ? this.dayGroups().filter((_, day) => this.selectedDays().includes(day))
      : groupsByMember(searchMembers(this.members(), this.search())),
  );
  /**
   * Reads `allExpanded` and `flipped` through `isOpen`, so flipping a group rebuilds the rows. A
   * closed group keeps its heading: two groups of 3 and 2 shifts, the second closed, give 1 + 3 +
   * 1 = 5 rows.
   */
  private readonly entries = computed(() =>
    entriesOf(this.groups(), (group) => this.isOpen(group)),
  );
  protected readonly list = longList(this.entries, () => this.view() + this.search(), FIRST_ROWS);
  protected readonly strip = computed(() => this.days().map((date) => dateCell(date, this.now())));

  constructor() {
    keepLastDrawn([this.team]);
    if (chosenStoreIds(this.team()).length) void this.loadFirst();
    // Calls `load` and not `refresh`, which would open all groups again. Without a chosen store
    // nothing is loaded.
    onReturn(() => chosenStoreIds(this.team()).length && this.load(this.team()));
  }

  private async loadFirst(): Promise<void> {
    // Set before the load starts. A successful load clears it; after a failed one it stays, since
    // the shifts are still unknown.
    this.awaitsShifts.set(!this.team().teamScheduleList?.length);
    await this.refresh({});
  }

  protected async refresh(changes: TeamScheduleData): Promise<void> {
    // The stores are checked after merging, so those in `changes` count too. The signal itself is
    // left alone until the reply is there.
    const filter = { ...this.team(), ...changes };
    if (!chosenStoreIds(filter).length)
      return this.uiTool.warn('supervisor.ta.adjustment.PleaseSelectStore');
    if (!(await this.load(filter))) return;
    this.allExpanded.set(true);
    // Needed beside the line above: if `allExpanded` was already true, setting it again changes
    // nothing and would not empty the set.
    this.flipped.set(new Set());
  }

  /** Leaves the groups open or closed, as the user has them. */
  private async load(filter: TeamScheduleData): Promise<boolean> {
    const { ok, reply } = await this.portal.call(() => this.loader.load(filter), {
      load: this.loads,
    });
    if (!ok) return false;
    // The reply replaces the whole record, the filter's choices included, so the loader's reply
    // must carry those as well as the shifts.
    this.team.set(reply);
    this.awaitsShifts.set(false);
    return true;
  }

  protected toggleDay(day: number): void {
    // Spreading into a new array leaves the shared `WHOLE_WEEK` untouched. The order of the days
    // may change, which is harmless to `groups`, as it just asks whether a day is included.
    this.selectedDays.update((days) => [...toggled(new Set(days), day)]);
  }

  protected toggleAllDays(): void {
    // Clears the selection when all seven days are in it; with three days or none it selects the
    // whole week.
    this.selectedDays.update((days) => (days.length === WHOLE_WEEK.length ? [] : WHOLE_WEEK));
  }

  protected isOpen({ key }: TeamGroup): boolean {
    // Open means that exactly one of the two holds. With all expanded, a flipped key gives true
    // !== true, so the group is closed; with all collapsed, false !== true opens it.
    return this.allExpanded() !== this.flipped().has(key);
  }

  protected flip({ key }: TeamGroup): void {
    // Keys such as "day 2" and "member 15" cannot collide, so one set serves both views and keeps
    // their state when the user switches.
    this.flipped.update((flipped) => toggled(flipped, key));
  }
}
