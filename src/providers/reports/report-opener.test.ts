/*
 * Tests `ReportOpener` together with the real `ReportSteps`, from the tapped row to the request,
 * the viewer or parameter page, and the question about the task. The reports client, the viewer
 * and the UI are replaced by fakes. Each test sets `reply`, `stepReply` and `role` before it opens
 * a report, and the fakes read them at the time of the call. What was sent is then read from
 * `asked`, in order: the report first, its step second.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { provideTranslateService } from '@ngx-translate/core';
import { appState } from '@app/common/app-state';
import type { ReportPerformReply } from '@app/domain/reports/report';
import type { UserInfo } from '@app/domain/session/user-info';
import { AttachmentViewer } from '@app/providers/devices/attachment-viewer';
import { Pages } from '@app/providers/navigation/pages';
import { providePages } from '@app/providers/navigation/pages.fixture';
import { ReportOpener } from './report-opener';
import { ReportsTaskService } from './reports-task.service';
import { UiTool } from '@app/providers/ui/ui-tool';

const URL = 'https://portal/report.pdf';

describe('a report', () => {
  let reply: ReportPerformReply;
  let stepReply: object | null;
  /** What the user taps in the dialog. */
  let role: string | undefined;
  // Name and request of each call to the client. The proxy below holds on to this array, so it is
  // emptied in place and never replaced.
  const asked: [string, object][] = [];
  const pages = { open: vi.fn() };
  const viewer = { show: vi.fn() };
  const uiTool = {
    showError: vi.fn(),
    warn: vi.fn(),
    toast: vi.fn(),
    showLoading: () => 1,
    hideLoadingOf: vi.fn(),
    setTimeoutWarn: () => 1,
    clearTimeoutWarn: () => true,
    ask: vi.fn(async () => role),
  };
  // Answers to whatever operation name is looked up, so a wrong name shows up in `asked` and not
  // as a missing method. Names that begin with `perform` get the report, all others the reply to a
  // step.
  const client = new Proxy(
    {},
    {
      get: (_, name: string) => async (request: object) => {
        asked.push([name, request]);
        return name.startsWith('perform') ? reply : stepReply;
      },
    },
  );
  const credential = { associateId: 42, focusId: 118 };

  beforeEach(() => {
    vi.clearAllMocks();
    // Clearing the mocks does not touch this plain array.
    asked.length = 0;
    stepReply = { message: '' };
    role = 'cancel';
    appState.userInfo = { credential } as UserInfo;
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        provideRouter([]),
        { provide: AttachmentViewer, useValue: viewer },
        providePages(pages),
        { provide: ReportsTaskService, useValue: client },
        { provide: UiTool, useValue: uiTool },
      ],
    });
  });
  // The app state lives outside the injector, so a new test module would not reset it.
  afterEach(() => (appState.userInfo = null));

  const once = { queryCaseId: 9, paramFilled: false };
  // A row with `desc3` sends its id as `taskId`, and `desc3` wins over `desc2`, as the first case
  // shows. Without it, or with an empty one, `desc2` decides and the same id goes out as
  // `queryCaseId`.
  it.each([
    [{ desc3: '27', desc2: '1' }, 'performTAReport', { taskId: 9 }, 'report-param'],
    [{ desc3: '29' }, 'performQueryReport', { taskId: 9 }, 'report-param'],
    [{ desc2: '1' }, 'performTAReport', once, 'report-ta-param'],
    [{ desc2: '2', desc3: '' }, 'performQueryReport', once, 'report-param'],
    [{ desc2: '0' }, 'performSow1Report', { queryCaseId: 9 }, 'report-param'],
  ])('of the kind %j is run, or asks for its parameters', async (kind, operation, sent, page) => {
    // Without an address the parameter page opens. The second round has one and goes to the
    // viewer, so the count of opened pages stays at one.
    reply = { message: '', reportUrl: '' };
    await TestBed.inject(ReportOpener).open({ id: 9, ...kind });
    expect(asked).toEqual([[operation, { credential, ...sent }]]);
    expect(pages.open).toHaveBeenCalledWith(page, { queryReport: reply });
    reply = { message: '', reportUrl: URL };
    await TestBed.inject(ReportOpener).open({ id: 9, ...kind });
    expect(viewer.show).toHaveBeenCalledWith(URL);
    expect(pages.open).toHaveBeenCalledTimes(1);
    expect(uiTool.ask).not.toHaveBeenCalled();
  });

  it('asks nothing on the home card, and a SOW1 task without an address ends in the list', async () => {
    // The report could be claimed, so only the use of `view` keeps the question away.
    reply = { reportUrl: URL, canClaim: true };
    await TestBed.inject(ReportOpener).view({ id: 9, desc3: '29' });
    expect(viewer.show).toHaveBeenCalledOnce();
    reply = { message: '' };
    await TestBed.inject(ReportOpener).openListRow({ id: 9, taskid: 4, nodeType: 28 });
    // Index 1, as the home card has made the first request. The id sent is 4 from `taskid`, not 9
    // from `id`.
    expect(asked[1]).toEqual(['performSow1Report', { credential, taskId: 4 }]);
    expect(pages.open).not.toHaveBeenCalled();
    expect(uiTool.ask).not.toHaveBeenCalled();
  });

  // The columns are the kind, the button tapped, the operation expected and the number of toasts.
  // Undefined as the button means a dialog closed without an answer, after which no second request
  // may follow.
  it.each([
    ['27', 'release', 'releaseReportTask', 0],
    ['29', 'complete', 'saveTask', 1],
    ['29', undefined, undefined, 0],
  ])('of the kind %s is a task: %s', async (desc3, tapped, operation, toasts) => {
    reply = { message: '', reportUrl: URL, canComplete: true, canRelease: true };
    role = tapped;
    await TestBed.inject(ReportOpener).open({ id: 9, desc3 });
    // A step sends the whole report reply back as its request. Without an operation the expected
    // value is undefined, which is what index 1 holds after a single request.
    expect(asked[1]).toEqual(operation && [operation, reply]);
    expect(uiTool.toast).toHaveBeenCalledTimes(toasts);
  });

  it('asks nothing on the page that Back has led to', async () => {
    reply = { reportUrl: URL, canClaim: true };
    const current = vi.spyOn(TestBed.inject(Pages), 'current').mockReturnValue('report-task-list');
    // The page changes while the viewer is open, so the opener finds another page than before and
    // drops the report, although it could be claimed.
    viewer.show.mockImplementationOnce(() => current.mockReturnValue('widget-main'));
    await TestBed.inject(ReportOpener).open({ id: 9, desc3: '29' });
    expect(uiTool.ask).not.toHaveBeenCalled();
  });

  it('whose task is gone says so', async () => {
    // A null reply to the step stands for a task that no longer exists. The kind is one that would
    // show a toast on success, so the last check means something.
    [reply, role, stepReply] = [{ reportUrl: URL, canClaim: true }, 'claim', null];
    await TestBed.inject(ReportOpener).open({ id: 9, desc3: '29' });
    expect(uiTool.warn.mock.calls[0][0]).toBe('task.taskList.cannotfindtask');
    expect(uiTool.toast).not.toHaveBeenCalled();
  });
});
