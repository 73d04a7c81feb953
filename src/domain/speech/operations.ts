import type { Credential } from '@app/domain/session/credential';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { SpeechCommandReply } from './speech-command';
import type { Call } from '@app/domain/portal/services';

/** The operations for spoken commands, and for teaching the portal new ones. */
export interface SpeechOperations {
  /**
   * `paramString1` is the recognized text, `paramString2` and `paramString3` are the `cid` and `qcode` of the previous
   * reply.
   */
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
