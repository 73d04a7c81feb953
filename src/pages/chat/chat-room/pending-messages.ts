import { computed, effect, inject, Injectable, signal, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { auditTime, Subject, take } from 'rxjs';
import { errorText } from '@app/common/error-text';
import { preloadVideo } from '@app/device/video-frames';
import {
  ChatContentType,
  type ChatMessage,
  ChatMessageType,
  idOf,
  newChatMessage,
} from '@app/domain/chat/chat-message';
import { photoFields, videoUpload } from '@app/domain/chat/media';
import {
  isSameText,
  type PendingMessage,
  pendingRowOf,
  withoutArrived,
} from '@app/domain/chat/pending';
import { MalformedReply } from '@app/domain/portal/reply-check';
import { chatAuthor, ChatService } from '@app/providers/chat/chat.service';
import { ChatDraft } from '@app/providers/chat/chat-drafts';
import { Portal } from '@app/providers/portal/portal';
import { UiTool } from '@app/providers/ui/ui-tool';
import { ChatRoom } from './chat-room';
import { VideoPosters } from './video-posters';

/** The portal shows a message to its author within moments. */
const LATE_MS = 10_000;

/**
 * The user's messages that are being sent or have failed. They are kept apart from the conversation, so that reloading
 * the history can't remove them or confuse their ids with the portal's.
 */
@Injectable()
export class PendingMessages {
  private readonly chatService = inject(ChatService);
  private readonly draft = inject(ChatDraft);
  private readonly portal = inject(Portal);
  private readonly posters = inject(VideoPosters);
  private readonly room = inject(ChatRoom);
  private readonly uiTool = inject(UiTool);

  private readonly rows = this.draft.pending;
  private readonly sent = new Subject<void>();
  /** The rows to show. A correction is shown in the message itself, unless it has failed. */
  readonly shown = computed(() =>
    this.rows().filter(({ corrected, status }) => !corrected || status === 'failed'),
  );
  /** The local photo or video for sent messages, by id, until the uploaded file has loaded. */
  readonly localData = signal<ReadonlyMap<number, string>>(new Map());

  constructor() {
    // The portal's copy of a message comes over the socket, or with the history after a reconnect.
    effect(() => {
      const messages = this.room.msgList();
      untracked(() => this.takeEchoes(messages));
    });
    this.room.arrivals.subscribe((message) => this.takeCorrection(message));
    this.room.answers.subscribe(({ content: refusal }) => refusal && this.takeRefused());
    this.room.caughtUp.subscribe(() => void this.settle());
    this.sent.pipe(auditTime(LATE_MS), takeUntilDestroyed()).subscribe(() => this.checkSession());
    this.sendShared();
  }

  sendText(content: string, quote?: Partial<ChatMessage>): boolean {
    const referenceMsgId = quote?.chatHistoryId;
    return this.send({ content, referenceMsgId }, { referenceChatObject: quote });
  }

  sendPhoto(photo: string): boolean {
    return this.send(photoFields(photo), { content: photo });
  }

  /** Uploads and sends a video. The upload continues when the user leaves the room. */
  async sendVideo(video: string): Promise<void> {
    const added = this.add({ contentType: ChatContentType.Video, content: video });
    const { reply, error } = await this.portal.call(
      () => this.chatService.uploadVideoFile(videoUpload(video)),
      { overlay: false, silent: true },
    );
    const content = reply?.videoURL;
    const outgoing = { contentType: ChatContentType.Video, content };
    if (content && this.emit(outgoing)) {
      this.posters.carryOver(video, content);
      return this.replace(added, { outgoing, ...this.room.sendContext() });
    }
    this.takeBack(added);
    if (error) this.uiTool.toast(failureText(error));
  }

  /** `outgoing` is the whole message with its new text. */
  sendCorrection(corrected: ChatMessage, outgoing: ChatMessage): boolean {
    const { chatHistoryId: referenceMsgId } = corrected;
    return this.send(outgoing, { referenceMsgId, referenceChatObject: corrected, corrected });
  }

  /** The message as the user has just corrected it. */
  withCorrection(message: ChatMessage): ChatMessage {
    const { content, status } = this.rows().find((row) => isCorrectionOf(row, message)) ?? {};
    return content === undefined ? message : { ...message, content, status, edited: true };
  }

  retry(id: number): void {
    const row = this.rows().find((one) => idOf(one) === id);
    // A second tap can arrive before the button has disappeared.
    if (row?.status !== 'failed' || !row.outgoing || !this.emit(row.outgoing)) return;
    this.replace(row, { status: 'pending', timeInMs: Date.now(), ...this.room.sendContext() });
  }

  discard(id: number): void {
    this.rows.update((rows) => rows.filter((row) => idOf(row) !== id));
  }

  /** Sends the content that another page has shared. It is marked as not sent until the history has loaded. */
  private sendShared(): void {
    const { shared } = this.room;
    if (!shared) return;
    const row = this.add({ ...shared, outgoing: shared, status: 'failed' });
    this.room.caughtUp.pipe(take(1)).subscribe(() => this.retry(idOf(row)));
  }

  /**
   * The portal drops without a word what comes on the socket of an ended session. Any other request brings the user back,
   * and with them the socket.
   */
  private checkSession(): void {
    if (this.rows().some(isUnderway)) void this.room.loadHistory();
  }

  private emit(outgoing: Partial<ChatMessage>): boolean {
    const isSent = this.room.send(outgoing);
    if (isSent) this.sent.next();
    return isSent;
  }

  private send(outgoing: Partial<ChatMessage>, shown: Partial<PendingMessage>): boolean {
    if (!this.emit(outgoing)) return false;
    const { content, contentType } = outgoing;
    this.add({ content, contentType, ...shown, outgoing, ...this.room.sendContext() });
    return true;
  }

  private add(fields: Partial<PendingMessage>): PendingMessage {
    const timeInMs = Date.now();
    const row = {
      ...newChatMessage(this.room.channel.channelId, chatAuthor(), {
        messageType: ChatMessageType.New,
        timeInMs,
      }),
      status: 'pending' as const,
      after: this.room.sendContext().after,
      ...fields,
      contentType: fields.contentType ?? ChatContentType.Text,
      chatHistoryId: Math.min(-timeInMs, ...this.rows().map(idOf)) - 1,
    };
    this.rows.update((rows) => [...rows, row]);
    return row;
  }

  private replace(row: PendingMessage, change: Partial<PendingMessage>): void {
    this.rows.update((rows) =>
      rows.map((one) => (idOf(one) === idOf(row) ? { ...one, ...change } : one)),
    );
  }

  private takeBack(row: PendingMessage): void {
    this.discard(idOf(row));
    if (row.contentType === ChatContentType.Text) return this.draft.restore(row);
    const isVideo = row.contentType === ChatContentType.Video;
    this.draft[isVideo ? 'videos' : 'photos'].update((files) => [...files, row.content]);
  }

  /**
   * Handles a refusal. The portal does not say which message it refuses, but answers in the order of sending. The
   * message returns to the composer, except for a new text while the user is already writing another.
   */
  private takeRefused(): void {
    const refused = this.rows().find(isUnderway);
    if (!refused) return;
    const isNewText = refused.contentType === ChatContentType.Text && !refused.corrected;
    if (isNewText && (this.draft.text() || this.draft.edited()))
      this.replace(refused, { status: 'failed' });
    else this.takeBack(refused);
  }

  private takeEchoes(messages: readonly ChatMessage[]): void {
    if (!this.rows().length) return;
    const earliest = Math.min(...this.rows().map(({ after }) => after));
    for (const message of messages) {
      if (!(idOf(message) > earliest) || !this.room.isFromUser(message)) continue;
      const row = pendingRowOf(message, this.rows());
      if (!row) continue;
      this.rows.update((rows) => withoutArrived(rows, row, message));
      if (row.contentType !== ChatContentType.Text) void this.hydrate(message, row.content);
    }
  }

  private takeCorrection(message: ChatMessage): void {
    this.rows.update((rows) =>
      rows.filter((row) => idOf(row.corrected) !== idOf(message) || !isSameText(row, message)),
    );
  }

  /**
   * Checks messages that were sent before a reconnect: those missing from the history are marked as failed. Without the
   * portal's answer, all rows stay unchanged.
   */
  private async settle(): Promise<void> {
    const { connection } = this.room.sendContext();
    const sent = this.rows().filter(isUnderway);
    if (!sent.length || !(await this.room.reachBack(Math.min(...sent.map(({ after }) => after)))))
      return;
    this.takeEchoes(this.room.msgList());
    for (const { corrected } of sent) {
      const now = corrected && (await this.room.look(idOf(corrected)));
      if (now) this.takeCorrection(now);
      else if (corrected) return;
    }
    const ids = sent.filter((row) => row.connection !== connection).map(idOf);
    this.rows.update((rows) =>
      rows.map((row) => (ids.includes(idOf(row)) ? { ...row, status: 'failed' } : row)),
    );
  }

  private async hydrate(echo: ChatMessage, local: string): Promise<void> {
    this.localData.update((data) => new Map(data).set(idOf(echo), local));
    const isVideo = Number(echo.contentType) === ChatContentType.Video;
    await (isVideo ? preloadVideo : preloadPhoto)(echo.content);
    this.localData.update((data) => new Map([...data].filter(([id]) => id !== idOf(echo))));
    this.posters.forget(local);
  }
}

/** Sent, and not answered yet. */
function isUnderway({ status, outgoing }: PendingMessage): boolean {
  return !!outgoing && status === 'pending';
}

function isCorrectionOf({ corrected, status }: PendingMessage, message: ChatMessage): boolean {
  return status === 'pending' && !!corrected && idOf(corrected) === idOf(message);
}

function preloadPhoto(src: string): Promise<unknown> {
  return Object.assign(new Image(), { src })
    .decode()
    .catch(() => undefined);
}

function failureText(error: unknown): string {
  const known =
    error instanceof MalformedReply ? null : errorText(error, { offline: !UiTool.connected });
  return known ?? 'community.chat.uploadFailed';
}
