/*
 * Drives the real missing punch page through two clicks, a delete and a submit, and checks the
 * list that reaches the requests service. The services around the page are replaced by small
 * fakes, so the result depends on the page's own list handling.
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
import { MissingPunchPage } from './missing-punch.page';

afterEach(() => (appState.userInfo = null));

// Both punches have type 1 and differ only in time, so a removal by type would take both and leave
// an empty list.
it('removes the tapped punch, and not the other one of its type', async () => {
  appState.userInfo = { credential: {} } as UserInfo;
  const submitAddMissingPunch = vi.fn();
  const punchList = ['9:00', '16:00'].map((punchTimeStr) => ({ punchType: 1, punchTimeStr }));
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      provideCurrentPage({ missingRequest: { punchList } }),
      { provide: Forms, useValue: { send: (request: () => unknown) => request() } },
      { provide: RequestsService, useValue: { submitAddMissingPunch } },
    ],
  }).overrideComponent(MissingPunchPage, {
    remove: { imports: [CommonHeader] },
    add: { schemas: [CUSTOM_ELEMENTS_SCHEMA] },
  });
  const fixture = TestBed.createComponent(MissingPunchPage);
  await fixture.whenStable();
  // `querySelector` finds the first delete button, so 9:00 goes and 16:00 stays. Submitting reads
  // the signal, not the drawn rows, so no rendering is needed between the clicks.
  for (const control of ['.icon', '.submit'])
    (fixture.nativeElement as HTMLElement).querySelector<HTMLElement>(control)?.click();
  expect(submitAddMissingPunch.mock.lastCall?.[0].punchList).toEqual([punchList[1]]);
});
