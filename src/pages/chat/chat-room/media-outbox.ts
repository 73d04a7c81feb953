import { effect, inject, Injectable, signal, untracked } from '@angular/core';
import { errorText } from '@app/common/error-text';
import { preloadVideo } from '@app/device/video-frames';
import {
  ChatContentType,
  type ChatMessage,
  ChatMessageType,
  idOf,
  newChatMessage,
} from '@app/domain/chat/chat-message';
import { type PendingMedia, pendingRowOf, photoFields, videoUpload } from '@app/domain/chat/media';
import { MalformedReply } from '@app/domain/portal/reply-check';
import { chatAuthor, ChatService } from '@app/providers/chat/chat.service';
import { Portal } from '@app/providers/portal/portal';
import { UiTool } from '@app/providers/ui/ui-tool';
import { ChatRoom } from './chat-room';
import { Draft } from './draft';
import { VideoPosters } from './video-posters';

/**
 * Photos and videos on their way. Their rows are kept apart from the conversation, so that no load of the history
 * drops them or takes their ids for the portal's.
 */
@Injectable()
export class MediaOutbox {
  private readonly chatService = inject(ChatService);
  private readonly draft = inject(Draft);
  private readonly portal = inject(Portal);
  private readonly posters = inject(VideoPosters);
  private readonly room = inject(ChatRoom);
  private readonly uiTool = inject(UiTool);

  readonly pending = signal<readonly PendingMedia[]>([]);
  /** What an echoed message shows until its remote file has loaded, by its id. */
  readonly localData = signal<ReadonlyMap<number, string>>(new Map());
  private pendingMediaSeq = 0;
  /** No message up to this id is the echo of a pending row. */
  private checkedId = 0;

  constructor() {
    // An echo comes on the socket, or with the history after a gap in the connection.
    effect(() => {
      const messages = this.room.msgList();
      untracked(() => this.takeEchoes(messages));
    });
  }

  sendPhoto(photo: string): void {
    if (!this.room.send(photoFields(photo))) return;
    this.add(ChatContentType.Image, photo, { connection: this.connection() });
  }

  /** An upload goes on when the user leaves the room. */
  async sendVideo(video: string): Promise<void> {
    const added = this.add(ChatContentType.Video, video);
    const { reply, error } = await this.portal.call(
      () => this.chatService.uploadVideoFile(videoUpload(video)),
      { overlay: false, silent: true },
    );
    const videoURL = reply?.videoURL;
    if (videoURL && this.room.send({ contentType: ChatContentType.Video, content: videoURL })) {
      this.posters.carryOver(video, videoURL);
      const sent = { ...added, videoURL, connection: this.connection() };
      this.pending.update((rows) => rows.map((row) => (row === added ? sent : row)));
      return;
    }
    this.takeBack(added);
    if (error) this.uiTool.toast(failureText(error));
  }

  /** What has gone out first returns to the draft. */
  takeBackRefused(): void {
    const refused = this.pending().find(({ connection }) => connection !== undefined);
    if (refused) this.takeBack(refused);
  }

  /** Once the history has caught up, what went out on an earlier connection is not coming any more. */
  takeBackLost(): void {
    this.takeEchoes(this.room.msgList());
    const isLost = ({ connection }: PendingMedia) =>
      connection !== undefined && connection !== this.connection();
    this.pending()
      .filter(isLost)
      .forEach((row) => this.takeBack(row));
  }

  private connection(): string {
    return this.room.departure().connection ?? '';
  }

  private takeBack(row: PendingMedia): void {
    this.remove(idOf(row));
    const isVideo = row.contentType === ChatContentType.Video;
    this.draft[isVideo ? 'videos' : 'photos'].update((files) => [...files, row.content]);
  }

  private add(contentType: number, content: string, fields?: Partial<PendingMedia>): PendingMedia {
    const timeInMs = Date.now();
    const chatHistoryId = -(timeInMs + ++this.pendingMediaSeq);
    const message = newChatMessage(this.room.channel.channelId, chatAuthor(), {
      ...{ messageType: ChatMessageType.New, status: 'pending' },
      ...{ chatHistoryId, contentType, content, timeInMs },
    });
    const row = { ...message, ...fields };
    this.pending.update((rows) => [...rows, row]);
    return row;
  }

  private remove(id: number): void {
    this.pending.update((rows) => rows.filter((row) => idOf(row) !== id));
  }

  private takeEchoes(messages: readonly ChatMessage[]): void {
    const { checkedId } = this;
    this.checkedId = Math.max(checkedId, idOf(messages.at(-1)) || 0);
    if (!this.pending().length) return;
    for (const message of messages) {
      const isNewAndOwn = idOf(message) > checkedId && this.room.isFromUser(message);
      const row = isNewAndOwn && pendingRowOf(message, this.pending());
      if (!row) continue;
      this.remove(idOf(row));
      void this.hydrate(message, row.content);
    }
  }

  private async hydrate(echo: ChatMessage, local: string): Promise<void> {
    this.localData.update((data) => new Map(data).set(idOf(echo), local));
    const isVideo = Number(echo.contentType) === ChatContentType.Video;
    await (isVideo ? preloadVideo : preloadPhoto)(echo.content);
    this.localData.update((data) => new Map([...data].filter(([id]) => id !== idOf(echo))));
    this.posters.forget(local);
  }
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
