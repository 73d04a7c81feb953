import { inject } from '@angular/core';
import { appState } from '@app/common/app-state';
import { requestCredential } from '@app/common/credential';
import { isAboveStore } from '@app/domain/session/org-levels';
import { Pages } from '@app/providers/navigation/pages';
import { TaService } from './ta.service';

export function openTimesheets(): Promise<unknown> {
  const ta = inject(TaService);
  // Above a store the supervisor first says which one.
  const page = appState.userInfo && isAboveStore(appState.userInfo) ? 'ta-filter' : 'ta';
  return inject(Pages).loadAndOpen(
    page,
    () => ta.enterSuperTimeSheets(requestCredential()),
    (filterData) => ({ filterData, firstInit: true }),
  );
}
