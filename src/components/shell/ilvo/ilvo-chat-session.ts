/*
 * Sends the user's questions to the assistant and tracks each one until it is known to have
 * arrived. A sent question waits in the draft's pending list, which is kept outside this session.
 * Its echo among the messages removes it; a refusal, or a new connection whose history lacks it,
 * puts its text back into the field. The list of agents loads alongside, and the chosen agent's
 * code goes out with each question.
 */
import { effect, inject, Injectable, signal, untracked } from '@angular/core';
import { appState } from '@app/common/app-state';
import { requestCredential } from '@app/common/credential';
import { plainText } from '@app/common/plain-text';
import {
  agentsOf,
  chosenAgent,
  type IlvoAgent,
  ILVO_CHANNEL_ID,
  isOfConversation,
} from '@app/domain/chat/assistant';
import {
  type ChatAnswer,
  ChatContentType,
  type ChatHistory,
  type ChatMessage,
  ChatMessageType,
  newChatMessage,
} from '@app/domain/chat/chat-message';
import { linkedHtml } from '@app/domain/chat/outgoing-text';
import { type PendingMessage, pendingRowOf, withoutArrived } from '@app/domain/chat/pending';
import { ChatSession } from '@app/providers/chat/chat-session';
import { ChatDrafts } from '@app/providers/chat/chat-drafts';
import type { CallResult } from '@app/providers/portal/portal';

/** The user's conversation with the assistant, and which of its agents answers. */
@Injectable()
export class IlvoChatSessionService extends ChatSession {
  protected readonly channelId = ILVO_CHANNEL_ID;
  protected readonly kind = 'ilvo';
  protected override readonly hidesBlacklistFailure = true;

  /** The typed question, and those that are being sent. They outlive the sheet. */
  readonly draft = inject(ChatDrafts).of(ILVO_CHANNEL_ID);
  readonly agentList = signal<readonly IlvoAgent[]>([]);
  readonly selectedAgentCode = signal('');

  constructor() {
    super();
    // Only the messages may trigger this. Matching reads and writes the pending list, and without
    // untracked the effect would depend on what it changes itself.
    effect(() => {
      const messages = this.msgList();
      untracked(() => this.takeEchoes(messages));
    });
  }

  selectAgent(wanted: string): void {
    this.selectedAgentCode.update((current) => chosenAgent(this.agentList(), wanted, current));
  }

  override sendTextMessage(text: string): boolean {
    const agentCode = this.selectedAgentCode();
    // False means that nothing was sent, so no pending row is made and the caller still has the
    // text. The agent code is left out when no agent is chosen.
    if (!super.sendTextMessage(text, agentCode ? { agentCode } : {})) return false;
    // The context is spread last, so its fields win over those set above it.
    const question: PendingMessage = {
      ...newChatMessage(ILVO_CHANNEL_ID, this.author, { messageType: ChatMessageType.New }),
      content: linkedHtml(text.trim()),
      contentType: ChatContentType.Text,
      status: 'pending',
      ...this.sendContext(),
    };
    this.draft.pending.update((questions) => [...questions, question]);
    return true;
  }

  /** Adds to the question in the field. */
  addToDraft(text: string): void {
    const typed = this.draft.text();
    // With "Where is" in the field, adding "my schedule" gives "Where is my schedule". A field
    // with nothing but spaces is replaced.
    this.draft.type(typed.trim() ? `${typed} ${text}` : text);
  }

  async clearHistoryByChannel(): Promise<void> {
    const { ok } = await this.portal.call(() =>
      this.chatService.clearChatHistoryByChannelId(
        requestCredential({ paramLong1: ILVO_CHANNEL_ID }),
      ),
    );
    // The messages go only after the portal has confirmed. Pending questions are not touched.
    if (ok) this.msgList.set([]);
  }

  protected override load(): void {
    super.load();
    void this.loadAgents();
  }

  /** A question that went out on an earlier connection and is not in the history has not arrived. */
  protected override async loadHistory(): Promise<CallResult<ChatHistory>> {
    const result = await super.loadHistory();
    if (!result.ok) return result;
    // Must come before the loop and not wait for the effect, which runs later: a question whose
    // echo is in the history would otherwise be taken back and could be sent twice.
    this.takeEchoes(this.msgList());
    // Taking back sets a new array, so the loop continues over the one it started with.
    for (const question of this.draft.pending())
      if (question.connection !== appState.socket?.id) this.takeBack(question);
    return result;
  }

  protected override isShown(message: ChatMessage): boolean {
    return isOfConversation(message, this.author.associateId);
  }

  /** The portal answers in the order of sending. */
  protected override takeAnswer(answer: ChatAnswer): void {
    super.takeAnswer(answer);
    // An answer with content counts as a refusal, and by the order of sending it concerns the
    // oldest pending question. With A and B pending, A is taken back and B stays.
    const refused = answer.content && this.draft.pending().at(0);
    if (refused) this.takeBack(refused);
  }

  private takeEchoes(messages: readonly ChatMessage[]): void {
    for (const message of messages) {
      // The pending list is read again for each message, so removals made for earlier ones count.
      const question = this.isFromUser(message) && pendingRowOf(message, this.draft.pending());
      if (question)
        this.draft.pending.update((questions) => withoutArrived(questions, question, message));
    }
  }

  private takeBack(question: PendingMessage): void {
    // Compares by identity, so of two questions with the same text only this one goes. Its content
    // is HTML and is turned into plain text before it joins whatever has been typed since.
    this.draft.pending.update((questions) => questions.filter((one) => one !== question));
    this.addToDraft(plainText(question.content));
  }

  /** Without agents the portal answers all the same, so nothing is said of a failure. */
  private async loadAgents(): Promise<void> {
    const credential = requestCredential({ paramLong1: ILVO_CHANNEL_ID });
    // A failed call leaves reply undefined, and the agent list becomes empty.
    const { reply = [] } = await this.portal.call(
      async () => agentsOf(await this.chatService.getAiAgentList(credential)),
      { overlay: false, silent: true },
    );
    this.agentList.set(reply);
    // Has to follow the new list, because the choice is made from it.
    this.selectAgent('');
  }
}
