/*
 * Binds the names of the speech service's calls to one `PortalService`, so that callers such as
 * `TesuService` use them like plain methods.
 */
import { Injectable } from '@angular/core';
import { PortalService, RECEIPT } from '@app/providers/portal/portal-service';

/** The client of the speech service, which runs on the ticket server. */
@Injectable({ providedIn: 'root' })
export class SpeechRecService {
  /**
   * Must stay above the calls: fields are initialized in order, and those below use it at once.
   */
  private readonly service = new PortalService('/mobileSpeechRecServer', { server: 'tickets' });

  /**
   * Unlike its neighbours it names no `RECEIPT`; `TesuService` works with the content of this
   * reply.
   */
  readonly processCommand = this.service.read('processCommand');
  readonly speechRec = this.service.read('speechRec', RECEIPT);
  readonly queryDefaultSpeechList = this.service.read('queryDefaultSpeechList', RECEIPT);
  readonly querySpeechEditInfo = this.service.read('querySpeechEditInfo', RECEIPT);
  readonly addUserVoice = this.service.change('addUserVoice', RECEIPT);
  readonly editUserVoice = this.service.set('editUserVoice', RECEIPT);
  readonly delUserVoice = this.service.takeBack('delUserVoice', RECEIPT);
  readonly conversationInteract = this.service.read('conversationInteract', RECEIPT);
  readonly saveConversation = this.service.change('saveConversation', RECEIPT);
}
