import { DestroyRef, inject, Injectable, signal } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import {
  type ChatAnswer,
  type ChatMessage,
  ChatMessageType,
  idOf,
} from '@app/domain/chat/chat-message';
import { type Explanation, isOwn, type MessageAction } from '@app/domain/chat/moderation';
import { ReactionChange } from '@app/domain/chat/reactions';
import { chatAuthor, ChatService } from '@app/providers/chat/chat.service';
import { Portal } from '@app/providers/portal/portal';
import { Sheets } from '@app/providers/ui/sheets';
import { UiTool } from '@app/providers/ui/ui-tool';
import { ChatRoom } from './chat-room';
import { Draft } from './draft';
import { MessageActionsSheet } from './message-actions.sheet';
import { ModerationSheet } from './moderation.sheet';
import { ReactionsSheet } from './reactions.sheet';

const UNDO_MS = 8000;

/** A moderator abandons an action by closing the sheet of reasons. */
type Outcome = 'sent' | 'abandoned' | 'offline';

/** What the user does to a single message. A row changes when the portal's event comes; only an edit shows at once. */
@Injectable()
export class MessageActions {
  private readonly chatService = inject(ChatService);
  private readonly draft = inject(Draft);
  private readonly portal = inject(Portal);
  private readonly room = inject(ChatRoom);
  private readonly sheets = inject(Sheets);
  private readonly uiTool = inject(UiTool);

  /** The message whose delete can still be undone. */
  readonly undoable = signal<ChatMessage | undefined>(undefined);
  private undoTimer?: ReturnType<typeof setTimeout>;
  /** The user's last edit or delete until the portal echoes it, with the message as it was. */
  private unconfirmed?: { before: ChatMessage; messageType: string };
  /** Why the user moderated last, until the portal reports that action's id. */
  private explanation?: Explanation;

  constructor() {
    this.room.answers.subscribe((answer) => this.takeAnswer(answer));
    this.room.arrivals.subscribe((message) => this.takeEcho(message));
    inject(DestroyRef).onDestroy(() => clearTimeout(this.undoTimer));
  }

  async offer(held: ChatMessage): Promise<void> {
    const reader = this.room.reader();
    const choice = await this.sheets.open(MessageActionsSheet, { message: held, reader });
    if (!choice) return;
    const message = this.current(held);
    if (typeof choice === 'number') return this.react(message, choice, ReactionChange.Add);
    const run: Record<MessageAction, () => unknown> = {
      reply: () => this.draft.replyTo(message),
      edit: () => this.draft.edit(message),
      delete: () => this.change(message, ChatMessageType.Deleted),
      flag: () => this.send(message, ChatMessageType.Flagged),
      unflag: () => this.send(message, ChatMessageType.Unflagged),
    };
    await run[choice]();
  }

  async showReactions(msg: ChatMessage): Promise<void> {
    const loginAssociateId = this.room.reader().associateId;
    const takenBack = await this.sheets.open(ReactionsSheet, { msg, loginAssociateId });
    if (takenBack) this.react(this.current(msg), takenBack, ReactionChange.Remove);
  }

  async saveEdit(message: ChatMessage, content: string): Promise<Outcome> {
    const fields = { content, contentType: 0, edited: true };
    const outcome = await this.change(message, ChatMessageType.Edited, fields);
    if (outcome === 'sent')
      this.room.apply({ ...this.current(message), ...fields, messageType: ChatMessageType.Edited });
    return outcome;
  }

  undoDelete(message: ChatMessage): void {
    if (this.send(this.current(message), ChatMessageType.Restored)) this.undoable.set(undefined);
  }

  async undeleteAsModerator(message: ChatMessage): Promise<void> {
    const options = { yes: 'community.chat.undelete', no: 'common.cancel' };
    if (await this.uiTool.confirm('community.chat.undeleteQuestion', options))
      this.undoDelete(message);
  }

  /** An edit or a delete. For another's message the moderator gives reasons first. */
  private async change(message: ChatMessage, messageType: string, fields = {}): Promise<Outcome> {
    if (!this.chatService.checkConnection()) return 'offline';
    const needExplain = !isOwn(message, this.room.reader());
    const explanation = needExplain
      ? await this.sheets.open(ModerationSheet, { reasons: this.room.reasonCodeList })
      : undefined;
    if (needExplain && !explanation) return 'abandoned';
    const before = this.current(message);
    if (!this.send(before, messageType, { ...fields, ...explanation, isAdmin: needExplain }))
      return 'offline';
    this.unconfirmed = { before, messageType };
    if (explanation) this.explanation = explanation;
    return 'sent';
  }

  private react(message: ChatMessage, reactionOption: number, addOrDelete: ReactionChange): void {
    const reaction = { msgId: message.chatHistoryId, ...chatAuthor(), reactionOption, addOrDelete };
    const reactionList = [...(message.reactionList ?? []), reaction];
    this.send(message, ChatMessageType.Reaction, { reactionList });
  }

  private send(message: ChatMessage, messageType: string, fields: Partial<ChatMessage> = {}) {
    const { associateId: currentAssociateId, isAdmin } = this.room.reader();
    const { channelId } = this.room.channel;
    return this.room.send({
      ...message,
      messageType,
      channelId,
      currentAssociateId,
      isAdmin,
      ...fields,
    });
  }

  /** The message may have changed while a sheet was open. */
  private current(message: ChatMessage): ChatMessage {
    return this.room.msgList().find((held) => idOf(held) === idOf(message)) ?? message;
  }

  private takeEcho(echo: ChatMessage): void {
    const { before, messageType } = this.unconfirmed ?? {};
    if (idOf(echo) !== idOf(before) || echo.messageType !== messageType) return;
    this.unconfirmed = undefined;
    if (messageType !== ChatMessageType.Deleted) return;
    this.undoable.set(before);
    clearTimeout(this.undoTimer);
    this.undoTimer = setTimeout(() => this.undoable.set(undefined), UNDO_MS);
  }

  private takeAnswer({ content: refusal, deleteActionId }: ChatAnswer): void {
    if (refusal) this.revert();
    else if (deleteActionId) void this.sendNotice(deleteActionId);
  }

  /** A refused edit must not stay on the screen. */
  private revert(): void {
    const { before, messageType } = this.unconfirmed ?? {};
    this.unconfirmed = undefined;
    if (!before || messageType !== ChatMessageType.Edited) return;
    const { content, edited } = before;
    this.room.apply({ ...this.current(before), content, edited, messageType });
  }

  private async sendNotice(paramLong1: number): Promise<void> {
    if (!this.explanation) return;
    const { reasonIds, additionalInput, isNotify } = this.explanation;
    this.explanation = undefined;
    const slots = { paramLongs: reasonIds, paramString1: additionalInput, paramBool1: isNotify };
    await this.portal.call(
      () => this.chatService.sendNotificationForDelete(requestCredential({ paramLong1, ...slots })),
      { overlay: false },
    );
  }
}
