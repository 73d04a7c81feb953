/*
 * Lets the user look through the questions of some tickets, answer the actor's part, and save,
 * perform or escalate the tickets. The signal `data` is shared with two helpers: `TicketTriggers`
 * replaces the actor's task in it when a trigger brings more questions, and `TicketSaver` replaces
 * the whole record when it merges and saves. Performing first sends the waiting triggers and then
 * the answers. Once the tickets are performed or escalated, the page is answered with true.
 */
import {
  Component,
  computed,
  ElementRef,
  inject,
  signal,
  viewChild,
  viewChildren,
} from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { requestCredential } from '@app/common/credential';
import { text } from '@app/common/text';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import type { TaskData } from '@app/domain/tasks/task-data';
import { canAnswer, TICKET_VIEW_RULES } from '@app/domain/tickets/question-rules';
import { statusColor } from '@app/domain/tickets/ticket-status';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { holdsUnsaved, Unsaved } from '@app/providers/navigation/unsaved';
import { TaskService } from '@app/providers/tasks/task.service';
import { TicketsService } from '@app/providers/tickets/tickets.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { TicketQuestions } from '../ticket-questions';
import { TicketSaver, type TicketAction } from './ticket-saver';
import { TicketTriggers } from './ticket-triggers';

/** Shows the creators' answers of some tickets, and lets the user answer the actors' questions. */
@Component({
  selector: 'app-ticket-view',
  imports: [
    ChoiceBar,
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    IonToolbar,
    TicketQuestions,
    TranslatePipe,
  ],
  templateUrl: './ticket-view.page.html',
  styles: `
    h2 {
      font-size: 2.4rem;
      line-height: 1.2;
      overflow-wrap: anywhere;
    }
    .facts {
      margin-block: 12px 16px;
    }
    section + section {
      padding-top: 16px;
      border-top: 1px solid var(--line);
    }
  `,
})
export class TicketViewPage {
  private readonly element = inject<ElementRef<Element>>(ElementRef).nativeElement;
  private readonly page = currentPage('ticket-view');
  private readonly pages = inject(Pages);
  private readonly taskSvc = inject(TaskService);
  private readonly ticketsService = inject(TicketsService);
  private readonly uiTool = inject(UiTool);
  private readonly unsaved = inject(Unsaved);
  private readonly content = viewChild.required(IonContent);
  private readonly questions = viewChildren(TicketQuestions);
  private readonly actorQuestions = viewChild<TicketQuestions>('actor');

  protected readonly rules = TICKET_VIEW_RULES;
  protected readonly statusColor = statusColor;
  protected readonly segments = [
    { value: 'creator', label: text('tickets.ticketview.CreatorQuestions') },
    { value: 'actor', label: text('tickets.ticketview.ActorQuestions') },
  ];
  protected readonly currentSeg = signal<string | undefined>('creator');
  /** The tickets' data, whose questions are edited in place. */
  protected readonly data = signal(this.page.parameters.ticketQuestionData);
  /**
   * Both helpers take the `data` signal itself and not its value, so each sees what the other has
   * replaced. They have to be created after `data`, and here in the initializers, because they
   * inject services.
   */
  protected readonly triggers = new TicketTriggers(this.data);
  /**
   * Adds up the changes of all question components on the page, so counts of 2, 0 and 1 give 3. It
   * is a function because these components exist only after the first drawing; until then the sum
   * is 0.
   */
  private readonly saver = new TicketSaver(this.data, this.page.parameters.request, () =>
    this.questions().reduce((sum, { changes }) => sum + changes(), 0),
  );
  /**
   * Reassigning needs both an actor's node detail id and the portal's `enableReassign`; an empty
   * id list is enough to rule it out.
   */
  protected readonly actions = computed(() => {
    const data = this.data();
    return {
      answer: canAnswer(data),
      reassign: !!data.actorNodetailIds?.length && !!data.reassignData?.enableReassign,
    };
  });

  constructor() {
    // Waiting triggers count only while the tickets can be answered. Otherwise a failed request
    // could hold the user back on tickets that can't be saved any more.
    holdsUnsaved(
      () => this.saver.isUnsaved() || (this.actions().answer && this.triggers.isWaiting()),
    );
  }

  protected changeSegment(segment: string | undefined): void {
    this.currentSeg.set(segment);
    // Both segments scroll in the same content, so the new one would otherwise open at the old
    // one's position.
    void this.content().scrollToTop();
  }

  protected async findHistory({ nodeDetailId }: TaskData, question: QuestionLog): Promise<void> {
    // The history is looked up by the task in the first slot and the question in the second, so
    // the two must not be swapped.
    const slots = { paramLong1: nodeDetailId, paramLong2: question.questionId };
    const request = () => this.taskSvc.findHistory(requestCredential(slots));
    await this.pages.loadAndOpen('task-history', request, (taskData) => ({ taskData }));
  }

  protected saveTicket(): Promise<void> {
    return this.send('SAVE');
  }

  protected async performTicket(): Promise<void> {
    // The reply to a trigger can add questions to the actor's task. `executeWaiting` therefore
    // returns false even after a successful request that brought a new task, and the user is led
    // to the open questions and has to perform again.
    if (await this.triggers.executeWaiting()) await this.send('DONE');
    else await this.showUnanswered();
  }

  protected async initEscalate(): Promise<void> {
    // Asked before anything is loaded, because a finished escalation answers this page and the
    // unsaved answers would be lost. If the user declines, nothing is requested.
    if (!(await this.unsaved.confirmDiscard(this.element))) return;
    // Read after the question, since the reply to a trigger may have replaced the data while it
    // was open.
    const { reassignData, actorNodetailIds } = this.data();
    const isEscalated = await this.pages.loadAndOpen(
      'ticket-escalate',
      () => this.ticketsService.initEscalateInfo(requestCredential()),
      (reassignOrgdata) => ({
        reassignOrgdata,
        ticketReassignData: reassignData ?? {},
        nodeDetailIds: actorNodetailIds ?? [],
      }),
    );
    if (isEscalated) await this.page.answer(true);
  }

  private async showUnanswered(): Promise<void> {
    // The segment has to change first, since the questions to reveal are the actor's.
    this.currentSeg.set('actor');
    await this.actorQuestions()?.revealUnanswered();
  }

  private async send(action: TicketAction): Promise<void> {
    // What follows depends on what was done and not on what was asked for. A 'SAVE' can come back
    // as 'DONE' if an earlier Perform had arrived, and the page is then answered as after
    // performing. After a failure `done` is undefined, and no toast appears.
    const { reply: done, error } = await this.saver.send(action);
    if (done === 'SAVE') this.uiTool.toast('supervisor.ta.toastSaveSuccess');
    if (done === 'DONE') {
      this.uiTool.toast('task.toastSubmitSuccess');
      await this.page.answer(true);
    }
    // The portal refuses what lacks an answer, and names the question.
    if (action === 'DONE' && typeof error === 'string') await this.showUnanswered();
  }
}
