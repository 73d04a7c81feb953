/*
 * Checks how PrintReports delivers the report of a print to two stubbed servers, and what it
 * leaves for the real Outbox to send later. Reports are stored by owner, so the tests switch users
 * with `logIn` and call `outbox.send()` to see whose reports go out.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { appState } from '@app/common/app-state';
import type { MarkdownActivity } from '@app/domain/labels/markdown/report';
import { Refusal } from '@app/domain/portal/reply-check';
import { ImsSurveyType, type ImsTaskRecord } from '@app/domain/production/envelope';
import type { UserInfo } from '@app/domain/session/user-info';
import { Outbox } from '@app/providers/portal/outbox';
import { ImsTasksService } from '@app/providers/production/ims-tasks.service';
import { currentRole } from '@app/providers/session/current-role';
import { LogService } from '@app/providers/storage/log.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { LabelsService } from './labels.service';
import { PrintReports } from './print-reports';

describe('the reports of prints', () => {
  const sendDataToMarkDown = vi.fn();
  const submitData = vi.fn();
  const showError = vi.fn();
  const logIn = (associateId: number) =>
    (appState.userInfo = { credential: { associateId, focusId: 1, orgId: 118 } } as UserInfo);
  const record: ImsTaskRecord = {
    name: 'A markdown',
    type: ImsSurveyType.markdown,
    orgId: 118,
    recordList: [{ extra: { printCounts: 2 } }],
  };
  const activity = { storeId: 118 } as MarkdownActivity;
  // The sending id is in the second argument of both calls. Reduced to a Set, the ids of several
  // attempts must leave one, which shows that a retry reuses its id.
  const idsOf = (send: typeof submitData) =>
    send.mock.calls.map(([, { sendingId }]: { sendingId: string }[]) => sendingId);
  // Angular reports status 0 when no response came. For the markdown server, this makes `send`
  // reject before the record is submitted.
  const disconnected = new HttpErrorResponse({ status: 0 });
  let reports: PrintReports;
  let outbox: Outbox;

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [
        { provide: LabelsService, useValue: { sendDataToMarkDown } },
        { provide: ImsTasksService, useValue: { submitData } },
        { provide: LogService, useValue: { logToLocal: vi.fn() } },
        { provide: UiTool, useValue: { showError } },
      ],
    });
    // Creating PrintReports registers its entries with the Outbox; without this line
    // `outbox.send()` would have no reports to send.
    reports = TestBed.inject(PrintReports);
    outbox = TestBed.inject(Outbox);
    sendDataToMarkDown.mockResolvedValue({ mdReferenceId: 7 });
    logIn(5006);
  });
  afterEach(() => {
    // This also removes the resolved value of `sendDataToMarkDown`, so the setup gives it anew
    // before each test.
    vi.resetAllMocks();
    localStorage.clear();
    appState.userInfo = null;
  });

  it('wait for their user while the network is gone, and keep their ids and the reference', async () => {
    sendDataToMarkDown.mockRejectedValueOnce(disconnected);
    await reports.add(currentRole(), record, activity);
    expect(submitData).not.toHaveBeenCalled();
    // This time the markdown server answers with 7, and the report is stored again with that
    // reference and without its markdown part. Only then does submitting fail.
    submitData.mockRejectedValueOnce(disconnected);
    await outbox.send();
    logIn(5007);
    await outbox.send();
    expect(submitData).toHaveBeenCalledTimes(1);
    logIn(5006);
    // The first of these sends submits the record without asking the markdown server again; the
    // second finds nothing left. That makes two calls to each server.
    await outbox.send();
    await outbox.send();
    expect([...new Set(idsOf(sendDataToMarkDown))]).toHaveLength(1);
    expect([...new Set(idsOf(submitData))]).toHaveLength(1);
    expect([sendDataToMarkDown.mock.calls.length, submitData.mock.calls.length]).toEqual([2, 2]);
    expect(submitData.mock.lastCall?.[0]).toMatchObject({
      recordList: [{ extra: { printCounts: 2, mdReferenceId: 7 } }],
    });
    expect(showError).not.toHaveBeenCalled();
  });

  it('wait for the user who has printed, if the session ended before the printer was done', async () => {
    // Taken before the other user logs in, as a page does when printing begins.
    const owner = currentRole();
    logIn(5007);
    await reports.add(owner, record, activity);
    await outbox.send();
    expect(submitData).not.toHaveBeenCalled();
    logIn(5006);
    await outbox.send();
    expect(submitData).toHaveBeenCalledTimes(1);
  });

  it('go out when the markdown server fails or the storage is full; a refusal is told once', async () => {
    // Status 500 means that the server was reached, so the record does not wait for a reference
    // but goes out with -1.
    sendDataToMarkDown.mockRejectedValueOnce(new HttpErrorResponse({ status: 500 }));
    // Fails one write only, so that `add` cannot keep the report and sends it directly.
    vi.spyOn(Storage.prototype, 'setItem').mockImplementationOnce(() => {
      throw new Error('The storage is full.');
    });
    submitData.mockRejectedValueOnce(new Refusal('This store is closed.'));
    await reports.add(currentRole(), record, activity);
    expect(submitData.mock.lastCall?.[0]).toMatchObject({
      recordList: [{ extra: { mdReferenceId: -1 } }],
    });
    expect(showError.mock.calls).toEqual([['This store is closed.']]);
    // A refusal is final: the report is dropped, so the outbox must not submit it a second time.
    await outbox.send();
    expect(submitData).toHaveBeenCalledTimes(1);
  });
});
