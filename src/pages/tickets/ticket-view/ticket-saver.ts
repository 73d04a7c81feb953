import { inject, signal, type WritableSignal } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { Unanswered } from '@app/common/error-text';
import { text } from '@app/common/text';
import { mapVersions } from '@app/domain/portal/merge';
import { isRefusal, Refusal } from '@app/domain/portal/reply-check';
import { answersDigest } from '@app/domain/tasks/entered-answers';
import { canAnswer } from '@app/domain/tickets/question-rules';
import type { TicketListData, TicketQuestionData } from '@app/domain/tickets/ticket';
import {
  keepMine,
  mergeTickets,
  missingText,
  shownConflict,
} from '@app/domain/tickets/ticket-merge';
import { Meanwhile } from '@app/providers/portal/meanwhile';
import { type CallResult, Portal } from '@app/providers/portal/portal';
import { keepInput } from '@app/providers/storage/input-drafts';
import { TicketsService } from '@app/providers/tickets/tickets.service';
import { UiTool } from '@app/providers/ui/ui-tool';

export type TicketAction = 'SAVE' | 'DONE';

/**
 * Saves and performs the tickets of the page, and keeps their unsaved answers on the device. Others can change the
 * tickets too, so they are loaded again first, and get only what this user has changed. Create it in a field initializer.
 */
export class TicketSaver {
  private readonly meanwhile = inject(Meanwhile);
  private readonly portal = inject(Portal);
  private readonly tickets = inject(TicketsService);
  private readonly uiTool = inject(UiTool);
  private readonly kept = keepInput(
    () => `ticket_${idsOf(this.data())}`,
    () => (this.isUnsaved() ? { opened: this.opened, mine: this.data() } : undefined),
  );
  /** The record as the portal has sent it. Another one on the page has answers that the portal lacks. */
  private readonly loaded = signal<TicketQuestionData>({});
  /** A copy of the portal's answers, since the page edits its own in place. */
  private opened: TicketQuestionData = {};
  /** The last request, if no answer came. */
  private unanswered?: TicketQuestionData;

  constructor(
    private readonly data: WritableSignal<TicketQuestionData>,
    /** The request that has loaded the tickets. */
    private readonly request: TicketListData,
    /** How often an answer has changed since `data` was set. */
    private readonly changes: () => number,
  ) {
    this.show(data());
    void this.restore();
  }

  isUnsaved(): boolean {
    const isAnswered = this.changes() > 0;
    return canAnswer(this.data()) && (isAnswered || this.data() !== this.loaded());
  }

  /** Resolves with what was done: instead of a save, an earlier Perform may turn out to have arrived. */
  async send(action: TicketAction): Promise<CallResult<TicketAction>> {
    const { ok, reply } = await this.portal.call(() => this.findPresent());
    if (!ok) return { ok };
    if (reply === 'performed') return { ok, reply: 'DONE' };
    const merged = await this.merge(reply);
    if (!merged) return { ok: false };
    // Shown before it is sent: a refusal may name a question that came with somebody else's answer.
    this.opened = structuredClone(reply);
    this.data.set(merged);
    const request = requestFor(merged, action);
    const result = await this.portal.call(() =>
      this.kept.sending(() => this.tickets.performTicket(request)),
    );
    if (result.error instanceof Unanswered) this.unanswered = request;
    if (!result.ok) return result;
    this.unanswered = undefined;
    this.show(result.reply);
    return { ok: true, reply: action };
  }

  /** Rejects if the tickets can't be answered any more, unless it was this user who has performed them. */
  private async findPresent(): Promise<TicketQuestionData | 'performed'> {
    try {
      const credential = requestCredential();
      const present = await this.tickets.prepareDataForPerformTicket({
        ...this.request,
        credential,
      });
      if (!canAnswer(present)) throw new Refusal(closedText(present));
      return present;
    } catch (error) {
      if (!isRefusal(error) || !this.unanswered?.actorTask?.doneFlag) throw error;
      await this.repeatPerform(this.unanswered);
      return 'performed';
    }
  }

  /** The portal recognizes the repetition, and answers it as it would have then. */
  private async repeatPerform(request: TicketQuestionData): Promise<void> {
    await this.tickets.performTicket(request);
    const [sent, mine] = [request, this.data()].map(({ actorTask }) =>
      answersDigest(actorTask ?? {}),
    );
    if (sent !== mine) this.uiTool.warn('tickets.ticketview.performedBefore');
  }

  private merge(present: TicketQuestionData): Promise<TicketQuestionData | undefined> {
    const { opened, unanswered } = this;
    const sent = unanswered && { sent: unanswered };
    const versions = { opened, mine: this.data(), present, ...sent };
    return this.meanwhile.settle((decide) => mergeTickets(versions, decide), shownConflict);
  }

  private show(data: TicketQuestionData): void {
    this.opened = structuredClone(data);
    this.loaded.set(data);
    this.data.set(data);
  }

  /** Where somebody else has changed the same answer, the user is asked when they save. */
  private async restore(): Promise<void> {
    const isOpen = canAnswer(this.data());
    const kept = await this.kept.restore({ silent: () => !isOpen });
    if (!kept) return;
    if (isOpen) {
      this.opened = kept.opened;
      // It may have been saved before the app ended, and is then no change of somebody else.
      this.unanswered = structuredClone(kept.mine);
      this.data.update((present) => mergeTickets({ ...kept, present }, keepMine));
    }
    this.kept.changed();
    const missing = missingText(
      mapVersions({ ...kept, present: this.data() }, ({ actorTask }) => actorTask),
    );
    if (missing) this.uiTool.warn(missing);
  }
}

/** A copy, so that a failure does not change `doneFlag`. */
function requestFor(data: TicketQuestionData, action: TicketAction): TicketQuestionData {
  const actorTask = { ...data.actorTask, doneFlag: action === 'DONE' };
  const { nodeId: paramLong1 = null, nodeDetailId: paramLong2 = null } = actorTask;
  const credential = requestCredential({ paramString1: action, paramLong1, paramLong2 });
  return structuredClone({ ...data, actorTask, credential });
}

function closedText({ selectedTickets }: TicketQuestionData): string {
  const lines = (selectedTickets ?? []).map(({ ticketName, execution, assignedTo }) =>
    text('tickets.ticketview.standing', { ticketName, execution, assignedTo }),
  );
  return [text('tickets.ticketview.closed'), ...lines].join('<br><br>');
}

function idsOf({ actorTask, creatorTasks }: TicketQuestionData): string {
  return [actorTask, ...(creatorTasks ?? [])].map((task) => task?.nodeDetailId ?? '').join('-');
}
