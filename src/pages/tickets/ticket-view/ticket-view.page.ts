import { Component, computed, inject, signal, viewChild, viewChildren } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { requestCredential } from '@app/common/credential';
import { text } from '@app/common/text';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { IonFooter, IonHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import type { TaskData } from '@app/domain/tasks/task-data';
import { TICKET_VIEW_RULES } from '@app/domain/tickets/question-rules';
import type { TicketQuestionData } from '@app/domain/tickets/ticket';
import { statusColor } from '@app/domain/tickets/ticket-status';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { askBeforeBack } from '@app/providers/navigation/back-question';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { Portal } from '@app/providers/portal/portal';
import { TaskService } from '@app/providers/tasks/task.service';
import { TicketsService } from '@app/providers/tickets/tickets.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { TicketQuestions, type Trigger } from '../ticket-questions';

/** Shows what the creators of some tickets have answered, and takes the answers of whoever works them. */
@Component({
  selector: 'app-ticket-view',
  imports: [
    ChoiceBar,
    CommonHeader,
    IonContent,
    IonFooter,
    IonHeader,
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
  private readonly page = currentPage('ticket-view');
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly taskSvc = inject(TaskService);
  private readonly ticketsService = inject(TicketsService);
  private readonly uiTool = inject(UiTool);
  private readonly content = viewChild.required(IonContent);
  private readonly questions = viewChildren(TicketQuestions);

  protected readonly rules = TICKET_VIEW_RULES;
  protected readonly statusColor = statusColor;
  protected readonly segments = [
    { value: 'creator', label: text('tickets.ticketview.CreatorQuestions') },
    { value: 'actor', label: text('tickets.ticketview.ActorQuestions') },
  ];
  protected readonly currentSeg = signal<string | undefined>('creator');
  /** Its questions are answered in place. */
  protected readonly data = signal(this.page.parameters.ticketQuestionData);
  protected readonly actions = computed(() => {
    const { actorNodetailIds, actorTask, reassignData } = this.data();
    const isWorkable = !!actorNodetailIds?.length;
    return {
      answer: isWorkable && actorTask?.viewOnly === false,
      reassign: isWorkable && !!reassignData?.enableReassign,
    };
  });
  protected readonly goBack = askBeforeBack(
    () =>
      this.actions().answer &&
      (this.isTriggered || this.questions().some(({ isChanged }) => isChanged())),
  );
  /** The actor's task came from a trigger: the portal has seen its answers, but saved none. */
  private isTriggered = false;
  private isSending = false;

  protected changeSegment(segment: string | undefined): void {
    this.currentSeg.set(segment);
    void this.content().scrollToTop();
  }

  protected async findHistory({ nodeDetailId }: TaskData, question: QuestionLog): Promise<void> {
    const slots = { paramLong1: nodeDetailId, paramLong2: question.questionId };
    const request = () => this.taskSvc.findHistory(requestCredential(slots));
    await this.pages.loadAndOpen('task-history', request, (taskData) => ({ taskData }));
  }

  /** Whichever segment the answer belongs to, the reply takes the place of the actor's task. */
  protected async triggerTask(trigger: Trigger): Promise<void> {
    const { actorTask } = this.data();
    if (!actorTask) return;
    const { reply } = await this.portal.call(() =>
      this.taskSvc.triggerTask({ ...actorTask, ...trigger, credential: requestCredential() }),
    );
    if (!reply) return;
    this.isTriggered = true;
    this.data.update((data) => ({ ...data, actorTask: reply }));
  }

  protected async saveTicket(): Promise<void> {
    const saved = await this.send('SAVE');
    if (!saved) return;
    this.uiTool.toast('supervisor.ta.toastSaveSuccess');
    this.isTriggered = false;
    this.data.set(saved);
  }

  protected async performTicket(): Promise<void> {
    if (!(await this.send('DONE'))) return;
    this.isSending = true;
    this.uiTool.toast('task.toastSubmitSuccess');
    await this.page.answer(true);
  }

  protected async initEscalate(): Promise<void> {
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

  /** A copy goes out, so that a failure leaves `doneFlag` as it was. */
  private async send(action: 'SAVE' | 'DONE'): Promise<TicketQuestionData | undefined> {
    if (this.isSending) return undefined;
    this.isSending = true;
    const data = this.data();
    const actorTask = { ...data.actorTask, doneFlag: action === 'DONE' };
    const { nodeId: paramLong1 = null, nodeDetailId: paramLong2 = null } = actorTask;
    const { reply } = await this.portal.call(() => {
      const credential = requestCredential({ paramString1: action, paramLong1, paramLong2 });
      return this.ticketsService.performTicket({ ...data, actorTask, credential });
    });
    this.isSending = false;
    return reply;
  }
}
