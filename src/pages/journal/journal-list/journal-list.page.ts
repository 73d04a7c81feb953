/*
 * Shows the rows of one journal view and keeps the user's work on them. `loaded` holds the last
 * reply and `items` an editable copy linked to it; a new reply therefore replaces the rows
 * together with their edits, which is why `showView` asks before it loads. Changes from cards,
 * reviews and the detail page come together in `change`. Requests are built from both signals, so
 * they carry the rows as they stand now.
 */
import { Component, computed, ElementRef, inject, linkedSignal, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronDownOutline, downloadOutline, optionsOutline } from 'ionicons/icons';
import { requestCredential } from '@app/common/credential';
import { getItemsByIds, getItemsJoinName } from '@app/common/records';
import { Choices } from '@app/components/controls/choices';
import { ListEnd, longList } from '@app/components/controls/long-list/long-list';
import { PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { CommonFooter } from '@app/components/shell/footer-bar/common-footer';
import {
  aboutRow,
  hasUnsentReview,
  type JournalData,
  type JournalItem,
  reviewStateOf,
  type ViewId,
} from '@app/domain/journal/journal';
import { namesView } from '@app/domain/journal/views';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { AttachmentViewer } from '@app/providers/devices/attachment-viewer';
import { JournalRows } from '@app/providers/journal/journal-rows';
import { JournalService } from '@app/providers/journal/journal.service';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { holdsUnsaved, Unsaved } from '@app/providers/navigation/unsaved';
import { Portal } from '@app/providers/portal/portal';
import { keepLastDrawn } from '@app/providers/ui/drawing-failures';
import { Reviews } from '../reviews';
import { JournalCard } from './journal-card';

/** The logged runs of tasks in one view of the supervisor's journal. */
@Component({
  selector: 'app-journal-list',
  imports: [
    CommonFooter,
    CommonHeader,
    IonContent,
    PageHeader,
    IonIcon,
    JournalCard,
    ListEnd,
    TranslatePipe,
  ],
  templateUrl: './journal-list.page.html',
  styles: `
    .tools {
      display: flex;
      gap: 4px;
      margin-inline-end: -8px;
    }
    .tools > .btn {
      flex: 1;
      justify-content: space-between;
      min-width: 0;
    }
  `,
})
export class JournalListPage {
  private readonly choices = inject(Choices);
  private readonly journal = inject(JournalService);
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly reviews = inject(Reviews);
  private readonly rows = inject(JournalRows);
  private readonly viewer = inject(AttachmentViewer);

  private readonly loaded = signal(currentPage('journal-list').parameters.journalData);
  /** The rows, including what the user has expanded, typed and reviewed since loading. */
  protected readonly items = linkedSignal(() => this.loaded().mobileJournalItemList ?? []);
  /**
   * Gets both the rows and the reply they came from: the rows change with each edit, the reply
   * only with a new view.
   */
  protected readonly list = longList(this.items, this.loaded);
  protected readonly viewName = computed(() => {
    const { journalViewList, selectedLogJournalViewId } = this.loaded();
    // The name is looked up among the views of the same reply, so it changes together with the
    // rows.
    return getItemsJoinName(getItemsByIds(journalViewList, selectedLogJournalViewId));
  });

  private readonly element = inject<ElementRef<Element>>(ElementRef).nativeElement;
  private readonly unsaved = inject(Unsaved);

  constructor() {
    keepLastDrawn([this.loaded]);
    // A single row with an unsent review is enough to hold the page.
    holdsUnsaved(() => this.items().some(hasUnsentReview));
    addIcons({ chevronDownOutline, downloadOutline, optionsOutline });
  }

  /**
   * Finds the row by its id and not by identity, because the object a caller holds may have been
   * replaced by an earlier change while a request was running. Other rows keep their objects. If
   * the id is gone, as after a switch of view, nothing changes.
   */
  protected change({ detailId }: JournalItem, change: Partial<JournalItem>): void {
    this.items.update((items) =>
      items.map((item) => (item.detailId === detailId ? { ...item, ...change } : item)),
    );
  }

  protected async chooseView(): Promise<void> {
    const { journalViewList, selectedLogJournalViewId } = this.loaded();
    const title = 'supervisor.journalFilter.JournalView';
    const view = await this.choices.choose(journalViewList ?? [], selectedLogJournalViewId, {
      title,
    });
    // Compared with `undefined` on purpose: a null view passes, and showView accepts it.
    if (view !== undefined) await this.showView(view);
  }

  protected async openFilter(): Promise<void> {
    // If the loaded data names a view, its filter is fetched first. Otherwise the filter page
    // opens at once with the current data.
    const saved = namesView(this.loaded())
      ? await this.pages.loadAndOpen(
          'journal-filter',
          () => this.journal.getJournalFilterDataById(this.request()),
          (filterData) => ({ filterData }),
        )
      : await this.pages.open('journal-filter', { filterData: this.request() });
    // Reached with an answer only when the filter page saved a view. If the answer has no id, null
    // is passed on in its place.
    if (saved) await this.showView(saved.selectedLogJournalViewId ?? null);
  }

  protected async download(): Promise<void> {
    const { reply } = await this.portal.call(() =>
      this.journal.getFilePathForJournal(this.request()),
    );
    // Without a path in the reply there is nothing to open, and the viewer is left alone.
    if (reply?.filePath) await this.viewer.show(reply.filePath);
  }

  protected async openDetail(row: JournalItem): Promise<void> {
    // Used twice below. The request is built inside the function, so the second call sends a new
    // credential and the rows of that moment.
    const load = () => this.journal.reviewForSelectedItem(aboutRow(this.request(), row));
    const reviewed = await this.pages.loadAndOpen('journal-detail', load, (journalData) => ({
      journalData,
      row,
    }));
    // An answer from the detail page settles the row, and no second look is needed.
    if (reviewed) return this.change(row, reviewStateOf(reviewed));
    // Looks again, because only the answer to a review may have been lost.
    const { reply } = await this.portal.call(load, { overlay: false, silent: true });
    const present = reply?.selectedMobileJournalItem;
    // The row takes the portal's state only if that says reviewed. A failed look, or an item not
    // yet reviewed, leaves the row and what was typed in it alone.
    if (present?.reviewed) this.change(row, reviewStateOf(present));
  }

  protected async cancelReview(row: JournalItem): Promise<void> {
    // A cancelling without a result merges an empty change, so the row keeps its values.
    this.change(row, (await this.reviews.cancel(row)) ?? {});
  }

  /**
   * Both steps share this path, since they take the same arguments and their answers are merged
   * alike. Without an answer the row stays as it is, and the step can be tried again.
   */
  protected async review(row: JournalItem, step: 'begin' | 'store'): Promise<void> {
    const answered = await this.reviews[step](this.request(), row);
    if (answered) this.change(row, reviewStateOf(answered));
  }

  /** Loads another view. Its rows replace the current ones, with all reviews typed there. */
  private async showView(view: ViewId | null): Promise<void> {
    // Asks before the call, so a user who declines keeps the rows and no request is sent.
    if (!(await this.unsaved.confirmDiscard(this.element))) return;
    const { ok, reply } = await this.portal.call(() => this.rows.load(view));
    // Setting the reply also resets `items`. After a failure neither is touched, so typed reviews
    // survive.
    if (ok) this.loaded.set(reply);
  }

  /**
   * The current rows replace the loaded ones, so a request includes what was typed since. The
   * credential is made anew for each request.
   */
  private request(): JournalData {
    return {
      ...this.loaded(),
      mobileJournalItemList: this.items(),
      credential: requestCredential(),
    };
  }
}
