import { inject, Injectable } from '@angular/core';
import { lineBreaks } from '@app/common/error-text';
import type { CheckedReply } from '@app/domain/schedule/checked-reply';
import { Portal } from '@app/providers/portal/portal';
import { UiTool } from '@app/providers/ui/ui-tool';

/** Saves that the portal may answer with a question, about a balance for example. */
@Injectable({ providedIn: 'root' })
export class ConfirmedSend {
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);

  /**
   * Sends the record; after a yes to the portal's question, sends it again with `confirmed` laid over it. Resolves
   * with the reply once it is saved, and with nothing after a no, a refusal or a failure, which is shown.
   *
   *     const saved = await this.confirmed.send(this.requests.saveTimeOffRequest, form, { checkPayTypeBalance: false });
   */
  async send<Sent extends object>(
    operation: (record: Sent) => Promise<CheckedReply>,
    record: Sent,
    confirmed: Partial<Sent>,
  ): Promise<CheckedReply | undefined> {
    const { ok, reply } = await this.portal.call(() => operation(record));
    if (!ok) return undefined;
    if (!reply.message) return reply;
    if (reply.needConfirm) {
      const isConfirmed = await this.uiTool.confirm(lineBreaks(reply.message));
      return isConfirmed ? this.send(operation, { ...record, ...confirmed }, confirmed) : undefined;
    }
    if (reply.isSaveSuccess) return reply;
    this.uiTool.showError(reply.message);
    return undefined;
  }
}
