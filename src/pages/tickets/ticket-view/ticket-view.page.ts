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
import { TICKET_VIEW_RULES } from '@app/domain/tickets/question-rules';
import type { TicketQuestionData } from '@app/domain/tickets/ticket';
import { statusColor } from '@app/domain/tickets/ticket-status';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { holdsUnsaved, Unsaved } from '@app/providers/navigation/unsaved';
import { type CallResult, Portal } from '@app/providers/portal/portal';
import { beforeTimeOut } from '@app/providers/session/session-end';
import { TaskService } from '@app/providers/tasks/task.service';
import { TicketsService } from '@app/providers/tickets/tickets.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { TicketQuestions } from '../ticket-questions';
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
  private readonly portal = inject(Portal);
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
  protected readonly triggers = new TicketTriggers(this.data);
  protected readonly actions = computed(() => {
    const { actorNodetailIds, actorTask, reassignData } = this.data();
    const isWorkable = !!actorNodetailIds?.length;
    return {
      answer: isWorkable && actorTask?.viewOnly === false,
      reassign: isWorkable && !!reassignData?.enableReassign,
    };
  });

  constructor() {
    holdsUnsaved(() => this.isUnsaved());
    beforeTimeOut(async () => {
      if (this.isUnsaved()) await this.ticketsService.performTicket(this.requestFor('SAVE'));
    });
  }

  protected changeSegment(segment: string | undefined): void {
    this.currentSeg.set(segment);
    void this.content().scrollToTop();
  }

  protected async findHistory({ nodeDetailId }: TaskData, question: QuestionLog): Promise<void> {
    const slots = { paramLong1: nodeDetailId, paramLong2: question.questionId };
    const request = () => this.taskSvc.findHistory(requestCredential(slots));
    await this.pages.loadAndOpen('task-history', request, (taskData) => ({ taskData }));
  }

  protected async saveTicket(): Promise<void> {
    const { ok, reply } = await this.send('SAVE');
    if (!ok) return;
    this.uiTool.toast('supervisor.ta.toastSaveSuccess');
    this.triggers.markSaved();
    this.data.set(reply);
  }

  protected async performTicket(): Promise<void> {
    if (!(await this.triggers.executeWaiting())) return this.showUnanswered();
    const { ok, error } = await this.send('DONE');
    if (ok) {
      this.uiTool.toast('task.toastSubmitSuccess');
      await this.page.answer(true);
    } else if (typeof error === 'string') {
      // The portal refuses what lacks an answer, and names the question.
      await this.showUnanswered();
    }
  }

  protected async initEscalate(): Promise<void> {
    if (!(await this.unsaved.confirmDiscard(this.element))) return;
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
    this.currentSeg.set('actor');
    await this.actorQuestions()?.revealUnanswered();
  }

  private isUnsaved(): boolean {
    const isAnswered = this.questions().some(({ isChanged }) => isChanged());
    return this.actions().answer && (isAnswered || this.triggers.isUnsaved());
  }

  private send(action: 'SAVE' | 'DONE'): Promise<CallResult<TicketQuestionData>> {
    return this.portal.call(() => this.ticketsService.performTicket(this.requestFor(action)));
  }

  /** A copy to send, so that a failure does not change `doneFlag`. */
  private requestFor(action: 'SAVE' | 'DONE'): TicketQuestionData {
    const data = this.data();
    const actorTask = { ...data.actorTask, doneFlag: action === 'DONE' };
    const { nodeId: paramLong1 = null, nodeDetailId: paramLong2 = null } = actorTask;
    const credential = requestCredential({ paramString1: action, paramLong1, paramLong2 });
    return { ...data, actorTask, credential };
  }
}
