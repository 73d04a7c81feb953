/*
 * Drives the page through one continuous visit: the alerts load, a group is opened, a refresh
 * replaces the data, and a tap on an employee opens the week. The providers of time data and
 * dashboard data are stubs, while Pages stays real apart from its open method. The steps build on
 * each other, so their order matters.
 */
import { CUSTOM_ELEMENTS_SCHEMA } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { By } from '@angular/platform-browser';
import { provideTranslateService } from '@ngx-translate/core';
import { appState } from '@app/common/app-state';
import { PullRefresh } from '@app/components/controls/pull-refresh/pull-refresh';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { UserInfo } from '@app/domain/session/user-info';
import { DashboardService } from '@app/providers/home/dashboard.service';
import { Pages } from '@app/providers/navigation/pages';
import { provideCurrentPage } from '@app/providers/navigation/pages.fixture';
import { TaService } from '@app/providers/time/ta.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { TaDrillDownPage } from './time-attendance.page';

// appState outlives a single test, so the user set below has to be taken out again.
afterEach(() => (appState.userInfo = null));

it("draws the refreshed hours, and opens an alerted employee's week", async () => {
  appState.userInfo = { credential: { focusId: 118 } } as UserInfo;
  const subItems = [{ associateId: 7, displayName: 'Ruiz' }];
  const ta = {
    getTaAlert: vi.fn(async () => ({
      rootItems: [{ displayName: 'Late', subItems }, { displayName: 'Absent' }],
    })),
    findWeeklyTimeSheet: async () => ({ calendarId: 3 }),
  };
  const findSow1Data = async () => ({
    taChartData: { dataType: 'Regular;Leave;', data: '30;10;' },
  });
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      provideCurrentPage({ data: {}, filterData: {} }),
      { provide: TaService, useValue: ta },
      { provide: DashboardService, useValue: { findSow1Data } },
      { provide: UiTool, useValue: { showLoading: vi.fn(), hideLoadingOf: vi.fn() } },
    ],
  }).overrideComponent(TaDrillDownPage, {
    remove: { imports: [CommonHeader] },
    add: { schemas: [CUSTOM_ELEMENTS_SCHEMA] },
  });
  // Only open is replaced. loadAndOpen still runs its request and builds the parameters that the
  // last assertion looks at.
  const open = vi.spyOn(TestBed.inject(Pages), 'open').mockResolvedValue(undefined);
  const fixture = TestBed.createComponent(TaDrillDownPage);
  const view = fixture.nativeElement as HTMLElement;
  await fixture.whenStable();
  const tap = async (control: string) => {
    view.querySelector<HTMLElement>(control)?.click();
    await fixture.whenStable();
  };

  await tap('.head');
  // action is a signal input: the first call reads the bound function, the second runs the
  // refresh.
  await fixture.debugElement.query(By.directive(PullRefresh)).injector.get(PullRefresh).action()();
  await fixture.whenStable();
  // Regular has 30 of 30 + 10 = 40 hours, hence 75%. Absent comes without subItems and counts 0.
  expect(view.textContent).toMatch(/Regular: 30 \(75%\).*Late\s*1.*Absent\s*0/s);
  // One call comes from the constructor, the other from the refresh.
  expect(ta.getTaAlert.mock.calls).toEqual([[{ focusId: 118 }], [{ focusId: 118 }]]);

  // The group that was opened before the refresh is still open.
  await tap('.row');
  const filterData = expect.objectContaining({
    selectedAssociateId: 7,
    selectedView: 0,
    weekCalendarId: 3,
  });
  // Nothing awaits the promise that openWeek returns to the click, so the check is repeated until
  // the page has been opened.
  await vi.waitFor(() => expect(open).toHaveBeenCalledWith('ta', { filterData, firstInit: true }));
});
