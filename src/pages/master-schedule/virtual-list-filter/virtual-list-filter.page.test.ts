/*
 * Checks both ways in which the filter page can hand over the week it finds, by running one test
 * body under two page names. Stubs replace the portal, the shift provider and the navigation, so
 * the test only clicks the button and looks at the recorded calls.
 */
import { CUSTOM_ELEMENTS_SCHEMA } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { OrgFields } from '@app/components/management/org-fields';
import { WeekField } from '@app/components/schedule/week-field';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { VirtualWeek } from '@app/domain/master-schedule/virtual-schedule';
import { OpenShiftRequests } from '@app/providers/master-schedule/open-shift-requests';
import { Pages } from '@app/providers/navigation/pages';
import { provideCurrentPage } from '@app/providers/navigation/pages.fixture';
import { Portal } from '@app/providers/portal/portal';
import { VirtualListFilterPage } from './virtual-list-filter.page';

it.each([
  ['virtual-list-filter', 'the list that waits for it'],
  ['virtual-schedule-list-filter', 'a new list'],
])('%s hands its week to %s', async (name) => {
  // There is no department list and there are no sub-departments here, so the page has to derive
  // the list [2] and ask for the sub-departments by itself.
  const opened = { requestListData: { selectedDeptId: 2 }, virtualDate: '2027-01-04' };
  const week = { virturlScheduleListForSup: [] };
  const find = vi.fn().mockResolvedValue(week);
  const subDeptItems = [{ value: 21, label: 'Dairy' }];
  // Merges the choice into the filter and adds sub-departments, which shows later whether the page
  // stored the reply.
  const changed = async (filter: VirtualWeek, change: VirtualWeek) => ({
    ...filter,
    ...change,
    subDeptItems,
  });
  const answered = vi.fn<(answer: unknown) => unknown>();
  // Runs the request at once and reports success, so the page receives exactly what the stubs
  // return.
  const call = async (request: () => unknown) => ({ ok: true, reply: await request() });
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      provideCurrentPage(opened, answered),
      { provide: Portal, useValue: { call } },
      { provide: OpenShiftRequests, useValue: { changed, find } },
    ],
  }).overrideComponent(VirtualListFilterPage, {
    remove: { imports: [CommonHeader, OrgFields, WeekField] },
    add: { schemas: [CUSTOM_ELEMENTS_SCHEMA] },
  });
  const pages = TestBed.inject(Pages);
  // The name must be in place before the click, because the page reads it after its search to
  // choose the route.
  vi.spyOn(pages, 'current').mockReturnValue(name);
  const replaced = vi.spyOn(pages, 'replace').mockResolvedValue(undefined);

  const fixture = TestBed.createComponent(VirtualListFilterPage);
  // Waits for the request started in the constructor; clicking earlier could search with a filter
  // that still lacks its sub-departments.
  await fixture.whenStable();
  (fixture.nativeElement as HTMLElement).querySelector('button')?.click();
  await fixture.whenStable();
  const filter = { selectedDeptId: 2, selectedDeptIdList: [2], subDeptItems };
  expect(find).toHaveBeenCalledWith(filter, '2027-01-04');
  const found = { requestListData: week, virtualDate: '2027-01-04' };
  const isAlone = name === 'virtual-schedule-list-filter';
  // Both call lists are compared together, so using the wrong route, or both, fails the test.
  await vi.waitFor(() =>
    expect([answered.mock.calls, replaced.mock.calls]).toEqual(
      isAlone ? [[], [['virtual-schedule-list', found]]] : [[[found]], []],
    ),
  );
});
