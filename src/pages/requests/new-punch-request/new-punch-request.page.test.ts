/*
 * Drives the punch page through its rendered controls and inspects the request it would send.
 * Stubs stand in for the sheet and the sender, so the picked time is fixed and the request runs
 * immediately, without a portal.
 */
import { CUSTOM_ELEMENTS_SCHEMA } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { appState } from '@app/common/app-state';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { UserInfo } from '@app/domain/session/user-info';
import { provideCurrentPage } from '@app/providers/navigation/pages.fixture';
import { Forms } from '@app/providers/portal/forms';
import { RequestsService } from '@app/providers/requests/requests.service';
import { Sheets } from '@app/providers/ui/sheets';
import { NewPunchRequestPage } from './new-punch-request.page';

// The user info is shared module state, so it is cleared after the test sets it.
afterEach(() => (appState.userInfo = null));

it('offers the time of a ticked punch, and sends all times in 12-hour form', async () => {
  appState.userInfo = { credential: {} } as UserInfo;
  const saveCreateNewPunchRequest = vi.fn();
  const punch = (offsetHour: number) => ({ offsetTool: { offset: 1, offsetHour, offsetAP: 1 } });
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      provideCurrentPage({ requestData: { mPunchUnitList: [punch(13), punch(15)] }, slots: {} }),
      { provide: Forms, useValue: { send: (request: () => unknown) => request() } },
      { provide: RequestsService, useValue: { saveCreateNewPunchRequest } },
      { provide: Sheets, useValue: { open: async () => ({ day: 3, quarters: 38 }) } },
    ],
  }).overrideComponent(NewPunchRequestPage, {
    remove: { imports: [CommonHeader] },
    add: { schemas: [CUSTOM_ELEMENTS_SCHEMA] },
  });
  const fixture = TestBed.createComponent(NewPunchRequestPage);
  const view = fixture.nativeElement as HTMLElement;
  await fixture.whenStable();
  // No punch is ticked yet, so no time field may be shown.
  expect(view.querySelector('app-week-time-field')).toBeNull();

  // The order matters: ticking makes the time field appear, and its button opens the stubbed
  // sheet. A missing control is skipped silently, and the final expectation has to reveal that.
  for (const control of ['[type=checkbox]', 'app-week-time-field button', '.submit']) {
    view.querySelector<HTMLElement>(control)?.click();
    await fixture.whenStable();
  }
  // The picked 38 quarters are 9.5 hours, giving hour 9, minute step 2 and offsetAP 0. The
  // unticked punch goes from 15 to 15 - 12 = 3 with offsetAP 1.
  expect(saveCreateNewPunchRequest.mock.lastCall?.[0].mPunchUnitList).toEqual([
    { selected: true, offsetTool: { offsetDay: 3, offsetHour: 9, offsetMin: 2, offsetAP: 0 } },
    { offsetTool: { offsetHour: 3, offsetAP: 1 } },
  ]);
});
