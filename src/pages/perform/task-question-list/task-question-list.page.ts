/*
 * Arranges the classic page for performing a task, with the classic rules passed to the shared
 * session. It reacts to two reports of the open task: a newly shown task scrolls the page to the
 * top, and a blocking question is brought into view. Both wait for the next render, so that they
 * act on what is drawn by then.
 */
import { afterNextRender, Component, inject, Injector, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { skip } from 'rxjs';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { PageHeader } from '@app/components/controls/page-bars';
import { provideAnswering } from '@app/components/perform/answering/answering';
import { QuestionGrid } from '@app/components/perform/questions/question-grid';
import { QuestionList } from '@app/components/perform/questions/question-list';
import { TaskFooter } from '@app/components/perform/task/task-footer';
import { TaskNotes } from '@app/components/perform/task/task-notes';
import { TaskScreen } from '@app/components/perform/task/task-screen';
import { SensorHistory } from '@app/components/sensors/sensor-history';
import { SensorResourcesPanel } from '@app/components/sensors/sensor-resources';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { CLASSIC_TASK_RULES } from '@app/domain/perform/classic-rules';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { OpenTask, type ShowReason } from '@app/providers/perform/open-task';
import { TaskActions } from '@app/providers/perform/task-actions';
import { provideTaskSession, TaskSession } from '@app/providers/perform/task-session';
import { TaskSummary } from './task-summary';

/** After these updates the scroll position stays the same. */
const KEEPS_PLACE: readonly ShowReason[] = ['saved', 'autoSaved'];

/** Performing a task in the classic layout: the session and the controls are those of the new one. */
@Component({
  selector: 'app-classic-perform',
  imports: [
    ChoiceBar,
    CommonHeader,
    IonContent,
    PageHeader,
    IonToolbar,
    QuestionGrid,
    QuestionList,
    SensorHistory,
    SensorResourcesPanel,
    TaskFooter,
    TaskNotes,
    TaskSummary,
  ],
  providers: [provideTaskSession(CLASSIC_TASK_RULES), provideAnswering(), TaskScreen],
  templateUrl: './task-question-list.page.html',
})
export class TaskQuestionListPage {
  private readonly injector = inject(Injector);
  private readonly open = inject(OpenTask);
  protected readonly actions = inject(TaskActions);
  protected readonly screen = inject(TaskScreen);

  private readonly content = viewChild.required(IonContent);
  /**
   * Undefined while the list is not drawn, which is why it is read only after a render and with a
   * check.
   */
  protected readonly list = viewChild(QuestionList);

  constructor() {
    // Skips the first task, since a new page is at the top already.
    this.open.shown.pipe(skip(1)).subscribe((reason) => {
      // After 'saved' or 'autoSaved' the user goes on with the same questions, so the place is
      // kept. The other reasons lead to the top.
      if (!KEEPS_PLACE.includes(reason)) this.afterRender(() => this.content().scrollToTop());
    });
    this.open.blocked.subscribe((question) => this.reveal(question));
    // Started last: skip(1) is meant for the first task, so the subscription has to exist before
    // that task is reported.
    inject(TaskSession).start();
  }

  private reveal(question: QuestionLog): void {
    // Switches to the questions first, as the list may not be drawn while another panel is open.
    // The render that follows makes it available to reveal.
    this.screen.sensorBox.set('perform');
    this.afterRender(() => this.list()?.reveal(question));
  }

  private afterRender(run: () => unknown): void {
    // Nothing is scheduled once the task is closed. The callers run from subscriptions, where
    // there is no injection context, so the injector is handed over.
    if (!this.open.isClosed) afterNextRender(() => void run(), { injector: this.injector });
  }
}
