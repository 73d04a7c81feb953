import { inject } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { Pages } from '@app/providers/navigation/pages';
import { AuthService } from './auth.service';

export const openContactUs = () => openWithContact('contact-us');
export const openPersonalContact = () => openWithContact('personal-contact');

export function openMessageFilter(): Promise<unknown> {
  const auth = inject(AuthService);
  return inject(Pages).loadAndOpen(
    'message-filter',
    () => auth.enterMessageFilter(requestCredential()),
    (messageFilter) => ({ messageFilter }),
  );
}

function openWithContact(page: 'contact-us' | 'personal-contact'): Promise<unknown> {
  const auth = inject(AuthService);
  return inject(Pages).loadAndOpen(
    page,
    () => auth.findContact(requestCredential()),
    (contact) => ({ contact }),
  );
}
