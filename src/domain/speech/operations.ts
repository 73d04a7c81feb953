import type { Credential } from '@app/domain/session/credential';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { SpeechCommandReply } from './speech-command';
import type { Call } from '@app/domain/portal/services';

/** Spoken commands, and what a user can teach the portal about them. */
export interface SpeechOperations {
  /** `paramString1` what was heard, `paramString2` and `paramString3` what the reply before said of the conversation. */
  processCommand: Call<Credential, SpeechCommandReply>;
  speechRec: Call<Credential, PortalReply>;
  queryDefaultSpeechList: Call<Credential, PortalReply>;
  querySpeechEditInfo: Call<Credential, PortalReply>;
  addUserVoice: Call<Credential, PortalReply>;
  editUserVoice: Call<Credential, PortalReply>;
  delUserVoice: Call<Credential, PortalReply>;
  conversationInteract: Call<Credential, PortalReply>;
  saveConversation: Call<Credential, PortalReply>;
}
