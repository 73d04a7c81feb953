import { Injectable } from '@angular/core';
import { PortalService, RECEIPT } from '@app/providers/portal/portal-service';

/** The client of the speech service, which runs on the ticket server. */
@Injectable({ providedIn: 'root' })
export class SpeechRecService {
  private readonly service = new PortalService('/mobileSpeechRecServer', { server: 'tickets' });

  readonly processCommand = this.service.post('processCommand');
  readonly speechRec = this.service.post('speechRec', RECEIPT);
  readonly queryDefaultSpeechList = this.service.post('queryDefaultSpeechList', RECEIPT);
  readonly querySpeechEditInfo = this.service.post('querySpeechEditInfo', RECEIPT);
  readonly addUserVoice = this.service.post('addUserVoice', RECEIPT);
  readonly editUserVoice = this.service.post('editUserVoice', RECEIPT);
  readonly delUserVoice = this.service.post('delUserVoice', RECEIPT);
  readonly conversationInteract = this.service.post('conversationInteract', RECEIPT);
  readonly saveConversation = this.service.post('saveConversation', RECEIPT);
}
