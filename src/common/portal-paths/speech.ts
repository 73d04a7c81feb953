import type { Credential } from '@app/domain/session/credential';
import type { PortalReply } from '@app/domain/session/portal-reply';
import type { SpeechCommandReply } from '@app/domain/speech/speech-command';
import type { Call } from '../portal-paths';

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
