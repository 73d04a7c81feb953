/*
 * Narrows the entries handed over by the previous page with one filter and one search text, and
 * shows them either as flat cards or as an organization tree. Filter and search combine into a
 * single predicate that both views use, so switching between them does not change what passes.
 * Folding is kept apart in a set of toggled keys that only the tree lines read. The data itself is
 * read once from the page parameters and is not loaded again here.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { chevronDownOutline, searchOutline } from 'ionicons/icons';
import { toggled } from '@app/common/records';
import { text } from '@app/common/text';
import { Choices } from '@app/components/controls/choices';
import { ListEnd, longList } from '@app/components/controls/long-list/long-list';
import { PageHeader } from '@app/components/controls/page-bars';
import { SearchField } from '@app/components/controls/search-field/search-field';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { MonitorAttachmentEntry } from '@app/domain/monitor/monitored-task';
import {
  AttachmentFilter,
  attachmentTest,
  filesIn,
  filterAttachmentTree,
  hasFile,
  isNotStarted,
  treeLines,
} from '@app/domain/monitor/org-trees';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { MonitorNavService } from '@app/providers/monitor/monitor-nav.service';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { NothingFound } from '../nothing-found';
import { TreeBranch } from '../tree-branch';
import { AttachmentGrid } from './attachment-grid';

/**
 * Holds translation keys instead of texts; they are turned into labels inside a computed.
 */
const FILTERS = [
  [AttachmentFilter.ALL, 'common.all'],
  [AttachmentFilter.WITH_FILE, 'monitorTask.withAttachment'],
  [AttachmentFilter.WITHOUT_FILE, 'task.taskQuestionList.noAttachment'],
] as const;

/** The photos and files that the answers to one task carry, by organization or all at once. */
@Component({
  selector: 'app-monitor-task-attachments',
  imports: [
    AttachmentGrid,
    CommonHeader,
    IonContent,
    PageHeader,
    IonIcon,
    IonToolbar,
    ListEnd,
    NothingFound,
    SearchField,
    TranslatePipe,
    TreeBranch,
  ],
  templateUrl: './monitor-task-attachments.page.html',
})
export class MonitorTaskAttachmentsPage {
  private readonly choices = inject(Choices);
  private readonly monitorNav = inject(MonitorNavService);
  private readonly pages = inject(Pages);
  private readonly parameters = currentPage('monitor-task-attachments').parameters;
  private readonly data = this.parameters.attachmentsData;

  protected readonly taskName = this.parameters.taskName;
  /**
   * Without an organization tree there is only the flat list to start with.
   */
  protected readonly isFlat = signal(!this.data.attachmentOrgTree);
  protected readonly isSearching = signal(false);
  protected readonly search = signal('');
  private readonly filter = signal<string>(AttachmentFilter.ALL);
  /**
   * A signal reports a change only when it gets a different reference, so this set must be
   * replaced, not mutated.
   */
  private readonly toggledKeys = signal<ReadonlySet<string>>(new Set());

  private readonly filters = computed(() =>
    FILTERS.map(([value, key]) => ({ value, label: text(key) })),
  );
  protected readonly filterLabel = computed(
    () => this.filters().find(({ value }) => value === this.filter())?.label,
  );
  /** Without a filter, the tree is shown even if it has no files: it still tells the status of its organizations. */
  protected readonly isNarrowed = computed(
    () => this.filter() !== AttachmentFilter.ALL || !!this.search().trim(),
  );
  /**
   * Yields a new function whenever the filter or the search changes, which is what makes the
   * entries and the tree recompute.
   */
  private readonly passes = computed(() => attachmentTest(this.filter(), this.search()));
  /**
   * A missing attachment list counts as an empty one.
   */
  private readonly entries = computed(() => (this.data.attachments ?? []).filter(this.passes()));
  protected readonly cards = longList(this.entries, this.passes);
  /**
   * Stays empty if the page got no tree; the readers below also allow for a filter that leaves
   * none.
   */
  protected readonly tree = computed(() => {
    const root = this.data.attachmentOrgTree;
    return root && filterAttachmentTree(root, this.passes());
  });
  /**
   * In the tree view this is the count on the filtered root, and undefined when there is no tree.
   */
  protected readonly count = computed(() =>
    this.isFlat() ? this.entries().length : this.tree()?.attachmentCount,
  );
  /**
   * Counts only entries that have a file, so it can be lower than the count above: with five flat
   * entries passing and two of them without a file, this gives 3. If the tree view has no tree, it
   * falls back to the flat entries.
   */
  protected readonly fileCount = computed(() => {
    const tree = this.tree();
    return tree && !this.isFlat() ? filesIn(tree) : this.entries().filter(hasFile).length;
  });
  /**
   * Flattens the tree into rows for the long list. Folding a branch recomputes only these rows,
   * not the filtered tree.
   */
  protected readonly lines = longList(
    computed(() => {
      const root = this.tree();
      return root ? treeLines(root, this.toggledKeys()) : [];
    }),
  );

  constructor() {
    addIcons({ chevronDownOutline, searchOutline });
  }

  protected toggle(key: string): void {
    this.toggledKeys.update((keys) => toggled(keys, key));
  }

  protected async chooseFilter(): Promise<void> {
    const title = 'additionalTranslation.showAtt';
    // A falsy result leaves the current filter in place.
    const chosen = await this.choices.choose(this.filters(), this.filter(), { title });
    if (chosen) this.filter.set(chosen);
  }

  protected async open(entry: MonitorAttachmentEntry): Promise<void> {
    // A task that is not started leads to its instance, and the file detail page is then skipped.
    if (isNotStarted(entry)) return this.monitorNav.openInstance(entry.nodeId);
    await this.pages.open('monitor-task-file-detail', {
      attachmentDetail: entry,
      taskName: this.taskName,
    });
  }
}
