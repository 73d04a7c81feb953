import { inject } from '@angular/core';
import { appState } from '@app/common/app-state';
import { requestCredential } from '@app/common/credential';
import { isAboveStore } from '@app/domain/session/org-levels';
import type { TimesheetTab } from '@app/domain/time/timesheet-filter';
import { Pages } from '@app/providers/navigation/pages';
import { TaService } from './ta.service';

export function openTimesheets(): Promise<unknown> {
  // Above a store the supervisor first says which one.
  return isUserAboveStore() ? open('ta-filter') : open('ta');
}

/** The classic tab bar opens the week itself: above a store with the figures of the first store's first employee. */
export function openTimesheetsTab(): Promise<unknown> {
  return open('ta', isUserAboveStore() ? 'information' : 'timesheet');
}

function isUserAboveStore(): boolean {
  return !!appState.userInfo && isAboveStore(appState.userInfo);
}

function open(page: 'ta' | 'ta-filter', currentSegment?: TimesheetTab): Promise<unknown> {
  const ta = inject(TaService);
  return inject(Pages).loadAndOpen(
    page,
    () => ta.enterSuperTimeSheets(requestCredential()),
    (filterData) => ({ filterData, firstInit: true, currentSegment }),
  );
}
