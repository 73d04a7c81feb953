import { computed, inject, Injectable, signal } from '@angular/core';
import { requestCredential, timeZoneCredential } from '@app/common/credential';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { withTypes } from '@app/domain/messages/box-filter';
import type { MailBox, MailMessage, MessageListData } from '@app/domain/messages/mail';
import { withMail, withoutMails, withSelection } from '@app/domain/messages/mail-list';
import type { Credential } from '@app/domain/session/credential';
import { MessageService } from '@app/providers/messages/message.service';
import { NotificationService } from '@app/providers/messages/notification.service';
import { currentPage } from '@app/providers/navigation/pages';
import { LoadedChoice } from '@app/providers/portal/loaded-choice';
import { type CallOptions, Portal } from '@app/providers/portal/portal';
import { UiTool } from '@app/providers/ui/ui-tool';

const REMOVALS = {
  deleted: { operation: 'deleteMessagesReceive', done: 'common.deletesucce' },
  archived: { operation: 'archiveMessagesReceive', done: 'common.archivesucce' },
} as const;

export type Destination = keyof typeof REMOVALS;

/** The four boxes of the mail page: which one is shown, the last reply of each, and the inbox's filter. */
@Injectable()
export class MailBoxes {
  private readonly message = inject(MessageService);
  private readonly notifications = inject(NotificationService);
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);
  private readonly opened = currentPage('message-list').parameters.messageData;

  readonly load = new ListLoad(() => [this.cache, this.request, this.choice.kept]);
  /** The selected box; null while the user chooses one of the other boxes. */
  private readonly choice = new LoadedChoice<MailBox | null>('inbox');
  readonly chosen = this.choice.value;
  readonly box = this.choice.loaded;
  readonly cache = signal<Partial<Record<MailBox, MessageListData>>>({ inbox: this.opened });
  /** The request for all mails of a box. */
  readonly unfiltered: Credential = {
    ...(this.opened.credential ?? requestCredential()),
    paramString2: timeZoneCredential().paramString2,
  };
  /** The request for the inbox, including its filter. */
  readonly request = signal(this.unfiltered);
  readonly data = computed(() => {
    const box = this.box();
    return box ? this.cache()[box] : undefined;
  });

  show(box: MailBox | null): Promise<boolean> {
    const isKnown = !box || !!this.cache()[box];
    return this.choice.choose(box, async () => isKnown || this.fetch(box, { overlay: true }));
  }

  async reload(): Promise<boolean> {
    const box = this.box();
    return !!box && this.fetch(box);
  }

  /** Removes the other boxes from the cache, since an action on another page may have changed them. */
  forgetOthers(): void {
    const box = this.box() ?? 'inbox';
    this.cache.update((cache) => ({ inbox: cache.inbox, [box]: cache[box] }));
  }

  takeFiltered(inbox: MessageListData, request: Credential): void {
    this.load.setLoaded();
    this.request.set(request);
    this.cache.update((cache) => ({ ...cache, inbox }));
  }

  async filterByTypes(ids: readonly number[]): Promise<void> {
    const request = withTypes(this.request(), ids);
    const { ok, reply } = await this.load.call(() => this.message.boxes.inbox(request), {
      overlay: true,
    });
    if (ok) this.takeFiltered(reply, request);
  }

  change(box: MailBox, id: number, change: Partial<MailMessage>): void {
    this.cache.update((cache) => ({
      ...cache,
      [box]: cache[box] && withMail(cache[box], id, change),
    }));
  }

  /** Deletes or archives mails of the box that is shown; true where the portal has agreed. */
  async move(ids: ReadonlySet<number>, destination: Destination): Promise<boolean> {
    const { operation, done } = REMOVALS[destination];
    const box = this.box();
    const data = this.data();
    if (!box || !data) return false;
    const selection = { ...withSelection(data, ids), credential: this.requestOf(box) };
    const { ok, error } = await this.portal.call(() => this.message[operation](selection));
    if (!ok) {
      // The list may still show mails that their senders have retracted.
      if (typeof error === 'string') void this.reload();
      return false;
    }
    this.uiTool.toast(done);
    this.cache.update((cache) => ({
      ...cache,
      [box]: withoutMails(data, ids),
      [destination]: undefined,
    }));
    void this.notifications.notifyRefresh();
    void this.reload();
    return true;
  }

  private requestOf(box: MailBox): Credential {
    return box === 'inbox' ? this.request() : this.unfiltered;
  }

  private async fetch(box: MailBox, options?: CallOptions): Promise<boolean> {
    const request = () => this.message.boxes[box](this.requestOf(box));
    const { ok, reply } = await this.load.call(request, options);
    if (ok) this.cache.update((cache) => ({ ...cache, [box]: reply }));
    return ok;
  }
}
