import { inject, type WritableSignal } from '@angular/core';
import { CommonLabel } from '@app/common/common-label';
import { requestCredential } from '@app/common/credential';
import { onNetworkChange } from '@app/device/network';
import { getTriggerId } from '@app/domain/perform/answer-triggers';
import { shownQuestions } from '@app/domain/perform/question-tree';
import { TICKET_VIEW_RULES } from '@app/domain/tickets/question-rules';
import type { TicketQuestionData } from '@app/domain/tickets/ticket';
import { whileShown } from '@app/providers/navigation/page-lifecycle';
import { Portal } from '@app/providers/portal/portal';
import { TaskService } from '@app/providers/tasks/task.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import type { Trigger } from '../ticket-questions';

const TYPING = 'textarea:focus, input:focus:not([type=radio], [type=checkbox])';

/**
 * Some answers have the portal hand back the actor's task with further questions. One for which it could not be asked
 * waits: it is asked for again when the network is back, when the answer is tapped again, and before the tickets are
 * performed. Create it in a field initializer.
 */
export class TicketTriggers {
  private readonly portal = inject(Portal);
  private readonly taskSvc = inject(TaskService);
  private readonly uiTool = inject(UiTool);
  private readonly waiting = new Set<string>();
  /** The actor's task came from a trigger: the portal has seen its answers, but saved none. */
  private hasReplacedTask = false;

  constructor(private readonly data: WritableSignal<TicketQuestionData>) {
    whileShown(() =>
      onNetworkChange((isConnected) => {
        // The reply would take away what is being typed.
        if (isConnected && !document.querySelector(TYPING)) void this.executeWaiting();
      }),
    );
  }

  isUnsaved(): boolean {
    return this.hasReplacedTask || this.findWaiting().length > 0;
  }

  markSaved(): void {
    this.hasReplacedTask = false;
  }

  /** True when nothing came of it. Whichever segment the answer belongs to, a reply takes the place of the actor's task. */
  async execute(trigger: Trigger): Promise<boolean> {
    const { actorTask } = this.data();
    if (!actorTask) return true;
    this.waiting.add(keyOf(trigger));
    if (!UiTool.connected) {
      await this.uiTool.showAlert(CommonLabel.WARN, 'task.taskQuestionList.triggersWaitForNetwork');
      return false;
    }
    const { ok, reply, error } = await this.portal.call(() =>
      this.taskSvc.triggerTask({ ...actorTask, ...trigger, credential: requestCredential() }),
    );
    // After a refusal the user may go on without it.
    if (ok || typeof error === 'string') this.waiting.delete(keyOf(trigger));
    if (!reply) return ok;
    this.hasReplacedTask = true;
    this.data.update((data) => ({ ...data, actorTask: reply }));
    return false;
  }

  /** The same answer was tapped again. */
  async retry(trigger: Trigger): Promise<void> {
    if (this.waiting.has(keyOf(trigger))) await this.execute(trigger);
  }

  /** False when there is something that the user has to read or answer first. */
  async executeWaiting(): Promise<boolean> {
    for (const trigger of this.findWaiting()) if (!(await this.execute(trigger))) return false;
    return true;
  }

  /** An answer that was changed since raises nothing any more. */
  private findWaiting(): Trigger[] {
    const { actorTask, creatorTasks } = this.data();
    return [actorTask, ...(creatorTasks ?? [])]
      .flatMap((task) => shownQuestions(task?.rootQuestionLog))
      .map((question) => ({
        triggerId: getTriggerId(question, TICKET_VIEW_RULES) ?? 0,
        triggerQuestionId: question.questionId,
      }))
      .filter((trigger) => this.waiting.has(keyOf(trigger)));
  }
}

function keyOf({ triggerId, triggerQuestionId }: Trigger): string {
  return `${triggerQuestionId} ${triggerId}`;
}
