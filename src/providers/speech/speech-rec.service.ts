import { Injectable } from '@angular/core';
import type { Credential } from '@app/domain/session/credential';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { SpeechCommandReply } from '@app/domain/speech/speech-command';
import { PortalClient } from '@app/providers/portal/portal-client';

/** The client of the speech server, which stands with that of the tickets. */
@Injectable({ providedIn: 'root' })
export class SpeechRecService extends PortalClient<'/mobileSpeechRecServer'> {
  protected readonly path = '/mobileSpeechRecServer';

  protected override serviceUrl(): string {
    return this.appData.getGh4WsUrl(this.path);
  }

  processCommand(credential: Credential): Promise<SpeechCommandReply> {
    return this.post('processCommand', credential);
  }
  speechRec(credential: Credential): Promise<PortalReply> {
    return this.post('speechRec', credential);
  }
  queryDefaultSpeechList(credential: Credential): Promise<PortalReply> {
    return this.post('queryDefaultSpeechList', credential);
  }
  querySpeechEditInfo(credential: Credential): Promise<PortalReply> {
    return this.post('querySpeechEditInfo', credential);
  }
  addUserVoice(credential: Credential): Promise<PortalReply> {
    return this.post('addUserVoice', credential);
  }
  editUserVoice(credential: Credential): Promise<PortalReply> {
    return this.post('editUserVoice', credential);
  }
  delUserVoice(credential: Credential): Promise<PortalReply> {
    return this.post('delUserVoice', credential);
  }
  conversationInteract(credential: Credential): Promise<PortalReply> {
    return this.post('conversationInteract', credential);
  }
  saveConversation(credential: Credential): Promise<PortalReply> {
    return this.post('saveConversation', credential);
  }
}
