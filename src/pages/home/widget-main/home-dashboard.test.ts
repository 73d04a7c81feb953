/*
 * Runs the real home, with its data sets, slices and error handling, against a fake portal, and
 * checks what ends up in the shared dashboard context. The service clients are proxies that write
 * the name of each operation to `asked` and answer from `replies`, so a test sets its replies
 * before it loads. `late` holds a reply back, which lets a test change the role, the place or the
 * user in the middle of a load. The home does not await its slices, so `settle` has to run before
 * a test looks at them.
 */
import { TestBed } from '@angular/core/testing';
import { appState } from '@app/common/app-state';
import type { DashboardData } from '@app/domain/home/dashboard';
import type { SliceName } from '@app/domain/home/dashboard-state';
import { checkedReply } from '@app/domain/portal/reply-check';
import type { Credential } from '@app/domain/session/credential';
import type { UserInfo } from '@app/domain/session/user-info';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { DashboardService } from '@app/providers/home/dashboard.service';
import { LoadErrors } from '@app/providers/home/load-errors';
import { EventsService } from '@app/providers/navigation/events.service';
import { HomeNavigation } from '@app/providers/navigation/home-navigation';
import { ManagementService } from '@app/providers/management/management.service';
import { RequestsService } from '@app/providers/requests/requests.service';
import { SchedulingService } from '@app/providers/schedule/scheduling.service';
import { SensorService } from '@app/providers/sensors/sensor.service';
import { TaService } from '@app/providers/time/ta.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { SollantWidgetDashboardContext } from '@app/widgets/shared/dashboard-context';
import { DataSets } from './data-sets';
import { HomeDashboard } from './home-dashboard';
import { HomeSlices } from './home-slices';
import { PendingExceptions } from './pending-exceptions';

/**
 * Each of these is provided as a proxy, so none of their own methods runs.
 */
const CLIENTS = [
  DashboardService,
  ManagementService,
  RequestsService,
  SchedulingService,
  SensorService,
  TaService,
];

/**
 * A function and not a promise, so that each request gets a fresh reply, and a rejection arises
 * only when somebody asks for it.
 */
type Reply = () => Promise<object>;

/**
 * For example, cards('REQUESTS') gives [{ widgetCode: 'SOLLANT_REQUESTS' }].
 */
const cards = (...codes: string[]) => codes.map((code) => ({ widgetCode: `SOLLANT_${code}` }));
/**
 * Four cards away and two at work, so the length of the grid tells which place is shown. The tests
 * share this object: spread it to vary it, and do not change it.
 */
const layout: DashboardData = {
  sollant30WidgetsAway: cards('CLIPBOARD', 'ACTUAL_HOURS', 'TA_EXCEPTIONS', 'MANAGE_REQUESTS'),
  sollant30WidgetsAtWork: cards('REQUESTS', 'SENSORS'),
  sollant30LayoutMode: 'AWAY',
  landing: { sectionContainerList: [[]] },
};

describe('the home', () => {
  /** The replies of the portal, by operation; any other operation gets an empty record. */
  let replies: Partial<Record<string, Reply>>;
  // In the order of the calls. A layout request carries its place, as in 'loadingDashboard AWAY'.
  let asked: string[];
  const uiTool = { showError: vi.fn(), showLoading: vi.fn(), hideLoadingOf: vi.fn() };
  const navigation = { signalHomeRoleScopedReady: vi.fn() };
  const client = () =>
    new Proxy(
      {},
      {
        // Whatever property is read becomes a method, so the operations need not be listed.
        get: (_, name: string) => (request: unknown, place?: string) => {
          asked.push(place ? `${name} ${place}` : name);
          // What a request contains is not recorded; only its operation and place can be checked.
          void request;
          // Looked up at the time of the call, so a test can change `replies` between two loads.
          const reply = replies[name]?.() ?? Promise.resolve({});
          // Only records that arrive pass through the check; a rejection goes straight on to the
          // caller.
          return reply.then((record) => checkedReply(record, { reply: 'receipt' }));
        },
      },
    );

  let home: HomeDashboard;
  const state = () => TestBed.inject(SollantWidgetDashboardContext).snapshot();
  const isReady = (name: SliceName) => state()?.[name]?.ready;
  // A timer fires after the promise callbacks that are already due, so chains of resolved replies
  // have run through by then. A reply held back by `late` stays pending.
  const settle = () => new Promise((resolve) => setTimeout(resolve));
  // Another `focusId` makes another role, for which the home starts over. Several permissions are
  // separated by spaces.
  const logIn = (focusId: number, permissions = '') => {
    const credential: Credential = { associateId: 1, focusId };
    appState.userInfo = { credential, permissionList: permissions.split(' ') } as UserInfo;
  };
  /** A reply that waits until the test releases it. */
  const late = (operation: string, reply: object) => {
    // These two only satisfy the type checker: the promise runs its function at once and replaces
    // them before `late` returns.
    let come = (): void => undefined;
    let fail = (_error: unknown): void => undefined;
    const promise = new Promise<object>((resolve, reject) => {
      come = () => resolve(reply);
      fail = reject;
    });
    // Each request for the operation gets the same promise, so one release answers them all.
    replies[operation] = () => promise;
    return { come, fail };
  };

  beforeEach(() => {
    // The mocks are shared by the tests, so their calls would otherwise add up from one test to
    // the next.
    vi.clearAllMocks();
    replies = { loadingDashboard: async () => layout };
    asked = [];
    TestBed.configureTestingModule({
      providers: [
        ...[DataSets, HomeDashboard, HomeSlices, LoadErrors, PendingExceptions],
        { provide: UiTool, useValue: uiTool },
        { provide: HomeNavigation, useValue: navigation },
        ...CLIENTS.map((provide) => ({
          provide,
          useFactory: client,
        })),
      ],
    });
    home = TestBed.inject(HomeDashboard);
    const appData = TestBed.inject(AppDataService);
    // With these two values the exceptions are on offer. The test that sets '22' expects them not
    // to be requested.
    appData.set('NEED_SEVER_CODE_VERSION', '25');
    appData.set('SHOW_TA_EXCEPTIONS', 'true');
    logIn(118);
  });
  // The user is kept outside the injector, so resetting the test bed would not remove it.
  afterEach(() => (appState.userInfo = null));

  it('shows the place that the portal names, and its cards', async () => {
    replies['loadingDashboard'] = async () => ({ ...layout, sollant30LayoutMode: 'AT_WORK' });
    await home.load();
    // Before any reply the home takes itself to be AWAY and says so in the request. The user has
    // chosen nothing, so the place in the reply wins, with its two cards.
    expect(asked[0]).toBe('loadingDashboard AWAY');
    expect(home.homeContext()).toBe('AT_WORK');
    expect(home.grid()).toHaveLength(2);
    expect(navigation.signalHomeRoleScopedReady).toHaveBeenCalledTimes(1);
  });

  it('asks once for its first layout, whoever wants to load it meanwhile', async () => {
    const first = late('loadingDashboard', { ...layout, sollant30LayoutMode: 'AT_WORK' });
    const loaded = home.load();
    // Has no effect while the first layout is awaited; otherwise the next load would send a second
    // request.
    home.forgetRunningLoad();
    await home.load();
    // Five seconds later, the limit of one second between forced loads no longer applies, so only
    // the missing layout can hold this load back.
    vi.spyOn(Date, 'now').mockReturnValueOnce(Date.now() + 5000);
    await home.load({ force: true });
    first.come();
    await loaded;
    expect(asked.filter((request) => request.startsWith('loadingDashboard'))).toHaveLength(1);
    expect(home.homeContext()).toBe('AT_WORK');
  });

  it('is that of the new role when the role changes while it loads', async () => {
    const old = late('loadingDashboard', { ...layout, sollant30WidgetsAway: cards('PWK') });
    const first = home.load();
    // The role now differs from the one being loaded, so the next load starts although the first
    // still waits for its layout.
    logIn(121);
    replies['loadingDashboard'] = async () => layout;
    await home.load();
    // Released only after the new load is complete, when it could do the most damage.
    old.come();
    await first;
    // The late layout has a single card, so four cards prove that the new one was kept.
    expect(home.grid()).toHaveLength(4);
    expect(home.layout.state()).toBe('loaded');
    expect(state()?.sowDataReady).toBe(true);
    // The overtaken load ends too, but only the newest one sends the signal.
    expect(navigation.signalHomeRoleScopedReady).toHaveBeenCalledTimes(1);
  });

  it('drops the data of the old role that comes late', async () => {
    const old = late('findScheduleDataMultipleWeeks', { multiWeeklyIntegratedList: [[[], []]] });
    const oldTasks = late('findSow2Data', { statusPending: 'old' });
    const first = home.load();
    // Lets the layout arrive, so that the requests of the cards are on their way when the role
    // changes.
    await settle();
    logIn(121);
    // Drops the held replies: the new role gets empty records at once, while the old promises stay
    // pending.
    replies = { loadingDashboard: async () => layout };
    await home.load();
    old.come();
    oldTasks.come();
    await first;
    expect(state()?.schedule?.mergedScheduleData).toEqual([]);
    expect(state()?.dashboardData?.statusPending).toBeUndefined();
    expect(state()?.sowDataReady).toBe(true);
  });

  it('waits for nothing that a change of place has overtaken', async () => {
    const tasks = late('findSow2Data', {});
    const first = home.load();
    await settle();
    // Resolves although the tasks are held back, because the cards at work do not need them. The
    // data sets of the first place go on loading, and it is their arrival that sets
    // `sowDataReady`.
    await home.selectHomeContext('AT_WORK');
    expect(state()?.sowDataReady).toBe(false);
    tasks.come();
    await first;
    await settle();
    expect(state()?.sowDataReady).toBe(true);
    // `actualHours` belongs to a card of the place that was left. Its load has to end all the
    // same.
    const slices: SliceName[] = ['schedule', 'requests', 'sensors', 'actualHours'];
    expect(slices.filter((name) => !isReady(name))).toEqual([]);
  });

  it('asks for the waiting requests when it knows their days, in another place too', async () => {
    replies['loadingDashboard'] = async () => ({ ...layout, sollant30LayoutMode: 'AT_WORK' });
    const tasks = late('findSow2Data', { startDateCalendarId: 7 });
    const first = home.load();
    await settle();
    const choosing = home.selectHomeContext('AWAY');
    await settle();
    // The days come with the tasks, which are still held back.
    expect(asked).not.toContain('enterSubRequestListFromDashboard');
    tasks.come();
    await Promise.all([first, choosing]);
    await settle();
    // The first place has no card for these requests, and its load of the data sets has been
    // overtaken, so only the second place asks.
    expect(asked.filter((name) => name === 'enterSubRequestListFromDashboard')).toHaveLength(1);
    expect(isReady('manageRequests')).toBe(true);
  });

  it.each(['AT_WORK', 'AWAY'] as const)(
    'keeps the place %s that the user chooses before the first layout is there',
    async (chosen) => {
      // The portal names the place that the user did not choose, so only the choice can explain
      // the result.
      const other = chosen === 'AWAY' ? 'AT_WORK' : 'AWAY';
      const first = late('loadingDashboard', { ...layout, sollant30LayoutMode: other });
      const loading = home.load();
      // There is no layout yet, so this loads everything anew, even for AWAY, which the home
      // already assumes.
      const choosing = home.selectHomeContext(chosen);
      first.come();
      await Promise.all([loading, choosing]);
      // Without this second request, the portal would never hear of a choice that equals the
      // assumed place.
      expect(asked.at(1)).toBe(`loadingDashboard ${chosen}`);
      expect(home.homeContext()).toBe(chosen);
      expect(state()?.sowDataReady).toBe(true);
    },
  );

  it('stays in its place until the layout of the other one has come', async () => {
    await home.load();
    replies['loadingDashboard'] = () => Promise.reject({ status: 0 });
    await home.selectHomeContext('AT_WORK');
    // A failed layout publishes nothing: the place, its four cards and their data are as before.
    expect([home.homeContext(), home.grid().length, isReady('actualHours')]).toEqual([
      ...['AWAY', 4, true],
    ]);
    replies['loadingDashboard'] = async () => layout;
    // The place was never switched, so choosing it again still counts as a change and sends a
    // request.
    await home.selectHomeContext('AT_WORK');
    expect([home.homeContext(), home.grid().length]).toEqual(['AT_WORK', 2]);
  });

  it('does not ask twice for what is on its way, and can be loaded again after a failure', async () => {
    const layouts = () => asked.filter((name) => name.startsWith('loadingDashboard')).length;
    const slow = late('loadingDashboard', layout);
    const loading = home.load();
    await home.load();
    // Even with `force` there is no second request, as the first layout is still awaited.
    await home.load({ force: true });
    expect(layouts()).toBe(1);
    slow.fail({ status: 503 });
    await loading;
    expect(home.layout.state()).toBe('failed');
    // The signal is sent after a failure as well, so that those who wait for it can go on.
    expect(navigation.signalHomeRoleScopedReady).toHaveBeenCalledTimes(1);
    replies['loadingDashboard'] = async () => layout;
    // The failure has set the start time back to 0, so this forced load is not refused for coming
    // within a second of the last.
    await home.load({ force: true });
    expect([layouts(), home.grid().length]).toEqual([2, 4]);
  });

  it('asks again for what another page may have changed while it was loading', async () => {
    // A single entry with `requestFrom` 1 counts as one submitted request.
    const mSpecificPageDataList = [{ requestFrom: 1 }];
    replies['enterMobileRequestListFromDashboard'] = async () => ({ mSpecificPageDataList });
    const tasks = late('findSow2Data', {});
    const first = home.load();
    await settle();
    expect(state()?.requests?.submittedCount).toBe(1);
    // The layout is there by now, so this does forget the running load, and the next one is not
    // skipped.
    home.forgetRunningLoad();
    // The list of requests now comes back empty, so the count has to fall from 1 to 0.
    replies = { loadingDashboard: async () => layout };
    await home.load();
    tasks.come();
    await first;
    expect(state()?.requests?.submittedCount).toBe(0);
  });

  // One operation for each stage of a load: the layout, the data sets and a slice.
  it.each([
    ['loadingDashboard', layout],
    ['findSow2Data', {}],
    ['findTaExceptions', { message: 'Closed today' }],
  ])('forgets the user at the logout while %s is on its way', async (operation, reply) => {
    const slow = late(operation, reply);
    const loading = home.load();
    await settle();
    // Joined into one text because a layout request is recorded together with its place.
    expect(asked.join()).toContain(operation);
    appState.userInfo = null;
    home.clear();
    slow.come();
    await loading;
    await settle();
    // Null and not an empty record: a late reply must not begin a new one.
    expect(state()).toBeNull();
    expect(uiTool.showError).not.toHaveBeenCalled();
  });

  it('shows what it had until the new data is there, and nothing of it afterwards', async () => {
    const tasks = () => state()?.dashboardData?.regularTaskArray;
    replies['findSow2Data'] = async () => ({ regularTaskArray: { 1: ['Cooler'] } });
    await home.load();
    // This layout has no cards for AWAY, so the empty grid shows that it has been taken over while
    // the old tasks are still there.
    replies['loadingDashboard'] = async () => ({ ...layout, sollant30WidgetsAway: null });
    const slow = late('findSow2Data', { regularTaskArray: { 1: [] } });
    const loading = home.load();
    await settle();
    expect([home.grid(), tasks(), state()?.sowDataReady]).toEqual([[], { 1: ['Cooler'] }, true]);
    slow.come();
    await loading;
    // The reply is merged into the bare layout and not into the old record, so 'Cooler' is gone.
    expect(tasks()).toEqual({ 1: [] });
  });

  // The slice, the operation that loads it, and the permission to log in with.
  const slices: [SliceName, string, string][] = [
    ['schedule', 'findScheduleDataMultipleWeeks', ''],
    ['requests', 'enterMobileRequestListFromDashboard', ''],
    ['sensors', 'getSensorList', 'SENSOR_MANAGEMENT_VIEW'],
    ['manageRequests', 'enterSubRequestListFromDashboard', ''],
    ['taExceptions', 'enterSuperTimeSheets', ''],
    ['actualHours', 'findTAHoursAndPay', 'DDS_SCH_REPORT_MYINFORMATION_BENEFIT_HOURSPAY'],
  ];
  it.each(slices)(
    'leaves no card of %s waiting when its load fails',
    async (name, operation, may) => {
      logIn(118, may);
      replies[operation] = async () => ({ message: 'Closed today' });
      await home.load();
      // The load of the home does not wait for the slices, so their failure arrives only now.
      await settle();
      expect(asked).toContain(operation);
      expect(state()?.[name]).toMatchObject({ ready: true, hasFailed: true });
      expect(uiTool.showError).toHaveBeenCalledTimes(1);
      replies = {};
      TestBed.inject(EventsService).publish('retryHomeSlice', name);
      // The slice is invalidated while the event is being handled, so its cards wait again even
      // before the reply comes.
      expect(isReady(name)).toBe(false);
      await settle();
      expect(isReady(name)).toBe(true);
      // The new slice replaces the failed one as a whole, and its flag with it.
      expect(state()?.[name]?.hasFailed).toBeUndefined();
    },
  );

  it('keeps what the cards show when it cannot be loaded again', async () => {
    const regularTaskArray = { 1: ['Cooler'] };
    const mSpecificPageDataList = [{ requestFrom: 1 }];
    replies['findSow2Data'] = async () => ({ regularTaskArray });
    replies['enterMobileRequestListFromDashboard'] = async () => ({ mSpecificPageDataList });
    await home.load();
    await settle();
    replies['findSow2Data'] = () => Promise.reject({ status: 0 });
    replies['enterMobileRequestListFromDashboard'] = async () => ({ message: 'Closed today' });
    await home.load();
    await settle();
    // A rejection and a refusal are two different errors, so each is shown.
    expect(uiTool.showError).toHaveBeenCalledTimes(2);
    expect(state()).toMatchObject({
      dashboardData: { regularTaskArray },
      requests: { submittedCount: 1, requestListData: { mSpecificPageDataList } },
    });
  });

  it('asks for nothing that the user may not see', async () => {
    TestBed.inject(AppDataService).set('NEED_SEVER_CODE_VERSION', '22');
    await home.load();
    await settle();
    // The user of `beforeEach` has no permission for sensors or hours, and level 22 rules out the
    // exceptions.
    for (const operation of ['getSensorList', 'enterSuperTimeSheets', 'findTAHoursAndPay'])
      expect(asked).not.toContain(operation);
    // What is not on offer has not failed: the slice is ready with dashes, and a `hasFailed` would
    // break this comparison.
    expect(state()?.actualHours).toEqual({
      ready: true,
      totalHours: '—',
      totalCost: '—',
      showCost: false,
    });
  });

  it('tells an error once that all its loads have met', async () => {
    // Each rejection is an object of its own, so equal errors have to be recognised by what they
    // contain.
    for (const [, operation] of slices) replies[operation] = () => Promise.reject({ status: 0 });
    await home.load();
    await settle();
    expect(uiTool.showError).toHaveBeenCalledTimes(1);
  });

  it('tells once what several cards are refused, however often it loads', async () => {
    for (const [, operation] of slices)
      replies[operation] = async () => ({ message: 'Closed today' });
    for (let loads = 0; loads < 2; loads++) {
      await home.load();
      await settle();
    }
    expect(uiTool.showError).toHaveBeenCalledExactlyOnceWith('Closed today');
    expect(state()?.requests).toMatchObject({ hasFailed: true, reason: 'Closed today' });
    // For another role the home forgets which errors it has told, so the same words appear a
    // second time.
    logIn(121);
    await home.load();
    await settle();
    expect(uiTool.showError).toHaveBeenCalledTimes(2);
  });

  it('looks for exceptions in the week that has some', async () => {
    const exception = { exceptionId: 4, exceptionStr: 'Late', dateStr: '05/20/2024' };
    const weeks = [{ selectedWeekDayStr: '05/20/2024', taExceptionsPending: 1 }];
    replies['findTaExceptionsForDashboard'] = async () => ({ taExceptionsByWeek: weeks });
    // Without the associates there are still exceptions to show, so this refusal must not reach
    // the user.
    replies['getAssociateSelection'] = async () => ({ message: 'No associates' });
    replies['findTaExceptions'] = async () => {
      // The proxy records a call before it asks for the reply, so the first call already counts 1
      // and gets an empty list. The second call counts 2 and gets the exception.
      const isFirst = asked.filter((name) => name === 'findTaExceptions').length === 1;
      return { taExceptions: isFirst ? [] : [exception] };
    };
    await home.load();
    await settle();
    expect(state()?.taExceptions).toMatchObject({
      ready: true,
      pendingCount: 1,
      pendingExceptions: [{ exceptionId: 4 }],
    });
    expect(uiTool.showError).not.toHaveBeenCalled();
  });
});
