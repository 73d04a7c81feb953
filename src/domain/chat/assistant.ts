import { textOf } from '@app/common/records';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import { type ChatMessage, concerns } from './chat-message';

/** The channel in which each user talks with the assistant alone. */
export const ILVO_CHANNEL_ID = -4;

/** One of the assistants that the portal offers. */
export interface IlvoAgent {
  agentCode: string;
  agentName: string;
  disabled: boolean;
}

/** An agent as the portal sends it. The names of its fields, and of the list, differ between portal versions. */
export interface AgentEntry {
  agentCode?: string | number | null;
  agentName?: string | null;
  AgentName?: string | null;
  name?: string | null;
  disabled?: unknown;
}

export interface AgentListReply extends PortalReply {
  aiAgentList?: AgentEntry[] | null;
  agentList?: AgentEntry[] | null;
  list?: AgentEntry[] | null;
}

/** The agents on offer, without entries that lack a code or a name. */
export function agentsOf({ aiAgentList, agentList, list }: AgentListReply): IlvoAgent[] {
  const entries: unknown = aiAgentList ?? agentList ?? list;
  return (Array.isArray(entries) ? (entries as AgentEntry[]) : [])
    .map((entry) => ({
      agentCode: String(entry.agentCode ?? ''),
      agentName: String(entry.agentName ?? entry.AgentName ?? entry.name ?? '').trim(),
      disabled: !!entry.disabled,
    }))
    .filter(({ agentCode, agentName }) => agentCode && agentName);
}

/** The agent that answers: the wanted one if it is listed, else the current one, else the first of the list. */
export function chosenAgent(agents: readonly IlvoAgent[], wanted: string, current = ''): string {
  const isListed = (code: string) => agents.some(({ agentCode }) => agentCode === code);
  if (agents.some(({ agentCode, disabled }) => agentCode === wanted && !disabled)) return wanted;
  return isListed(current) ? current : (agents.at(0)?.agentCode ?? '');
}

/** Whether the message belongs to this user's conversation with the assistant. */
export function isOfConversation(message: ChatMessage, associateId: number): boolean {
  return Number(message.channelId) === ILVO_CHANNEL_ID && concerns(message, associateId);
}

/** Maya, of "Ortiz, Maya (Store 12)". */
export function greetingName(associateName: string | null | undefined): string {
  const [name, ...afterComma] = textOf(associateName).split(',');
  return (afterComma.length ? afterComma.join(',') : name).split('(')[0].trim();
}
