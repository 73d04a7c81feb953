import { DestroyRef, inject, signal, Signal } from '@angular/core';
import { appState } from '@app/common/app-state';
import type { UserInfo } from '@app/domain/session/user-info';
import { EventsService } from '@app/providers/navigation/events.service';

/** The user for whom a screen stands. The same one can come back with another role or with other rights. */
export function loggedInUser(onChange: (user: UserInfo | null) => void = () => undefined): {
  user: Signal<UserInfo | null>;
  refresh: () => void;
} {
  const user = signal(appState.userInfo, { equal: () => false });
  const login = inject(EventsService).subscribe<UserInfo | null>(
    appState.EVENT_RELOAD_SIDE_MENU,
    (changed) => {
      user.set(changed);
      onChange(changed);
    },
  );
  inject(DestroyRef).onDestroy(() => login.unsubscribe());
  return { user: user.asReadonly(), refresh: () => user.set(appState.userInfo) };
}
