import { AppDataKeys } from '@app/common/app-data-keys';
import type { AppDataService } from '@app/providers/storage/app-data.service';

/** Remember-me belongs to one portal. */
export function isUserRemembered(appData: Pick<AppDataService, 'get'>): boolean {
  const portal = appData.get(AppDataKeys.PORTAL_URL);
  return !!portal && appData.get(AppDataKeys.REMEMBER_ME) === portal;
}

export function forgetUser(appData: Pick<AppDataService, 'remove'>): void {
  appData.remove(AppDataKeys.USER_NAME);
  appData.remove(AppDataKeys.REMEMBER_ME);
}
