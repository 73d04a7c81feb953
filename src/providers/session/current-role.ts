import { appState } from '@app/common/app-state';
import { roleKey } from '@app/domain/session/credential';

/** The user, store and role in which the app works now; empty while nobody is logged in. */
export function currentRole(): string {
  return roleKey(appState.userInfo?.credential);
}
