/*
 * Holds one journal item as local state while the user reviews it. Beginning, cancelling and
 * storing go through Reviews; the first two merge their result into the item, and storing closes
 * the page with the reviewed item as its answer. The page that opened this one has to take that
 * answer over, since its own row is not touched here.
 */
import { afterRenderEffect, Component, ElementRef, inject, signal, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { TextField } from '@app/components/controls/form-field/text-field';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import {
  displayId,
  hasUnsentReview,
  type ReviewState,
  reviewStateOf,
} from '@app/domain/journal/journal';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { Reviews } from '../reviews';
import { JournalNode } from './journal-node';

/** One logged run with all its answers, to be reviewed. */
@Component({
  selector: 'app-journal-detail',
  imports: [
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    IonToolbar,
    JournalNode,
    TextField,
    TranslatePipe,
  ],
  templateUrl: './journal-detail.page.html',
})
export class JournalDetailPage {
  private readonly reviews = inject(Reviews);
  private readonly page = currentPage('journal-detail');
  private readonly data = this.page.parameters.journalData;
  /**
   * Read as an element, because scrolling needs the host and not the component. It is undefined
   * while no text field is drawn; the effect in the constructor depends on this signal, so it runs
   * when a field appears and not after each render.
   */
  private readonly comment = viewChild(TextField, { read: ElementRef<HTMLElement> });

  protected readonly row = this.page.parameters.row;
  protected readonly id = displayId(this.row);
  /**
   * The item from the loaded data comes first; the row of the list stands in when the reply has
   * none.
   */
  protected readonly item = signal(this.data.selectedMobileJournalItem ?? this.row);

  constructor() {
    holdsUnsaved(() => hasUnsentReview(this.item()));
    // The comment field is below the tree, which may be longer than the screen.
    afterRenderEffect(() => this.comment()?.nativeElement.scrollIntoView({ block: 'nearest' }));
  }

  protected change(change: ReviewState): void {
    this.item.update((item) => ({ ...item, ...change }));
  }

  protected async beginReview(): Promise<void> {
    const answered = await this.reviews.begin(this.data, this.item());
    if (answered) this.change(reviewStateOf(answered));
  }

  protected async cancel(): Promise<void> {
    // Without a result from the cancelling, an empty change is merged, which leaves the values as
    // they were.
    this.change((await this.reviews.cancel(this.item())) ?? {});
  }

  protected async submit(): Promise<void> {
    const reviewed = await this.reviews.store(this.data, this.item());
    // Without a stored review the page stays open and keeps what was typed.
    if (reviewed) await this.page.answer(reviewed);
  }
}
