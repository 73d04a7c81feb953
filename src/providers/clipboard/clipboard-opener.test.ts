/*
 * Checks which task data reaches the clipboard page for combinations of permission and filter. The
 * dashboard and the pages are stubs, so the real opener fetches from fixed replies and the mocked
 * open call records what it was given.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { appState } from '@app/common/app-state';
import type { UserInfo } from '@app/domain/session/user-info';
import { providePages } from '@app/providers/navigation/pages.fixture';
import { ALL_TASKS, ClipboardOpener } from './clipboard-opener';
import { DashboardService } from '@app/providers/home/dashboard.service';
import { UiTool } from '@app/providers/ui/ui-tool';

const OVERDUE = 2;

// The team's tasks need both conditions, so each of the last two rows breaks just one: a status
// filter, then a missing permission.
it.each([
  ['MOBILE_SHOW_TEAM_VIEW_CLIPBOARD', ALL_TASKS, true],
  ['MOBILE_SHOW_TEAM_VIEW_CLIPBOARD', OVERDUE, false],
  ['', ALL_TASKS, false],
])('with the permission "%s" and the filter %i, the team is on: %j', async (code, filter, isOn) => {
  const pages = { open: vi.fn() };
  const own = { message: '', regularTaskArray: { 1: [] } };
  // The team reply carries a regularTaskArray of its own, unlike that of the own reply, so the
  // comparison fails if it replaces the user's tasks.
  const team = { regularTaskArrayTeam: { 1: [{ id: 1 }] }, regularTaskArray: { 2: [] } };
  appState.userInfo = {
    credential: { associateId: 42 },
    permissionList: [code],
    currentOrgLevel: 5,
    unitOrgLevel: 5,
  } as UserInfo;
  TestBed.configureTestingModule({
    providers: [
      provideRouter([]),
      providePages(pages),
      { provide: UiTool, useValue: { showLoading: () => 1, hideLoadingOf: vi.fn() } },
      {
        provide: DashboardService,
        useValue: {
          findTaskWorkflowListV15: async () => own,
          findTaskWorkflowListForTeamV15: async () => team,
        },
      },
    ],
  });
  await TestBed.inject(ClipboardOpener).open({}, filter);
  const [page, parameters] = pages.open.mock.calls[0];
  expect([page, parameters.filter]).toEqual(['clipboard', filter]);
  const { regularTaskArrayTeam } = team;
  // toEqual ignores keys that are undefined, such as the regularTasksSolutionArrayTeam that the
  // opener copies from a reply without one.
  expect(parameters.data).toEqual(isOn ? { ...own, regularTaskArrayTeam } : own);
  appState.userInfo = null;
});
