/*
 * Lists the pending items of the survey in the current draft, and lets the user edit, remove,
 * resume or finalize them. Editing and resuming both end the page by answering with an item, which
 * the survey page then shows. ShelfSurvey does the work on the draft, and the list reads the
 * draft's records, so a removal shows up here at once.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ListEnd, longList } from '@app/components/controls/long-list/long-list';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { recordActions } from '@app/components/controls/record-actions';
import { NoRecords } from '@app/components/production/no-records';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { ShelfLocationItem } from '@app/domain/production/shelf-surveys/shelf-item';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';
import { currentDraft } from '@app/providers/production/production-draft';
import { UiTool } from '@app/providers/ui/ui-tool';
import { justOpened } from '../../just-opened';
import { ShelfFacts } from '../shelf-facts';
import { ShelfSurvey } from '../shelf-survey';

/** The pending list of a survey, to be finalized as one record. */
@Component({
  selector: 'app-survey-shelf-location-summary',
  imports: [
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    IonToolbar,
    ListEnd,
    NoRecords,
    ShelfFacts,
    TranslatePipe,
  ],
  templateUrl: './survey-shelf-location-summary.page.html',
})
export class SurveyShelfLocationSummaryPage {
  private readonly uiTool = inject(UiTool);
  private isSending = false;

  protected readonly page = currentPage('survey-shelf-location-summary');
  protected readonly draft = currentDraft<ShelfLocationItem>();
  /**
   * Must stay below draft: field initializers run from top to bottom, and ShelfSurvey calls
   * inject, which works only while the page is being constructed.
   */
  private readonly survey = new ShelfSurvey(this.draft);
  protected readonly list = longList(this.draft.records);
  protected readonly hasJustOpened = justOpened();

  protected offerActions(item: ShelfLocationItem): Promise<void> {
    return this.uiTool.menu(
      item.itemName,
      recordActions(
        () => this.page.answer({ item }),
        () => this.survey.remove(item),
        { edit: 'ImsTask.Button.Edit', remove: 'ImsTask.Button.Delete' },
      ),
    );
  }

  /** Continues with a paused item, and leaves the other paused items to the server. */
  protected async openPaused(): Promise<void> {
    const resumed = await this.survey.choosePaused();
    if (!resumed) return;
    // Gets all paused items, not just the chosen one. Pending copies that equal the server's
    // version are dropped, while one that was edited since stays pending. The chosen item was
    // looked up before this, so its pending version is what the answer carries.
    this.survey.removePaused(resumed.paused);
    await this.page.answer({ item: resumed.chosen });
  }

  protected async finalize(): Promise<void> {
    // A second tap while the request is running would submit the same list again.
    if (this.isSending) return;
    this.isSending = true;
    // The flag is reset after a failure too, so that the user can try again with the list that is
    // still pending.
    await this.survey.finalize().finally(() => (this.isSending = false));
  }
}
