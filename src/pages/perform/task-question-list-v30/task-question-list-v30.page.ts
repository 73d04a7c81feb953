/*
 * Arranges the page for performing a task and moves its scroll position. The session, the
 * answering and the outline are provided here, so the components of the page share them. The open
 * task reports two things: that a task is shown, which places the view, and that a question
 * blocks, which reveals that question. A question chosen in the outline is revealed in the same
 * way. Scrolling waits for the next render, because the list may have to be drawn first.
 */
import { afterNextRender, Component, computed, inject, Injector, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { list as listIcon } from 'ionicons/icons';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { Glyph } from '@app/components/controls/glyph/glyph';
import { PageHeader } from '@app/components/controls/page-bars';
import { provideAnswering } from '@app/components/perform/answering/answering';
import { QuestionGrid } from '@app/components/perform/questions/question-grid';
import { QuestionList } from '@app/components/perform/questions/question-list';
import { TaskFooter } from '@app/components/perform/task/task-footer';
import { TaskMenus } from '@app/components/perform/task/task-menus';
import { TaskNotes } from '@app/components/perform/task/task-notes';
import { TaskScreen } from '@app/components/perform/task/task-screen';
import { SensorHistory } from '@app/components/sensors/sensor-history';
import { SensorResourcesPanel } from '@app/components/sensors/sensor-resources';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { checkRequired } from '@app/domain/perform/required';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { shownTime, taskDueMoment } from '@app/domain/tasks/task-times';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { OpenTask, type ShowReason } from '@app/providers/perform/open-task';
import { TaskActions } from '@app/providers/perform/task-actions';
import { provideTaskSession, TaskSession } from '@app/providers/perform/task-session';
import { Sheets } from '@app/providers/ui/sheets';
import { OutlineSheet } from './outline.sheet';
import { QuickNavBar } from './quick-nav';
import { TaskDetails } from './task-details';
import { TaskOutline } from './task-outline';

/** The page for performing a task. It only arranges the components; the task session decides and sends. */
@Component({
  selector: 'app-perform',
  imports: [
    ChoiceBar,
    CommonHeader,
    Glyph,
    IonContent,
    PageHeader,
    IonToolbar,
    QuestionGrid,
    QuestionList,
    QuickNavBar,
    SensorHistory,
    SensorResourcesPanel,
    TaskDetails,
    TaskFooter,
    TaskMenus,
    TaskNotes,
    TranslatePipe,
  ],
  providers: [provideTaskSession(), provideAnswering(), TaskOutline, TaskScreen],
  templateUrl: './task-question-list-v30.page.html',
})
export class TaskQuestionListV30Page {
  private readonly injector = inject(Injector);
  private readonly open = inject(OpenTask);
  private readonly sheets = inject(Sheets);
  protected readonly actions = inject(TaskActions);
  protected readonly outline = inject(TaskOutline);
  protected readonly screen = inject(TaskScreen);

  private readonly content = viewChild.required(IonContent);
  protected readonly list = viewChild(QuestionList);

  protected readonly listIcon = listIcon;
  /**
   * Tells the first placing of the view from later ones.
   */
  private isPlaced = false;

  protected readonly due = computed(() => shownTime(taskDueMoment(this.screen.item())));

  constructor() {
    // Both subscriptions come before the session starts, so that nothing it reports on starting is
    // missed.
    this.open.shown.subscribe((reason) => this.placeView(reason));
    this.open.blocked.subscribe((question) => this.reveal(question));
    inject(TaskSession).start();
  }

  protected async openOutline(): Promise<void> {
    const question = await this.sheets.open(OutlineSheet, { items: this.outline.items() });
    // A sheet closed without a choice gives no question, and the view stays where it is.
    if (question) this.reveal(question, 'center');
  }

  /** Scrolls to the first required question without an answer. */
  private placeView(reason: ShowReason): void {
    // Saving in the background must not move the questions under the user's hands.
    if (reason === 'autoSaved') return;
    // A new page is at the top already. Scrolling it would only cause another layout.
    const isNew = !this.isPlaced;
    // Set right away and not after the render, so that a second report in between no longer counts
    // as new.
    this.isPlaced = true;
    this.afterRender(async () => {
      // Looked up after the render, so it reflects the task as it is then. Of five questions with
      // the third one blank, the view goes to the third.
      const blank = checkRequired(this.open.task().rootQuestionLog)?.question;
      // If the first question is the blank one, the page goes to its top instead, which also shows
      // what stands above the questions.
      const isFirst = blank === this.outline.leaves().at(0)?.question;
      // A question that the filter hides is not in the list and cannot be scrolled to. Then the
      // top is shown, unless the page is new. After 'saved' with nothing blank the view stays.
      if (blank && !isFirst && this.passesFilter(blank)) await this.list()?.reveal(blank);
      else if (!isNew && (blank || reason !== 'saved')) await this.content().scrollToTop();
    });
  }

  private reveal(question: QuestionLog, position?: ScrollLogicalPosition): void {
    this.screen.sensorBox.set('perform');
    // The question may be hidden by the filter, so the filter is cleared before the render that
    // the scrolling waits for.
    this.outline.s30QuickNav.set('all');
    this.afterRender(() => this.list()?.reveal(question, position));
  }

  private passesFilter(question: QuestionLog): boolean {
    // No filter means a null test, and every question passes.
    return this.outline.matches()?.(question) ?? true;
  }

  private afterRender(run: () => unknown): void {
    // A closed task gets no more scrolling. The injector is passed because this runs from events,
    // outside the injection context that afterNextRender needs.
    if (!this.open.isClosed) afterNextRender(() => void run(), { injector: this.injector });
  }
}
