/*
 * Checks when `ClassicHome` loads, what it keeps after a failure and what a role switch does to
 * requests that are still running. The real `ClassicHome` and `LoadErrors` run against fakes of
 * the services around them. The fake dashboard replies at once by default, and a test changes just
 * the next call to delay or refuse it. Calls of `isReady` count the loads that reported their end.
 */
import { TestBed } from '@angular/core/testing';
import { appState } from '@app/common/app-state';
import type { Landing } from '@app/domain/home/dashboard';
import { Refusal } from '@app/domain/portal/reply-check';
import type { UserInfo } from '@app/domain/session/user-info';
import { DashboardService } from '@app/providers/home/dashboard.service';
import { LoadErrors } from '@app/providers/home/load-errors';
import { NotificationService } from '@app/providers/messages/notification.service';
import { HomeNavigation } from '@app/providers/navigation/home-navigation';
import { UiTool } from '@app/providers/ui/ui-tool';
import { ClassicHome } from './classic-home';
import { HomeWeather } from './home-weather';

const landing: Landing = { sectionCount: 1, sectionContainerList: [[{ xhtml: 'News' }]] };

describe('the classic home', () => {
  const uiTool = { showError: vi.fn(), toast: vi.fn() };
  const isReady = vi.fn();
  const dashboard = {
    enterDashboard: vi.fn(async (): Promise<object> => ({ landing })),
    findSow1Data: vi.fn(async (_request: unknown): Promise<object> => ({})),
    findSow2Data: vi.fn(async (): Promise<object> => ({})),
  };
  /** A reply that waits until the test releases it. */
  const late = (operation: keyof typeof dashboard, reply: object) => {
    // Does nothing until the operation is called, which is when the promise and its `resolve` come
    // into being.
    let come = (): void => undefined;
    dashboard[operation].mockImplementationOnce(
      () => new Promise((resolve) => (come = () => resolve(reply))),
    );
    // Reads `come` at the time of release. Returning `come` itself would hand out the initial
    // empty function.
    return () => come();
  };
  // Another `focusId` is enough to count as another role.
  const logIn = (focusId: number) =>
    (appState.userInfo = { credential: { associateId: 1, focusId } } as UserInfo);
  let home: ClassicHome;

  beforeEach(() => {
    // Clears the recorded calls but keeps the default replies.
    vi.clearAllMocks();
    TestBed.configureTestingModule({
      providers: [
        ...[ClassicHome, LoadErrors],
        { provide: DashboardService, useValue: dashboard },
        { provide: HomeNavigation, useValue: { signalHomeRoleScopedReady: isReady } },
        { provide: HomeWeather, useValue: { load: async () => undefined } },
        { provide: NotificationService, useValue: { notifyRefresh: async () => undefined } },
        { provide: UiTool, useValue: uiTool },
      ],
    });
    logIn(118);
    home = TestBed.inject(ClassicHome);
  });
  // Both values live outside the TestBed, so they would carry over into the next test.
  afterEach(() => {
    appState.userInfo = null;
    UiTool.connected = true;
  });

  it('loads at once, then at most once a minute unless it is forced', async () => {
    home.enter();
    await vi.waitFor(() => expect(isReady).toHaveBeenCalledTimes(1));
    expect(home.columns()).toHaveLength(1);
    await home.load();
    expect(dashboard.enterDashboard).toHaveBeenCalledTimes(1);
    await home.load({ force: true });
    expect(dashboard.enterDashboard).toHaveBeenCalledTimes(2);
  });

  it('sends nothing without a network, and holds up no role switch', async () => {
    UiTool.connected = false;
    await home.load({ force: true });
    expect(dashboard.enterDashboard).not.toHaveBeenCalled();
    // Whoever waits for the new role's home gets the signal even though no load took place.
    expect(isReady).toHaveBeenCalledTimes(1);
    // The state is "failed", not "loading", so that the user can try again.
    expect(home.landingLoad.state()).toBe('failed');
  });

  it('becomes that of another role while it loads', async () => {
    const oldTasks = late('findSow2Data', { statusPending: 'old' });
    const first = home.load();
    // The role must change while the old request is under way, so the test waits until it has been
    // sent.
    await vi.waitFor(() => expect(dashboard.findSow2Data).toHaveBeenCalled());
    logIn(121);
    await home.load();
    expect(home.isLoading()).toBe(false);
    // This reply belongs to role 118. It must not replace the tasks of role 121, touch the count
    // that `startOver` set to 0, or signal a second time.
    oldTasks();
    await first;
    expect(home.tasks.data()).toEqual({});
    expect(home.isLoading()).toBe(false);
    expect(isReady).toHaveBeenCalledTimes(1);
  });

  it('keeps what it shows when a load fails, and loads again with the next entry', async () => {
    await home.load();
    dashboard.enterDashboard.mockRejectedValueOnce(new Refusal('Closed today'));
    await home.load({ force: true });
    expect(uiTool.showError).toHaveBeenCalledExactlyOnceWith('Closed today');
    // The one column of the first load is still there, and both the successful and the failed load
    // have signalled.
    expect([home.columns().length, isReady.mock.calls.length]).toEqual([1, 2]);
    // Needs no `force`: the failure set `startedAt` to 0, so the minute no longer holds it back.
    await home.load();
    expect(dashboard.enterDashboard).toHaveBeenCalledTimes(3);
  });

  it('raises no alert over another page', async () => {
    const page = document.createElement('app-dashboard-main');
    // The class that Ionic gives to a page that is covered by another one.
    page.className = 'ion-page-hidden';
    document.body.append(page);
    dashboard.findSow2Data.mockRejectedValueOnce(new Refusal('Closed today'));
    expect(await home.tasks.update()).toBe(false);
    page.remove();
    expect(uiTool.showError).not.toHaveBeenCalled();
  });

  it('asks for patience while it loads', async () => {
    const tasks = late('findSow2Data', {});
    const open = vi.fn();
    const loading = home.load();
    await vi.waitFor(() => expect(dashboard.findSow2Data).toHaveBeenCalled());
    home.whenLoaded(open)();
    await home.refresh();
    // One toast comes from the wrapped link and one from `refresh`; neither opens nor loads
    // anything.
    expect(uiTool.toast).toHaveBeenCalledTimes(2);
    tasks();
    await loading;
    home.whenLoaded(open)();
    expect(open).toHaveBeenCalledTimes(1);
  });

  it('finds the tasks anew when the user comes back from them, and lets nobody wait', async () => {
    await home.load();
    // Has to follow the first load, which would otherwise take the delayed reply itself and never
    // end.
    const tasks = late('findSow2Data', { statusPending: 'new' });
    home.openingTasks(async () => undefined)();
    await vi.waitFor(() => expect(dashboard.findSow2Data).toHaveBeenCalledTimes(2));
    // `update` is not counted as loading, unlike the requests of a load.
    expect(home.isLoading()).toBe(false);
    tasks();
    await vi.waitFor(() => expect(home.tasks.data()).toEqual({ statusPending: 'new' }));
    expect(dashboard.enterDashboard).toHaveBeenCalledTimes(1);
  });

  it('goes back to the part of the store that is shown when another one is refused', async () => {
    await home.load();
    dashboard.findSow1Data.mockRejectedValueOnce(new Refusal('Closed today'));
    // Part 4 is refused, so `showPart` puts back the earlier `undefined`. Part 5 succeeds and
    // stays, which is why the plain refresh asks for 5 again.
    await home.showPart(4);
    await home.showPart(5);
    await home.figures.refresh();
    const asked = dashboard.findSow1Data.mock.calls.map(([request]) => request);
    expect(asked.map((request) => (request as { subOrg?: number }).subOrg)).toEqual([
      undefined,
      4,
      5,
      5,
    ]);
  });
});
