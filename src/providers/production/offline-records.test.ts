/*
 * Checks how record lists that wait in `localStorage` are sent later, with the real
 * `OfflineRecords` and `Outbox` over a mocked server client, log and user interface. Before each
 * test, user 5006, logged in at store 118, keeps one list for store 118 and one for 121. The tests
 * then change the login, queue answers or failures, call `outbox.send()`, and read the outcome
 * from the calls of `submitData` and from storage. The list for 118 goes first, so one-time
 * answers must be queued in that order.
 */
import { TestBed } from '@angular/core/testing';
import { appState } from '@app/common/app-state';
import { Refusal } from '@app/domain/portal/reply-check';
import type { ImsUpcInfo } from '@app/domain/production/item';
import { production } from '@app/domain/production/kinds/production';
import type { UserInfo } from '@app/domain/session/user-info';
import { Outbox } from '@app/providers/portal/outbox';
import { Portal } from '@app/providers/portal/portal';
import { SessionEnd } from '@app/providers/session/session-end';
import { LogService } from '@app/providers/storage/log.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { ImsTasksService } from './ims-tasks.service';
import { OfflineRecords } from './offline-records';

describe('production records on the device', () => {
  const KEY = 'kerova.all_task_data_5006';
  const SCREEN = { sendingId: 'screen' };
  const getSavedRecords = vi.fn();
  const submitData = vi.fn();
  const ask = vi.fn();
  // `orgId` is the store of the login, not that of a list: user 5006 makes the list for 121 while
  // logged in at 118.
  const logIn = (associateId: number, orgId = 118) =>
    (appState.userInfo = { credential: { associateId, focusId: 1, orgId } } as UserInfo);
  // Parsed anew at each call, so it shows what is stored at that moment; a removed key counts as
  // an empty list.
  const kept = () => JSON.parse(localStorage.getItem(KEY) ?? '[]') as { sendingId: string }[];
  const sent = () => submitData.mock.calls.map(([record]) => record);
  const count = (upc: string, qty: number) => ({ itemId: Number(upc), upc, qty }) as ImsUpcInfo;
  const keep = (orgId: number, ...records: ImsUpcInfo[]) =>
    offline.keep({ profile: production, orgId: () => orgId }, { made: records, known: [] });
  let offline: OfflineRecords;
  let outbox: Outbox;

  beforeEach(async () => {
    TestBed.configureTestingModule({
      providers: [
        { provide: ImsTasksService, useValue: { getSavedRecords, submitData } },
        { provide: LogService, useValue: { logToLocal: vi.fn() } },
        { provide: Portal, useValue: {} },
        { provide: UiTool, useValue: { ask, hasOpenOverlay: () => false } },
      ],
    });
    offline = TestBed.inject(OfflineRecords);
    outbox = TestBed.inject(Outbox);
    getSavedRecords.mockResolvedValue({ list: [] });
    logIn(5006);
    await keep(118, count('1', 4));
    await keep(121, count('2', 6));
  });
  // Storage and `appState` outlive the test bed, and unused one-time answers would reach the next
  // test.
  afterEach(() => {
    vi.resetAllMocks();
    localStorage.removeItem(KEY);
    appState.userInfo = null;
  });

  it('go once, saved and not finalized, for their own user in the store where he made them', async () => {
    // The first login is another user in the same store, the second the same user in another
    // store. Neither may send anything.
    for (const other of [() => logIn(5007), () => logIn(5006, 121)]) {
      other();
      await outbox.send();
    }
    expect(sent()).toEqual([]);
    // He reads in the other store that they wait.
    await vi.waitFor(() => expect(ask).toHaveBeenCalledOnce());
    logIn(5006);
    // Two runs at once must still submit each list a single time: two calls in all, not four.
    await Promise.all([outbox.send(), outbox.send()]);
    expect(sent()).toMatchObject([
      { orgId: 118, action: 'submit', recordList: [{ upc: '1', qty: 4 }] },
      { orgId: 121, action: 'submit' },
    ]);
    expect(kept()).toEqual([]);
  });

  it('wait each for itself, and keep their id only while the server may have taken them', async () => {
    const [first, second] = kept();
    // The saved records of store 118 cannot be loaded, so its list is not submitted in this run.
    // The refusal therefore meets the list for 121.
    getSavedRecords.mockRejectedValueOnce(new Error('No answer'));
    submitData.mockRejectedValueOnce(new Refusal('No'));
    await outbox.send();
    expect(sent()).toMatchObject([{ orgId: 121 }]);
    // Status 0 leaves open whether the list for 118 arrived, so the third run repeats its id. The
    // refused list for 121 gets a new id in the second run.
    submitData.mockRejectedValueOnce({ status: 0 }).mockRejectedValueOnce(new Refusal('No'));
    await outbox.send();
    await outbox.send();
    expect(submitData.mock.calls.map(([, { sendingId }]) => sendingId)).toEqual([
      second.sendingId,
      first.sendingId,
      expect.not.stringMatching(second.sendingId),
      first.sendingId,
      expect.anything(),
    ]);
    expect(ask).toHaveBeenCalledOnce();
  });

  it('are refused aloud at each login until the user has read it', async () => {
    // Sends the list for 121 from the screen, which leaves only the one for 118 to be refused
    // below.
    await offline.submit({ name: '', type: 1, orgId: 121 }, SCREEN);
    submitData.mockRejectedValue(new Refusal('No'));
    // The session ends while the first message is open, so it does not count as read and the
    // second login shows it again. The third stays silent, hence 1, 2, 2.
    ask.mockImplementationOnce(async () => (appState.userInfo = null));
    for (const timesTold of [1, 2, 2]) {
      TestBed.inject(SessionEnd).announce();
      logIn(5006);
      await outbox.send();
      // Lets pending promise callbacks finish before the messages are counted.
      await new Promise((resolve) => setTimeout(resolve));
      expect(ask).toHaveBeenCalledTimes(timesTold);
    }
  });

  it('repeat an unanswered finalization under its id, as it now stands, and save the rest after it', async () => {
    await outbox.send();
    submitData.mockClear();
    const first = count('1', 4);
    // Item 1 was in the unanswered finalization with 4 and now stands at 5, so it is repeated as
    // `1:5` under the id `first`. Item 3 was not in it and has to follow in a separate save.
    await offline.keep(
      { profile: production, orgId: () => 118 },
      {
        made: [count('1', 5), count('3', 1)],
        known: [first],
        unanswered: { sendingId: 'first', records: [first] },
      },
    );
    // The finalization closes the server's list, with what a colleague has saved there meanwhile.
    getSavedRecords.mockResolvedValueOnce({ list: [count('7', 2)] });
    submitData.mockRejectedValueOnce({ status: 0 });
    await outbox.send();
    getSavedRecords.mockResolvedValueOnce({ list: [count('7', 2)] });
    await outbox.send();
    // Reduces each call to its action, whether it used the id `first`, and its records as text,
    // such as `7:2,3:1`.
    const calls = submitData.mock.calls.map(([{ action, recordList }, { sendingId }]) => [
      action,
      sendingId === 'first',
      recordList.map(({ upc, qty }: ImsUpcInfo) => `${upc}:${qty}`).join(),
    ]);
    expect(calls).toEqual([
      ['finalize', true, '1:5'],
      ['finalize', true, '1:5'],
      ['submit', false, '7:2,3:1'],
    ]);
    expect(kept()).toEqual([]);
  });

  it('are replaced by a later list of their store, and gone once that is saved from the screen', async () => {
    await keep(118, count('1', 4), count('3', 1));
    // Still two: the new list for 118 has taken the place of the old one.
    expect(kept()).toHaveLength(2);
    await offline.submit({ name: '', type: 1, orgId: 118 }, SCREEN);
    expect(kept()).toMatchObject([{ orgId: 121 }]);
  });

  it('that an earlier version has stored are sent as well', async () => {
    const recordList = [count('1', 5)];
    // Overwrites both lists from the setup with a single entry that has no `sendingId`.
    localStorage.setItem(KEY, JSON.stringify([{ type: 1, orgId: 118, name: 'Old', recordList }]));
    // The kept count of 5 replaces the server's 4 for item 1 and is not added to it, while item 2,
    // known only to the server, stays in the list.
    getSavedRecords.mockResolvedValue({ list: [count('1', 4), count('2', 6)] });
    await outbox.send();
    expect(sent()).toMatchObject([
      { name: 'Old', orgId: 118, recordList: [{ upc: '1', qty: 5 }, { upc: '2' }] },
    ]);
    expect(kept()).toEqual([]);
  });

  it('are not written over when they cannot be read', async () => {
    // Not valid JSON. Taking it for an empty list would let the next write destroy what is stored.
    localStorage.setItem(KEY, '[{');
    await expect(keep(118)).rejects.toThrow();
    expect(localStorage.getItem(KEY)).toBe('[{');
  });
});
