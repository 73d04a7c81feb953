import { inject, Injectable } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import type { MailBox, MailMessage } from '@app/domain/messages/mail';
import { type LoadOptions, Pages } from '@app/providers/navigation/pages';
import { Portal } from '@app/providers/portal/portal';
import { MessageService } from './message.service';

/** What lists, cards and other areas do with mail. Whatever opens a page resolves when that has closed. */
@Injectable({ providedIn: 'root' })
export class MailActions {
  private readonly message = inject(MessageService);
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  /** For each mail, the request that is setting its star: the next tap waits for it. */
  private readonly starring = new Map<number, Promise<boolean>>();

  /** `onRead` runs once the portal has given the mail, before its page opens. */
  async open(
    mail: MailMessage,
    messageBox: MailBox,
    onRead?: () => void,
    options?: LoadOptions,
  ): Promise<void> {
    const slots = { paramLong1: mail.easMessageId, paramString3: mail.color ?? null };
    const { ok, reply } = await this.pages.loadFor(
      'message-detail',
      () => this.message.loadMessage(requestCredential(slots)),
      options,
    );
    if (!ok) return;
    onRead?.();
    await this.pages.open('message-detail', { messageBox, messageItemData: reply, dl: mail });
  }

  /** A new mail; it can share a file by its address, or a photo as a data URL. */
  async compose(shared: { fileUrl?: string | null; photo?: string | null } = {}): Promise<void> {
    const slots = { paramString1: shared.fileUrl ?? null };
    await this.pages.loadAndOpen(
      'message-compose',
      () => this.message.enterComposeMessage(requestCredential(slots)),
      (messageItemData) => ({
        messageItemData,
        base64ImgFromTask: shared.photo,
        // A mail about something else does not continue an earlier one.
        draftName: shared.fileUrl || shared.photo ? undefined : 'mail',
      }),
    );
  }

  /** Shows the new star at once, and takes it back without a message if the portal does not save it. */
  async toggleStar(mail: MailMessage, show: (star: boolean) => void): Promise<void> {
    const id = mail.easMessageId;
    const star = !mail.star;
    show(star);
    const earlier = this.starring.get(id) ?? Promise.resolve(!star);
    const request = requestCredential({ paramLong1: id, paramBool3: star });
    const kept = earlier.then(async (before) => {
      const { ok } = await this.portal.call(() => this.message.updateStarStatus(request), {
        overlay: false,
        silent: true,
      });
      return ok ? star : before;
    });
    this.starring.set(id, kept);
    const result = await kept;
    if (this.starring.get(id) !== kept) return;
    this.starring.delete(id);
    show(result);
  }
}
