import { Injectable } from '@angular/core';
import { PortalService } from '@app/providers/portal/portal-service';

/** The client of the speech server, which stands with that of the tickets. */
@Injectable({ providedIn: 'root' })
export class SpeechRecService {
  private readonly service = new PortalService('/mobileSpeechRecServer', { server: 'tickets' });

  readonly processCommand = this.service.post('processCommand');
  readonly speechRec = this.service.post('speechRec', { reply: 'receipt' });
  readonly queryDefaultSpeechList = this.service.post('queryDefaultSpeechList', {
    reply: 'receipt',
  });
  readonly querySpeechEditInfo = this.service.post('querySpeechEditInfo', { reply: 'receipt' });
  readonly addUserVoice = this.service.post('addUserVoice', { reply: 'receipt' });
  readonly editUserVoice = this.service.post('editUserVoice', { reply: 'receipt' });
  readonly delUserVoice = this.service.post('delUserVoice', { reply: 'receipt' });
  readonly conversationInteract = this.service.post('conversationInteract', { reply: 'receipt' });
  readonly saveConversation = this.service.post('saveConversation', { reply: 'receipt' });
}
