/*
 * Carries out what a user does to one message, from the sheet that offers the choice to the action
 * sent through the room. An action is a copy of the message with another message type and some
 * changed fields. Since sheets stay open for a while, the message is looked up again before it is
 * sent. Two replies finish the work later: the echo of a delete starts the time for undoing, and
 * an answer with an action id sends the moderator's reasons as a notice.
 */
import { DestroyRef, inject, Injectable, signal } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { plainText } from '@app/common/plain-text';
import {
  type ChatAnswer,
  type ChatMessage,
  ChatMessageType,
  idOf,
} from '@app/domain/chat/chat-message';
import { type Explanation, isOwn, type MessageAction } from '@app/domain/chat/moderation';
import { ReactionChange } from '@app/domain/chat/reactions';
import {
  type Conflict,
  type ItemRules,
  mergeLists,
  type ShownConflict,
} from '@app/domain/portal/merge';
import { chatAuthor, ChatService } from '@app/providers/chat/chat.service';
import { ChatDraft } from '@app/providers/chat/chat-drafts';
import { Meanwhile } from '@app/providers/portal/meanwhile';
import { Portal } from '@app/providers/portal/portal';
import { Sheets } from '@app/providers/ui/sheets';
import { UiTool } from '@app/providers/ui/ui-tool';
import { ChatRoom } from './chat-room';
import { MessageActionsSheet } from './message-actions.sheet';
import { ModerationSheet } from './moderation.sheet';
import { PendingMessages } from './pending-messages';
import { ReactionsSheet } from './reactions.sheet';

const UNDO_MS = 8000;

/**
 * Each version passed to the merge is a list with one entry, the same message, so isSame has
 * nothing to tell apart.
 */
const CONTENT_RULES: ItemRules<string> = { isSame: () => true, content: plainText };
const shownConflict = ({ mine, present }: Conflict<string>): ShownConflict => ({
  label: 'message.message.title',
  mine: plainText(mine),
  present: plainText(present),
});

/** Actions on a single message. Its row changes when the portal's event arrives; only an edit is shown immediately. */
@Injectable()
export class MessageActions {
  private readonly chatService = inject(ChatService);
  private readonly draft = inject(ChatDraft);
  private readonly meanwhile = inject(Meanwhile);
  private readonly pending = inject(PendingMessages);
  private readonly portal = inject(Portal);
  private readonly room = inject(ChatRoom);
  private readonly sheets = inject(Sheets);
  private readonly uiTool = inject(UiTool);

  /** The message whose delete can still be undone. */
  readonly undoable = signal<ChatMessage | undefined>(undefined);
  private undoTimer?: ReturnType<typeof setTimeout>;
  /** The message that the user has just deleted, until the portal confirms it. */
  private deleting?: ChatMessage;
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
    // Reactions are the numeric results; the strings below are keys of the action table.
    if (typeof choice === 'number') return this.react(message, choice, ReactionChange.Add);
    const run: Record<MessageAction, () => unknown> = {
      reply: () => this.draft.replyTo(message),
      // Editing starts from the user's latest correction, even an unconfirmed one, so that a
      // second edit builds on the first.
      edit: () => this.draft.edit(this.corrected(held)),
      delete: () => this.delete(message),
      flag: () => this.send(message, ChatMessageType.Flagged),
      unflag: () => this.send(message, ChatMessageType.Unflagged),
    };
    await run[choice]();
  }

  async showReactions(msg: ChatMessage): Promise<void> {
    const loginAssociateId = this.room.reader().associateId;
    const takenBack = await this.sheets.open(ReactionsSheet, { msg, loginAssociateId });
    // The sheet resolves with the number of the reaction to take back, or with nothing when it was
    // just closed.
    if (takenBack) this.react(this.current(msg), takenBack, ReactionChange.Remove);
  }

  /** Sends an edited message. Resolves with whether the edit is finished. */
  async saveEdit(message: ChatMessage, content: string): Promise<boolean> {
    // Compares with the user's own pending correction included, so an earlier edit of theirs
    // doesn't look like somebody else's change.
    const { deleted, content: present } = this.corrected(message);
    if (deleted) {
      this.uiTool.warn('community.chat.msgwasdeleted');
      return false;
    }
    // Compared as plain text, so a difference in markup alone raises no conflict. If the edit
    // began at "at 5", the user wrote "at 6" and the message now says "at 7", the versions have to
    // be settled first.
    if (plainText(present) !== plainText(message.content)) {
      const versions = { opened: [message.content], mine: [content], present: [present] };
      const settled = await this.meanwhile.settle(
        (decide) => mergeLists(CONTENT_RULES, versions, decide),
        shownConflict,
      );
      // Sending goes on only if the user's content was settled on. Without a settlement the edit
      // stays unfinished; with another content it is finished and nothing is sent.
      if (settled?.[0] !== content) return !!settled;
    }
    return this.moderate(message, (explanation) => {
      const before = this.current(message);
      const fields = { content, contentType: 0, edited: true, ...explanation };
      return this.pending.sendCorrection(
        before,
        this.actionOn(before, ChatMessageType.Edited, fields),
      );
    });
  }

  undoDelete(message: ChatMessage): void {
    // The offer to undo is withdrawn only when the room has accepted the action, so a failed
    // attempt can be repeated.
    if (this.send(this.current(message), ChatMessageType.Restored)) this.undoable.set(undefined);
  }

  async undeleteAsModerator(message: ChatMessage): Promise<void> {
    const options = { yes: 'community.chat.undelete', no: 'common.cancel' };
    if (await this.uiTool.confirm('community.chat.undeleteQuestion', options))
      this.undoDelete(message);
  }

  private delete(message: ChatMessage): Promise<boolean> {
    return this.moderate(message, (explanation) => {
      const before = this.current(message);
      if (!this.send(before, ChatMessageType.Deleted, explanation)) return false;
      // Keeps the row as it was before the delete, which is what undoable later holds instead of
      // the echo.
      this.deleting = before;
      return true;
    });
  }

  /** Edits or deletes a message. For somebody else's message, the moderator has to give reasons first. */
  private async moderate(
    message: ChatMessage,
    send: (explanation: Partial<ChatMessage>) => boolean,
  ): Promise<boolean> {
    // Comes before the sheet, so that no moderator fills in reasons that can't be sent.
    if (!this.chatService.checkConnection()) return false;
    if (isOwn(message, this.room.reader())) return send({ isAdmin: false });
    const reasons = this.room.reasonCodeList;
    const explanation = await this.sheets.open(ModerationSheet, { reasons });
    if (!explanation || !send({ ...explanation, isAdmin: true })) return false;
    // Kept only after a successful send, since the answer with the action id will pick it up.
    this.explanation = explanation;
    return true;
  }

  private react(message: ChatMessage, reactionOption: number, addOrDelete: ReactionChange): void {
    const reaction = { msgId: message.chatHistoryId, ...chatAuthor(), reactionOption, addOrDelete };
    // Adding and taking back both append an entry: a message with two reactions goes out with
    // three, and addOrDelete in the last one tells which change is meant.
    const reactionList = [...(message.reactionList ?? []), reaction];
    this.send(message, ChatMessageType.Reaction, { reactionList });
  }

  private send(message: ChatMessage, messageType: string, fields?: Partial<ChatMessage>): boolean {
    return this.room.send(this.actionOn(message, messageType, fields));
  }

  private actionOn(
    message: ChatMessage,
    messageType: string,
    fields?: Partial<ChatMessage>,
  ): ChatMessage {
    const { associateId: currentAssociateId, isAdmin } = this.room.reader();
    const { channelId } = this.room.channel;
    // The order of the spreads matters. The extra fields come last and win, so an admin who edits
    // a message of their own sends isAdmin false from moderate, not the reader's true.
    return { ...message, messageType, channelId, currentAssociateId, isAdmin, ...fields };
  }

  /** The message may have changed while a sheet was open. */
  private current(message: ChatMessage): ChatMessage {
    // Falls back to the given message when its row is not in the room's list.
    return this.room.msgList().find((held) => idOf(held) === idOf(message)) ?? message;
  }

  /** The message with the user's own edit, which the portal may not have confirmed yet. */
  private corrected(message: ChatMessage): ChatMessage {
    return this.pending.withCorrection(this.current(message));
  }

  private takeEcho(echo: ChatMessage): void {
    const { deleting } = this;
    // Other arrivals, and deletes of other messages, offer no undo here.
    if (echo.messageType !== ChatMessageType.Deleted || idOf(echo) !== idOf(deleting)) return;
    this.deleting = undefined;
    this.undoable.set(deleting);
    // With a delete confirmed at 0 s and another at 5 s, the first timer would otherwise end the
    // second offer at 8 s, after 3 s instead of 8.
    clearTimeout(this.undoTimer);
    this.undoTimer = setTimeout(() => this.undoable.set(undefined), UNDO_MS);
  }

  private takeAnswer({ content: refusal, deleteActionId }: ChatAnswer): void {
    // After a refusal, a later delete of that message by somebody else must not offer this user an
    // undo.
    if (refusal) this.deleting = undefined;
    else if (deleteActionId) void this.sendNotice(deleteActionId);
  }

  private async sendNotice(paramLong1: number): Promise<void> {
    if (!this.explanation) return;
    const { reasonIds, additionalInput, isNotify } = this.explanation;
    // Cleared before the call, so one explanation leads to one notice at most, even if another
    // answer comes while the call is running.
    this.explanation = undefined;
    const slots = { paramLongs: reasonIds, paramString1: additionalInput, paramBool1: isNotify };
    await this.portal.call(
      () => this.chatService.sendNotificationForDelete(requestCredential({ paramLong1, ...slots })),
      { overlay: false },
    );
  }
}
