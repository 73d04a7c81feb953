import { computed, inject, Injectable, signal } from '@angular/core';
import { Subject } from 'rxjs';
import { hasPermission } from '@app/common/app-state';
import { requestCredential } from '@app/common/credential';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { isPerUserChannel } from '@app/domain/chat/channel';
import {
  type ChatAnswer,
  type ChatHistory,
  type ChatMessage,
  concerns,
  idOf,
  withAdded,
  withRefreshed,
} from '@app/domain/chat/chat-message';
import type { ChatModerationReason, Reader } from '@app/domain/chat/moderation';
import { ChatSession } from '@app/providers/chat/chat-session';
import { currentPage } from '@app/providers/navigation/pages';
import type { CallResult } from '@app/providers/portal/portal';
import { AppDataService } from '@app/providers/storage/app-data.service';

/** Options for background requests, which show neither an overlay nor errors. */
const UNSEEN = { overlay: false, silent: true };

/** The conversation of one channel, with its older pages and the rules under which the user reads it. */
@Injectable()
export class ChatRoom extends ChatSession {
  private readonly parameters = currentPage('chat').parameters;
  readonly channel = this.parameters.channelData;
  readonly shared = this.parameters.shared;
  protected readonly channelId = this.channel.channelId;
  protected readonly kind = 'chat';

  private readonly showFlag = inject(AppDataService).getBoolean('FLAG_STORE_TALK_MESSAGES');
  private readonly flagThreshold = signal<number | null | undefined>(undefined);
  readonly reader = computed<Reader>(() => ({
    associateId: this.author.associateId,
    isAdmin: hasPermission('MOBILE_COMMUNITY_MANAGE'),
    showFlag: this.showFlag,
    flagThreshold: this.flagThreshold(),
  }));
  reasonCodeList: ChatModerationReason[] = [];
  readonly flaggedIds = signal<readonly number[]>([]);

  /** The portal's answers to the user's own actions, and below the new messages in the channel. */
  readonly answers = new Subject<ChatAnswer>();
  readonly arrivals = new Subject<ChatMessage>();
  /** Emits when the newest page of the history has been loaded. */
  readonly caughtUp = new Subject<void>();

  readonly newestLoad = new ListLoad();
  readonly olderLoad = new ListLoad();
  /** The id of the first message in the channel, once it has been loaded. */
  private readonly firstId = signal(NaN);
  readonly hasOlder = computed(() => {
    const oldest = idOf(this.msgList()[0]);
    return this.newestLoad.state() === 'loaded' && oldest > 0 && oldest !== this.firstId();
  });
  /**
   * The number of messages missing from the list before a message, by that message's id. Jumping to a flagged message
   * leaves such gaps.
   */
  readonly gaps = signal<ReadonlyMap<number, number>>(new Map());

  constructor() {
    super();
    this.olderLoad.setLoaded();
  }

  override async loadHistory(): Promise<CallResult<ChatHistory>> {
    if (!this.msgList().length) this.newestLoad.state.set('loading');
    const loading = super.loadHistory();
    const isNewest = this.history.current();
    const result = await loading;
    if (result.ok) {
      this.newestLoad.state.set('loaded');
      this.flagThreshold.set(result.reply.flagThreshold);
      this.reasonCodeList = result.reply.reasonCodeList ?? [];
      // After a long disconnection the list may start anew. Older messages are then loaded page by page, without gaps.
      const oldest = idOf(this.msgList()[0]);
      for (const id of this.gaps().keys()) if (id <= oldest) this.setGap(id, 0);
      this.caughtUp.next();
      void this.refreshOlder(idOf(result.reply.historyList?.[0]));
    } else if (isNewest() && this.newestLoad.state() === 'loading')
      this.newestLoad.state.set('failed');
    return result;
  }

  /** Loads older pages until the list has everything after this message. False if a page could not be loaded. */
  async reachBack(id: number): Promise<boolean> {
    for (let oldest = idOf(this.msgList()[0]); id && oldest > id;) {
      const { reply } = await this.portal.call(() => this.pullPage(oldest), UNSEEN);
      if (!reply) return false;
      if (!reply.historyList?.length) return true;
      this.add(reply.historyList);
      oldest = idOf(this.msgList()[0]);
    }
    return true;
  }

  /** Loads the current version of a message; undefined if the portal does not answer. */
  async look(id: number): Promise<ChatMessage | undefined> {
    const { reply } = await this.portal.call(() => this.pullPage(id + 1), UNSEEN);
    return reply?.historyList?.at(-1);
  }

  async loadOlder(): Promise<void> {
    if (!this.hasOlder() || this.olderLoad.state() === 'loading') return;
    const oldest = idOf(this.msgList()[0]);
    const { reply } = await this.olderLoad.call(() => this.pullPage(oldest));
    // After a long disconnection, the list may have been replaced in the meantime.
    if (!reply || oldest !== idOf(this.msgList()[0])) return;
    if (!this.add(reply.historyList)) this.firstId.set(oldest);
  }

  /** Loads a page of the messages that are left out before this one. */
  async loadGap(beforeId: number): Promise<void> {
    const { reply } = await this.portal.call(() => this.pullPage(beforeId));
    if (!reply) return;
    const page = reply.historyList ?? [];
    const first = idOf(page[0]);
    // The page can overlap older parts of the list and close their gaps too.
    const crossed = [
      beforeId,
      ...[...this.gaps().keys()].filter((id) => id > first && id < beforeId),
    ];
    const oldest = Math.min(...crossed);
    const left = (this.gaps().get(oldest) ?? 0) - page.filter((one) => idOf(one) < oldest).length;
    const isJoined = !page.length || this.msgList().some((held) => idOf(held) === first);
    this.add(page);
    for (const id of crossed) this.setGap(id, 0);
    if (!isJoined) this.setGap(first, left);
  }

  /** Loads a flagged message into the list if needed. False if it could not be loaded. */
  async loadFlagged(id: number): Promise<boolean> {
    const next = idOf(this.msgList().find((message) => idOf(message) >= id));
    if (next === id) return true;
    if (!next) return false;
    const slots = { paramLong1: this.channelId, paramLong2: id, paramLong3: next };
    const { reply } = await this.portal.call(() =>
      this.chatService.pullOldFlagHistorys(requestCredential(slots)),
    );
    const stretch = reply?.oldFlagHistoryList ?? [];
    if (!stretch.length) return false;
    const skippedBefore = this.gaps().get(next) ?? 0;
    const skippedAfter = Number(reply?.midNumber);
    const added = this.add(stretch);
    this.setGap(next, skippedAfter);
    // The loaded part can be in the middle of an earlier gap, which leaves a gap before it too.
    if (added === stretch.length)
      this.setGap(idOf(stretch[0]), skippedBefore - skippedAfter - added);
    return true;
  }

  protected override receive(message: ChatMessage): void {
    super.receive(message);
    this.arrivals.next(message);
  }

  protected override isShown(message: ChatMessage): boolean {
    return !isPerUserChannel(this.channel) || concerns(message, this.author.associateId);
  }

  protected override takeAnswer(answer: ChatAnswer): void {
    super.takeAnswer(answer);
    if (answer.flaggedMsgIds) this.flaggedIds.set(answer.flaggedMsgIds.map(Number));
    this.answers.next(answer);
  }

  /** Updates messages older than the newest page, which may have been edited or deleted while the app was offline. */
  private async refreshOlder(pageFrom: number): Promise<void> {
    for (let from = pageFrom; idOf(this.msgList()[0]) < from;) {
      const options = { ...UNSEEN, load: this.history };
      const { reply } = await this.portal.call(() => this.pullPage(from), options);
      const page = reply?.historyList ?? [];
      if (!page.length) return;
      this.msgList.update((messages) => withRefreshed(messages, page));
      from = idOf(page[0]);
    }
  }

  /** Returns how many of them were new. */
  private add(stretch: readonly ChatMessage[] | null | undefined): number {
    const held = this.msgList();
    this.msgList.set(withAdded(held, stretch ?? []));
    return this.msgList().length - held.length;
  }

  private setGap(beforeId: number, count: number): void {
    const gaps = new Map(this.gaps());
    if (count > 0) gaps.set(beforeId, count);
    else gaps.delete(beforeId);
    this.gaps.set(gaps);
  }
}
