/*
 * Tests the scheduling page with faked services, from its first load to a pull to refresh and the
 * way to a week. Each test calls `open`, which builds the page, lets the first load finish and
 * returns the mocks with helpers to tap, read texts and refresh. The signed-in user lives in the
 * shared appState, so it is set in `open` and removed after each test.
 */
import { CUSTOM_ELEMENTS_SCHEMA } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { By } from '@angular/platform-browser';
import { provideRouter } from '@angular/router';
import { provideTranslateService } from '@ngx-translate/core';
import { appState } from '@app/common/app-state';
import { useLocale } from '@app/common/locale.fixture';
import { PullRefresh } from '@app/components/controls/pull-refresh/pull-refresh';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { Refusal } from '@app/domain/portal/reply-check';
import type { UserInfo } from '@app/domain/session/user-info';
import { DashboardService } from '@app/providers/home/dashboard.service';
import { MasterScheduleService } from '@app/providers/master-schedule/master-schedule.service';
import { Pages } from '@app/providers/navigation/pages';
import { provideCurrentPage } from '@app/providers/navigation/pages.fixture';
import { SchedulingService } from '@app/providers/schedule/scheduling.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { SchedulingPage } from './scheduling.page';

/**
 * The type ids come once as text and once as a number, and the second group has no list at all,
 * which the page has to count as zero alerts.
 */
const items = [
  {
    dashboardName: 'Open shifts',
    dashboardList: [
      { text: 'Next week', dashboardTypeId: '4', weekDateStr: '03/10/2025' },
      { text: 'No baker', dashboardTypeId: 1 },
    ],
  },
  { dashboardName: 'Overtime' },
];

async function open() {
  useLocale('en-US');
  appState.userInfo = { credential: { focusId: 118 } } as UserInfo;
  const getSchedulingAlert = vi.fn().mockResolvedValue({ items });
  const enterVirtualScheduleList = vi.fn().mockResolvedValue({ storeItems: [] });
  // Differs from the grades in the page parameters, so a test can tell whether a refresh replaced
  // them.
  const findSow1Data = () => Promise.resolve({ schedulingChartData: { value1: 9 } });
  const showError = vi.fn();
  const data = { schedulingChartData: { value1: '3', value2: 1 } };
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      provideRouter([{ path: 'virtual-schedule-list-filter', children: [] }]),
      provideCurrentPage({ data, name: 'Scheduling', dashboardData: {} }),
      { provide: SchedulingService, useValue: { getSchedulingAlert } },
      { provide: MasterScheduleService, useValue: { enterVirtualScheduleList } },
      { provide: DashboardService, useValue: { findSow1Data } },
      { provide: UiTool, useValue: { showError, showLoading: () => 1, hideLoadingOf: vi.fn() } },
    ],
  }).overrideComponent(SchedulingPage, {
    remove: { imports: [CommonHeader] },
    add: { schemas: [CUSTOM_ELEMENTS_SCHEMA] },
  });
  // Must come before the page is created. It stops real navigation and records the target page and
  // its parameters.
  const opened = vi.spyOn(TestBed.inject(Pages), 'open').mockResolvedValue(undefined);
  const fixture = TestBed.createComponent(SchedulingPage);
  const view = fixture.nativeElement as HTMLElement;
  // The timeout lets promises that are already settled run their callbacks; whenStable then waits
  // for Angular to draw the result.
  const settle = async () => {
    await new Promise((resolve) => setTimeout(resolve));
    await fixture.whenStable();
  };
  // Imitates what Ionic does when it shows a page: the class marks the page element, and the event
  // tells it that it is being entered.
  view.classList.add('ion-page');
  view.dispatchEvent(new Event('ionViewWillEnter'));
  await settle();
  const tap = (selector: string) => {
    // A missing element is passed over here, so a wrong selector shows up in the expectation that
    // follows.
    view.querySelector<HTMLElement>(selector)?.click();
    return settle();
  };
  // All whitespace is removed, so the name "Open shifts" and its count 2 read "Openshifts2".
  const texts = (selector: string) =>
    [...view.querySelectorAll(selector)].map(({ textContent }) => textContent?.replace(/\s/g, ''));
  // Runs the handler given to PullRefresh without a gesture: the first call reads the input, the
  // second starts the refresh.
  const refresh = async () => {
    await fixture.debugElement
      .query(By.directive(PullRefresh))
      .injector.get(PullRefresh)
      .action()();
    await settle();
  };
  return { getSchedulingAlert, enterVirtualScheduleList, opened, showError, tap, texts, refresh };
}

afterEach(() => (appState.userInfo = null));

it('lists closed groups, and leads from the alert of a week to that week', async () => {
  const { getSchedulingAlert, enterVirtualScheduleList, opened, tap, texts, refresh } =
    await open();
  expect(getSchedulingAlert.mock.lastCall?.[0]).toMatchObject({ focusId: 118 });
  // Only heads are found, which shows that the groups start closed.
  expect(texts('.head, .row')).toEqual(['Openshifts2', 'Overtime0']);

  // The group is opened before the refresh, so the next expectation also proves that it stays open
  // when the groups are rebuilt. Of its two alerts, only the one of a week is a button.
  await tap('.head');
  await refresh();
  expect(texts('button.row')).toEqual(['Nextweek']);
  await tap('button.row');
  // The request carries the date as the portal sent it, while the opened page gets it as
  // 2025-03-10.
  expect(enterVirtualScheduleList.mock.lastCall?.[0]).toMatchObject({
    paramLong1: null,
    paramString1: '03/10/2025',
  });
  await vi.waitFor(() =>
    expect(opened).toHaveBeenCalledWith('virtual-schedule-list-filter', {
      requestListData: { storeItems: [] },
      virtualDate: '2025-03-10',
    }),
  );
});

it('refreshes the grades, and keeps the alerts when new ones are refused', async () => {
  const { getSchedulingAlert, showError, tap, texts, refresh } = await open();
  await tap('.legend > button');
  // 3 of 3 + 1 schedules are 75%, so "A:", "3" and "75%" run together.
  expect(texts('.share')).toEqual(['A:375%']);

  // Only the alerts fail. The grades still arrive, with 9 as the only value, hence 100%, and both
  // groups remain from the first load.
  getSchedulingAlert.mockRejectedValue(new Refusal('Not now.'));
  await refresh();
  expect(texts('.share')).toEqual(['A:9100%']);
  expect(showError).toHaveBeenCalledWith('Not now.');
  expect(texts('.head')).toHaveLength(2);
});
