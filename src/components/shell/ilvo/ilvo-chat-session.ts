import { Injectable, signal } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import {
  agentsOf,
  chosenAgent,
  type IlvoAgent,
  ILVO_CHANNEL_ID,
  isOfConversation,
} from '@app/domain/chat/assistant';
import type { ChatMessage } from '@app/domain/chat/chat-message';
import { ChatSession } from '@app/providers/chat/chat-session';

/** The user's conversation with the assistant, and which of its agents answers. */
@Injectable()
export class IlvoChatSessionService extends ChatSession {
  protected readonly channelId = ILVO_CHANNEL_ID;
  protected readonly kind = 'ilvo';
  protected override readonly hidesBlacklistFailure = true;

  readonly agentList = signal<readonly IlvoAgent[]>([]);
  readonly selectedAgentCode = signal('');

  selectAgent(wanted: string): void {
    this.selectedAgentCode.update((current) => chosenAgent(this.agentList(), wanted, current));
  }

  override sendTextMessage(text: string): boolean {
    const agentCode = this.selectedAgentCode();
    return super.sendTextMessage(text, agentCode ? { agentCode } : {});
  }

  async clearHistoryByChannel(): Promise<void> {
    const { ok } = await this.portal.call(() =>
      this.chatService.clearChatHistoryByChannelId(
        requestCredential({ paramLong1: ILVO_CHANNEL_ID }),
      ),
    );
    if (ok) this.msgList.set([]);
  }

  protected override load(): void {
    super.load();
    void this.loadAgents();
  }

  protected override isShown(message: ChatMessage): boolean {
    return isOfConversation(message, this.author.associateId);
  }

  /** Without agents the portal answers all the same, so nothing is said of a failure. */
  private async loadAgents(): Promise<void> {
    const { reply } = await this.portal.call(
      () => this.chatService.getAiAgentList(requestCredential({ paramLong1: ILVO_CHANNEL_ID })),
      { overlay: false, silent: true },
    );
    this.agentList.set(reply ? agentsOf(reply) : []);
    this.selectAgent('');
  }
}
