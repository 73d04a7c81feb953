/*
 * Submits the filter form twice with unchanged choices and checks that each submit asks for the
 * week and opens the edit page, although the first visit gave no answer. The portal, the requests
 * and the opening of pages are mocked, so what is tested is the path from the form to
 * `Pages.open`.
 */
import { CUSTOM_ELEMENTS_SCHEMA } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { OrgFields } from '@app/components/management/org-fields';
import { PersonPicker } from '@app/components/master-schedule/person-picker';
import { WeekField } from '@app/components/schedule/week-field';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { ScheduleEditRequests } from '@app/providers/master-schedule/schedule-edit-requests';
import { Pages } from '@app/providers/navigation/pages';
import { provideCurrentPage } from '@app/providers/navigation/pages.fixture';
import { Portal } from '@app/providers/portal/portal';
import { ScheduleEditFilterPage } from './schedule-edit-filter.page';

it('asks for the same week again after one that could not be shown', async () => {
  const mobileScheduleData = { selectedStoreId: 1, selectedDeptId: 2, selectHrId: 3 };
  // A number stands where the edit page reads a list, so this is a week it could not draw. It is
  // never drawn here, as `open` is mocked.
  const find = vi.fn().mockResolvedValue({ weeklyScheduleInfo: 5 });
  // Runs the request at once and reports success, so the reply of `find` gets through.
  const call = async (request: () => unknown) => ({ ok: true, reply: await request() });
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      provideCurrentPage({ mobileScheduleData }, vi.fn()),
      { provide: Portal, useValue: { call } },
      { provide: ScheduleEditRequests, useValue: { find } },
    ],
  }).overrideComponent(ScheduleEditFilterPage, {
    remove: { imports: [CommonHeader, OrgFields, PersonPicker, WeekField] },
    add: { schemas: [CUSTOM_ELEMENTS_SCHEMA] },
  });
  // Undefined is what an opener gets from a page that closes without an answer; the filter then
  // keeps its own choices.
  const open = vi.spyOn(TestBed.inject(Pages), 'open').mockResolvedValue(undefined);
  const fixture = TestBed.createComponent(ScheduleEditFilterPage);
  await fixture.whenStable();
  // The count has to reach 1 and then 2. If the second submit were swallowed, for instance because
  // the first still counted as running, `waitFor` would time out.
  for (const times of [1, 2]) {
    (fixture.nativeElement as HTMLElement).querySelector('form')?.requestSubmit();
    await vi.waitFor(() => expect(open).toHaveBeenCalledTimes(times));
    await fixture.whenStable();
    // Compares only the three ids, since the page adds the text of the week to what it sends.
    expect(find).toHaveBeenLastCalledWith(expect.objectContaining(mobileScheduleData));
  }
});
