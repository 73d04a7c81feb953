/*
 * Presses the view button of the filter page and checks both ends of the path: what is asked of
 * the portal and what the page answers. The week in the answer must be the reply's, while the
 * chosen store must survive a reply that does not repeat it.
 */
import { CUSTOM_ELEMENTS_SCHEMA } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { appState } from '@app/common/app-state';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { UserInfo } from '@app/domain/session/user-info';
import { ManagementService } from '@app/providers/management/management.service';
import { provideCurrentPage } from '@app/providers/navigation/pages.fixture';
import { Portal } from '@app/providers/portal/portal';
import { Sheets } from '@app/providers/ui/sheets';
import { ManageTorFilterPage } from './manage-tor-filter.page';

beforeEach(
  () => (appState.userInfo = { credential: { associateId: 1, focusId: 118 } } as UserInfo),
);
afterEach(() => (appState.userInfo = null));

// The second value is the expected flag, the opposite of the first: a week picked by hand must not
// be left.
it.each([
  [false, true],
  [true, false],
])('with a picked week: %s, lets the portal move on: %s', async (isWeekManuallySelected, moves) => {
  const close = vi.fn();
  // The portal has moved on to another week, and its reply does not repeat the choices.
  const refreshManageTORCalendar = vi.fn(async () => ({ selectWeekStartDateStr: '03/15/2026' }));
  const call = async (request: () => Promise<unknown>) => ({ ok: true, reply: await request() });
  const filter = { selectWeekStartDateStr: '03/08/2026', isWeekManuallySelected };
  // Store, department and department items are all present, so the constructor returns before it
  // loads any departments.
  const orgs = { selectedStoreIdList: [118], selectedDeptIdList: [2], deptItems: [{ value: 2 }] };
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      provideCurrentPage({ requestListData: orgs, mobileTorRequestsData: filter }, close),
      { provide: ManagementService, useValue: { refreshManageTORCalendar } },
      { provide: Portal, useValue: { call } },
      { provide: Sheets, useValue: {} },
    ],
  }).overrideComponent(ManageTorFilterPage, {
    remove: { imports: [CommonHeader] },
    add: { schemas: [CUSTOM_ELEMENTS_SCHEMA] },
  });
  // The header is taken out of the imports, and the schema lets its unknown tag pass in the
  // template.
  const fixture = TestBed.createComponent(ManageTorFilterPage);
  // The button exists only once the template is drawn, so the click has to wait for this.
  await fixture.whenStable();
  (fixture.nativeElement as HTMLElement).querySelector<HTMLElement>('.btn.primary')?.click();
  await fixture.whenStable();
  expect(refreshManageTORCalendar).toHaveBeenCalledWith(
    expect.objectContaining({ ...filter, autoMoveToNextPendingWeek: moves }),
  );
  // 03/15 replaces the 03/08 that was asked for, and store 118 comes from the page's own choices.
  expect(close).toHaveBeenCalledWith(
    expect.objectContaining({ selectWeekStartDateStr: '03/15/2026', selectedStoreIdList: [118] }),
  );
});
