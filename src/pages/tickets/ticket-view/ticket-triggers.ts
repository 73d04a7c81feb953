import { inject, type WritableSignal } from '@angular/core';
import { CommonLabel } from '@app/common/common-label';
import { requestCredential } from '@app/common/credential';
import { TEXT_CURSOR } from '@app/common/text-cursor';
import { onNetworkChange } from '@app/device/network';
import { getTriggerId } from '@app/domain/perform/answer-triggers';
import { questionsOnScreen } from '@app/domain/perform/question-tree';
import { TICKET_VIEW_RULES } from '@app/domain/tickets/question-rules';
import type { TicketQuestionData } from '@app/domain/tickets/ticket';
import { whileShown } from '@app/providers/navigation/page-lifecycle';
import { Portal } from '@app/providers/portal/portal';
import { TaskService } from '@app/providers/tasks/task.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import type { Trigger } from '../ticket-questions';

/**
 * Some answers trigger a request, to which the portal replies with more questions in the actor's task. If that request
 * fails, it is sent again when the network returns, when the user taps the answer again, and before the tickets are
 * saved. Create it in a field initializer.
 */
export class TicketTriggers {
  private readonly portal = inject(Portal);
  private readonly taskSvc = inject(TaskService);
  private readonly uiTool = inject(UiTool);
  private readonly waiting = new Set<string>();

  constructor(private readonly data: WritableSignal<TicketQuestionData>) {
    whileShown(() =>
      onNetworkChange((isConnected) => {
        // Skipped while the user is typing, because the reply would replace the text.
        if (isConnected && !document.querySelector(TEXT_CURSOR)) void this.executeWaiting();
      }),
    );
  }

  isWaiting(): boolean {
    return this.findWaiting().length > 0;
  }

  /**
   * Sends the request for a trigger. True if nothing has changed. The reply always replaces the actor's task, even if
   * the answer is in another segment.
   */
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
    // After a refusal, the user can continue without the further questions.
    if (ok || typeof error === 'string') this.waiting.delete(keyOf(trigger));
    if (!reply) return ok;
    this.data.update((data) => ({ ...data, actorTask: reply }));
    return false;
  }

  /** Sends a failed request again after another tap on the answer. */
  async retry(trigger: Trigger): Promise<void> {
    if (this.waiting.has(keyOf(trigger))) await this.execute(trigger);
  }

  /** Sends all failed requests again. False if the user first has to read or answer something. */
  async executeWaiting(): Promise<boolean> {
    for (const trigger of this.findWaiting()) if (!(await this.execute(trigger))) return false;
    return true;
  }

  /** The triggers whose requests have failed, except those whose answer has changed in the meantime. */
  private findWaiting(): Trigger[] {
    const { actorTask, creatorTasks } = this.data();
    return [actorTask, ...(creatorTasks ?? [])]
      .flatMap(questionsOnScreen)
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
