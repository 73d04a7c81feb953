import { inject, Injectable } from '@angular/core';
import { questionBreaks } from '@app/common/error-text';
import type { CheckedReply } from '@app/domain/schedule/checked-reply';
import { Portal } from '@app/providers/portal/portal';
import { UiTool } from '@app/providers/ui/ui-tool';

/** For the operations behind `ConfirmedSend`: the reply's message may be a question. */
export const MAY_ASK = { reply: 'receipt', errorField: null } as const;

/** Saves that the portal may answer with a question, about a balance for example. */
@Injectable({ providedIn: 'root' })
export class ConfirmedSend {
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);
  /** The record to whose question the user said yes, until it is saved. */
  private agreed = '';

  /**
   * Sends the record; after a yes to the portal's question, sends it again with `confirmed` laid over it. Resolves
   * with the reply once it is saved, and with nothing after a no, a refusal or a failure, which is shown. When the last
   * answer was lost, the same record goes out as it was confirmed: asked again, the portal would find it saved already.
   */
  async send<Sent extends object>(
    operation: (record: Sent) => Promise<CheckedReply>,
    record: Sent,
    confirmed: Partial<Sent>,
  ): Promise<CheckedReply | undefined> {
    const content = JSON.stringify(record);
    const outgoing = this.agreed === content ? { ...record, ...confirmed } : record;
    const outcome = await this.attempt(() => operation(outgoing));
    if (outcome) this.agreed = outcome === 'confirmed' ? content : '';
    return outcome === 'confirmed' ? this.send(operation, record, confirmed) : outcome;
  }

  /** One round of `send`, for a caller that has steps of its own to repeat after a yes. */
  async attempt(
    request: () => Promise<CheckedReply>,
  ): Promise<CheckedReply | 'confirmed' | undefined> {
    const { ok, reply } = await this.portal.call(request);
    if (!ok) return undefined;
    if (!reply.message) return reply;
    if (reply.needConfirm) {
      const isConfirmed = await this.uiTool.confirm(questionBreaks(reply.message));
      return isConfirmed ? 'confirmed' : undefined;
    }
    if (reply.isSaveSuccess) return reply;
    this.uiTool.showError(questionBreaks(reply.message));
    return undefined;
  }
}
