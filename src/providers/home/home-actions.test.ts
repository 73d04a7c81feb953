/*
 * Tests `HomeActions` against faked pages, messages, tasks, scanner and stores, while the clock
 * service, the router and the app data are real. Each action runs from its public method, and the
 * tests check which pages it opened, in `opened`, and which fakes it called. The fakes and
 * `opened` are shared by all tests, so `beforeEach` clears them and builds a new `HomeActions`.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { provideTranslateService } from '@ngx-translate/core';
import { appState } from '@app/common/app-state';
import type { DeepLinkInfo } from '@app/domain/session/deep-link';
import type { UserInfo } from '@app/domain/session/user-info';
import { providePages } from '@app/providers/navigation/pages.fixture';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { BarcodeReaderService } from '@app/providers/devices/barcode-reader.service';
import { ClockService } from '@app/providers/time/clock.service';
import { HomeActions } from './home-actions';
import { ImsTasksService } from '@app/providers/production/ims-tasks.service';
import { SchedulingService } from '@app/providers/schedule/scheduling.service';
import { TaskService } from '@app/providers/tasks/task.service';
import { UiTool } from '@app/providers/ui/ui-tool';

/**
 * The routes have no content; they exist so that the router accepts the paths, as when the last
 * test navigates to `clock`.
 */
const PAGES = [
  'clock',
  'record-grind',
  'manage-trim-bins',
  'record-shrink',
  'schedule-bid-request',
];

describe('from everywhere in the app', () => {
  const opened: [string, object][] = [];
  const pages = {
    // Stands for the user as well: the template page closes with template 9 chosen, and other
    // pages close without a result.
    open: async (page: string, parameters: object) => {
      opened.push([page, parameters]);
      return page === 'template-select' ? { value: 9, description: 'lite' } : undefined;
    },
  };
  const uiTool = {
    showError: vi.fn(),
    warn: vi.fn(),
    showLoading: () => 1,
    hideLoadingOf: vi.fn(),
  };
  const task = { nodeId: 5, message: '', buttonView: {}, baseQuestionTypeId: 0 };
  const tasks = {
    findTemplatesByUpc: vi.fn(),
    saveAndPerformBarcodeTask: vi.fn(async () => task),
    saveAndPerformUpcTask: vi.fn(async () => task),
    saveAndPerformUpcTaskLite: vi.fn(async () => task),
    saveAndPerformUpcFailedTask: vi.fn(async () => task),
  };
  // The link tests expect the whole reply for task 4, but only its `list` for task 10.
  const stores = { msg: 'success', list: [{ orgId: 118, orgName: 'Maple Street' }] };
  const reader = {
    read: vi.fn(),
    // Replaces the real label check by length: 41 characters count as a case label, "4118" does
    // not.
    isGS1Code128: ({ codeText }: { codeText: string }) => codeText.length > 40,
  };
  let actions: HomeActions;

  beforeEach(() => {
    // Clears the recorded calls but keeps the implementations, so answers set by an earlier test
    // remain and each test sets those it needs.
    vi.clearAllMocks();
    // Emptied in place, because `pages.open` pushes into this same array.
    opened.length = 0;
    const credential = { associateId: 42, focusId: 118 };
    const permissionList = ['MOBILE_SHOW_IMS_TASKS', 'IMS_MANAGE_TRIM_BINS', 'IMS_RECORD_SHRINK'];
    appState.userInfo = { credential, permissionList } as UserInfo;
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        provideRouter(PAGES.map((path) => ({ path, children: [] }))),
        providePages(pages),
        { provide: UiTool, useValue: uiTool },
        { provide: TaskService, useValue: tasks },
        { provide: BarcodeReaderService, useValue: reader },
        { provide: ImsTasksService, useValue: { getStoreList: async () => stores } },
        {
          provide: SchedulingService,
          useValue: {
            // Echoes the requested id, so the page's parameters show which bid was asked for.
            enterShowBidPostDetail: async ({ paramLong1 }: { paramLong1: number }) => ({
              paramLong1,
            }),
          },
        },
      ],
    });
    TestBed.inject(AppDataService).set('NEED_SEVER_CODE_VERSION', '25');
    actions = TestBed.inject(HomeActions);
  });
  afterEach(() => (appState.userInfo = null));

  const PERFORM = 'task-question-list';
  // Each row gives the templates found, the operation expected and the pages in order. The
  // description picks the operation: "lite" the light one, "Failed" the failed one, another text
  // the normal one.
  it.each([
    ['one task', [{ value: 7, description: 'Milk' }], 'saveAndPerformUpcTask', [PERFORM]],
    [
      'a light one',
      [{ value: 7, description: 'lite' }],
      'saveAndPerformUpcTaskLite',
      ['task-lite'],
    ],
    ['none', [{ value: 7, description: 'Failed' }], 'saveAndPerformUpcFailedTask', [PERFORM]],
    [
      'several',
      [
        { value: 7, description: 'Milk' },
        { value: 9, description: 'lite' },
      ],
      'saveAndPerformUpcTaskLite',
      ['template-select', 'task-lite'],
    ],
  ] as const)('a code that has %s opens it', async (_, templateList, operation, pageNames) => {
    reader.read.mockResolvedValue({ codeText: '4118', codeType: 'EAN13' });
    tasks.findTemplatesByUpc.mockResolvedValue({ templateList });
    await actions.scanToTask();
    // Polls, so the test does not rely on `scanToTask` resolving only after the last page has
    // opened.
    await vi.waitFor(() => expect(opened.map(([page]) => page)).toEqual(pageNames));
    // The last template is the one used in every row: 7 where it is alone, and 9 among several,
    // which is what the faked template page returns.
    const sent = {
      paramString1: '4118',
      paramString2: 'EAN13',
      paramLong1: templateList.at(-1)?.value,
    };
    expect(tasks[operation]).toHaveBeenCalledWith(expect.objectContaining(sent));
    // The parameters must go into a copy; written into the shared credential, they would be sent
    // with later requests.
    expect(appState.userInfo?.credential).not.toHaveProperty('paramString1');
  });

  it('the clock is offered only where the portal wants it', () => {
    expect(actions.canOpenClock()).toBe(false);
    appState.SingletonConfigMap.set('CLOCK_ENABLED_IN_APP', 'true');
    expect(actions.canOpenClock()).toBe(true);
  });

  it('a case label makes its task at once, and no code makes none', async () => {
    reader.read.mockResolvedValue({ codeText: '0'.repeat(41), codeType: 'CODE128' });
    await actions.scanToTask();
    expect(opened).toEqual([[PERFORM, { taskData: task }]]);
    expect(tasks.findTemplatesByUpc).not.toHaveBeenCalled();
    // Without a reading nothing more may open, so the count stays at the one page from the case
    // label.
    reader.read.mockResolvedValue(null);
    await actions.scanToTask();
    expect(opened).toHaveLength(1);
  });

  // A reply without a template list is shown as an error, while an empty list or no reply at all
  // gives a warning.
  it.each([
    [{}, 'Unknown'],
    [{ templateList: [] }, 'not found'],
    [null, 'not found'],
  ])('the answer %j opens nothing', async (answer, shown) => {
    reader.read.mockResolvedValue({ codeText: '4118', codeType: 'EAN13' });
    tasks.findTemplatesByUpc.mockResolvedValue(answer);
    await actions.scanToTask();
    expect(opened).toEqual([]);
    expect(shown === 'Unknown' ? uiTool.showError : uiTool.warn).toHaveBeenCalledTimes(1);
  });

  // Without a task id, `$route` and `$args` are left out entirely, as the spread of undefined adds
  // nothing.
  const link = (host: string, path: string, taskId?: string): DeepLinkInfo => ({
    $link: { url: '', scheme: '', host, path, realPath: path, queryString: '' },
    ...(taskId && { $route: '/ims/task/:taskId', $args: { taskId } }),
  });
  // The path `/x/42/900` splits into "", "x", "42" and "900": associate 42 is the user and 900 the
  // bid. Associate 43 or a missing bid opens nothing.
  it.each([
    [
      link('bidpost', '/x/42/900'),
      ['schedule-bid-request', { mbScheduleDetail: { paramLong1: 900 } }],
    ],
    [link('bidpost', '/x/43/900'), undefined],
    [link('bidpost', '/x/42'), undefined],
    [
      link('ims', '/task/10', '10'),
      ['manage-trim-bins', { isDeepLink: true, storeList: stores.list }],
    ],
    [link('ims', '/task/4', '4'), ['record-shrink', { isDeepLink: true, storeList: stores }]],
    [link('ims', '/task/5', '5'), undefined],
  ])('the link %j leads where the user may go', async (info, page) => {
    await actions.openDeepLink(info);
    expect(opened).toEqual(page ? [page] : []);
  });

  it('the clock opens where the device may punch', async () => {
    const clock = TestBed.inject(ClockService);
    const configurations = [{ code: 'FENCE_ENABLED', value: 'false' }];
    // Only the request is faked, so the real `prepare` judges the configuration.
    const init = vi.spyOn(clock, 'initClock').mockResolvedValue({ clockId: 3, configurations });
    await actions.openClock();
    expect(opened.map(([page]) => page)).toEqual(['clock']);
    // With the fence on and no `clockId` in the reply, the clock is refused: the count stays at
    // one and the error is shown.
    init.mockResolvedValue({ configurations: [{ code: 'FENCE_ENABLED', value: 'true' }] });
    await actions.openClock();
    expect(opened).toHaveLength(1);
    const [refusal] = uiTool.showError.mock.calls[0] as [Error];
    expect(refusal.message).toBe('clock.noStorePlace');
  });

  it('the clock does not open on top of itself, and is prepared once for a double tap', async () => {
    const prepare = vi.spyOn(TestBed.inject(ClockService), 'prepare').mockResolvedValue();
    await TestBed.inject(Router).navigate(['clock']);
    // Both calls start before either is awaited, so the second must join the preparation still
    // pending; `clock` is already the current page, hence nothing opens.
    await Promise.all([actions.openClock(), actions.openClock()]);
    expect(opened).toEqual([]);
    expect(prepare).toHaveBeenCalledTimes(1);
  });
});
