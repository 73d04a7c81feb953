import { inject } from '@angular/core';
import { timeZoneCredential } from '@app/common/credential';
import { Pages } from '@app/providers/navigation/pages';
import { MessageService } from './message.service';

export function openMessageList(): Promise<unknown> {
  const messages = inject(MessageService);
  return inject(Pages).loadAndOpen(
    'message-list',
    () => messages.enterMessageListUI15(timeZoneCredential()),
    (messageData) => ({ messageData }),
  );
}
