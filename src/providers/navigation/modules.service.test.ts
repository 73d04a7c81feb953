/*
 * Checks which modules a user may open and what opening one does. The access tests put a user into
 * `appState`, have `AppDataService` work out the enabled modules and then ask the real `Modules`
 * about a fixed list of keys. The opening tests replace pages, portal or home navigation with
 * stubs that record what reaches them. Providers and overrides must be set before a test's first
 * `TestBed.inject`, after which TestBed accepts no more of them.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { provideTranslateService } from '@ngx-translate/core';
import { appState } from '@app/common/app-state';
import { Credential } from '@app/domain/session/credential';
import { UserInfo } from '@app/domain/session/user-info';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { AREA_MODULES } from './all-modules';
import { EventsService } from './events.service';
import { HomeNavigation } from './home-navigation';
import { Modules } from './modules.service';
import { Pages } from './pages';
import { providePages } from './pages.fixture';
import { Portal } from '@app/providers/portal/portal';
import { SchedulingService } from '@app/providers/schedule/scheduling.service';

/**
 * The expected lists below follow this order, because `allowed` filters this array.
 */
const KEYS = [
  'Home',
  'Setting',
  'ContactUS',
  'PersonalContact',
  'MessageFilter',
  'SwitchRole',
  'Logout',
  'Schedule',
  'TeamSchedule',
  'Task',
  'Reports',
  'Tickets',
  'TimeAttendance',
  'AssociateManagement',
  'Journal',
  'Communication',
];

describe('Modules', () => {
  // Signs in a user with the given permissions and returns the keys open to that user. It can run
  // twice in one test: the same `Modules` instance then answers for the new user.
  const allowed = (permissions: string, more: Partial<UserInfo> = {}, disabled = '') => {
    const permissionList = permissions.split(' ');
    const user = { permissionList, disabledModulesOnPersonal: disabled, ...more } as UserInfo;
    appState.userInfo = user;
    TestBed.inject(AppDataService).initModuleEnabled(user);
    const modules = TestBed.inject(Modules);
    // Left out of the result, so that the table shows just what the permissions add.
    const everybody = ['Home', 'Setting', 'Logout'];
    return KEYS.filter((key) => modules.allows(key) && !everybody.includes(key));
  };
  const manager = { isManager: true };
  beforeEach(() => TestBed.configureTestingModule({ providers: [provideTranslateService()] }));
  // `appState` outlives TestBed, so the user has to be removed by hand.
  afterEach(() => (appState.userInfo = null));

  // Neighbouring rows differ in one condition to show what each rule needs. MODULE_GH4 alone opens
  // nothing; with the two EEM permissions it opens Task and Reports, and disabling "report" leaves
  // Task. The journal permissions open nothing until the user is a manager as well.
  it.each([
    ['', {}, '', []],
    ['MODULE_LS', {}, '', ['Schedule']],
    ['MODULE_LS VIEW_TEAM_SCH_IN_MOBILE', {}, 'scheduling', ['TeamSchedule']],
    ['MODULE_GH4', {}, '', []],
    ['MODULE_GH4 EEM_PERFORM_TASK EEM_PERFORM_REPORT_TASK', {}, '', ['Task', 'Reports']],
    ['MODULE_GH4 EEM_PERFORM_TASK EEM_PERFORM_REPORT_TASK', {}, 'report', ['Task']],
    ['EEM_TICKET_TASK_MANAGE', {}, '', ['Tickets']],
    ['EEM_TICKET_CREATE', {}, 'task', []],
    ['TA_MANAGE_TIMESHEETS_WEEKLY_VIEW', {}, '', ['TimeAttendance']],
    ['SHOW_JOURNAL DDS_OP_MGMT_WALL_SCHEDULE', {}, '', []],
    ['SHOW_JOURNAL DDS_OP_MGMT_WALL_SCHEDULE', manager, '', ['AssociateManagement', 'Journal']],
    ['DDS_REQUESTS_APP_REQ MOBILE_SUPERVISOR_VIR_SCH', manager, '', []],
    ['MODULE_LS MOBILE_SUPERVISOR_VIR_SCH', manager, '', ['Schedule', 'AssociateManagement']],
    ['MOBILE_SHOW_CONTACT_US EDIT_BASIC_CONTACT_TAB', {}, '', ['ContactUS', 'PersonalContact']],
    ['MOBILE_SHOW_MY_INFO MOBILE_COMMUNITY', {}, '', ['MessageFilter', 'Communication']],
    ['MOBILE_SHOW_MY_INFO MOBILE_COMMUNITY', {}, 'communication', []],
    ['EEM_REDUCE_ROLE', {}, '', ['SwitchRole']],
  ])('with "%s" %j and without "%s" a user may open %j', (permissions, more, disabled, keys) =>
    expect(allowed(permissions, more, disabled)).toEqual(keys),
  );

  // A repeated key would make the array longer than its set. Keys have to be unique across areas
  // because menus, footer and quick links name a module by its key alone.
  it('has no key in two areas', () => {
    const keys = AREA_MODULES.flatMap((rows) => Object.keys(rows));
    expect(keys).toEqual([...new Set(keys)]);
  });

  it('lets everybody with several stores switch between them', () => {
    const focus = { id: 1, idString: null, name: 'Maple Street' };
    // No permission is given in either case, so the number of stores alone makes the difference:
    // one store gives nothing to switch to, two give SwitchRole.
    expect(allowed('', { focusList: [focus] })).toEqual([]);
    expect(allowed('', { focusList: [focus, { ...focus, id: 2 }] })).toEqual(['SwitchRole']);
  });

  it('offers nothing that a portal alone knows, and nothing to nobody', () => {
    // Called for its effect, a signed-in user without permissions; the result is not needed.
    allowed('');
    const modules = TestBed.inject(Modules);
    expect(['Home', 'unknown'].filter((key) => modules.isOffered(key))).toEqual(['Home']);
    appState.userInfo = null;
    expect(modules.isOffered('Home')).toBe(false);
  });

  it.each([
    ['schedule', 'showScheduleList', [true, false, false]],
    ['available-shifts', 'showBulletinList', [false, true, false]],
    ['shared-schedule', 'showSharedList', [false, false, true]],
  ])('opens the schedule for "%s" with %s alone', async (key, list, slots) => {
    const opened: unknown[] = [];
    const asked: Credential[] = [];
    // `push` returns the new length, so the first request is answered with "reply 1" and a second
    // one would show as "reply 2".
    const findScheduleDataMultipleWeeks = (credential: Credential) => ({
      message: `reply ${asked.push(credential)}`,
    });
    // Stands in for the portal's wrapper: it runs the request and reports success, so the opener
    // goes on to open the page.
    const call = async (request: () => unknown) => ({ ok: true, reply: await request() });
    // Adds to the module set up in `beforeEach`; it has to come before `allowed`, which injects.
    TestBed.configureTestingModule({
      providers: [
        providePages({ open: (...page: unknown[]) => opened.push(page) }),
        { provide: Portal, useValue: { call } },
        { provide: SchedulingService, useValue: { findScheduleDataMultipleWeeks } },
      ],
    });
    allowed('MODULE_LS', { credential: { associateId: 1, focusId: 2 } });
    const modules = TestBed.inject(Modules);
    // A second tap comes while the opener is downloaded.
    await Promise.all([modules.open(key), modules.open(key)]);
    expect(asked).toHaveLength(1);
    // Exactly one of the three flags is true, and it has to match the list that the page is told
    // to show: for "available-shifts" that is `paramBool2` with `showBulletinList`.
    expect([asked[0].paramBool1, asked[0].paramBool2, asked[0].paramBool3]).toEqual(slots);
    expect(opened).toMatchObject([
      ['schedule', { scheduleData: { message: 'reply 1' }, filterConditions: { [list]: true } }],
    ]);
  });

  it('opens a page that a portal names, and no other address', async () => {
    const open = vi.fn();
    TestBed.configureTestingModule({
      providers: [
        provideRouter([{ path: 'own-page', children: [] }]),
        { provide: Pages, useValue: { openUnchecked: open } },
      ],
    });
    const modules = TestBed.inject(Modules);
    // The key "constructor" is found on every plain object through its prototype, so a bare lookup
    // in the rows would take it for a module. The empty key must lead nowhere either.
    for (const key of ['own-page', 'other-page', 'constructor', '']) await modules.open(key);
    expect(open.mock.calls).toEqual([['own-page']]);
  });

  // On widget-main the home screen is already there, so an event is enough to reload it; from
  // another page the way leads through `HomeNavigation`. Each case also shows that the other step
  // is not taken.
  it.each([
    ['widget-main', ['reload']],
    ['settings', ['go home']],
  ])('leads home from the page %s by %j', async (current, steps) => {
    const done: string[] = [];
    const reloadHomeDashboard = () => done.push('go home');
    TestBed.overrideProvider(Pages, { useValue: { current: () => current } });
    TestBed.overrideProvider(HomeNavigation, { useValue: { reloadHomeDashboard } });
    // The real event service is used, so the test hears the reload just as a home screen would.
    const events = TestBed.inject(EventsService);
    events.subscribe('homeDashboardReload', () => done.push('reload'));
    await TestBed.inject(Modules).open('Home');
    expect(done).toEqual(steps);
  });
});
