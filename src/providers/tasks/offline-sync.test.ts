/*
 * Plays a device against a simulated portal and checks that a task saved on the device reaches the
 * portal once and in order, or stays until its user decides. `post` answers from `portal`, notes
 * in `saved` what it accepts, and goes wrong as `fault` says. Saves go in through TaskRepository,
 * `replay` runs the outbox, `openTask` does what a page does on opening, and `kept` reads the
 * first entry left in the device's list. `goOffline` and `logIn` change network and user through
 * static state that is shared by the tests, so `afterEach` has to put it back.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { defer } from 'rxjs';
import { appState } from '@app/common/app-state';
import { pause } from '@app/common/pause';
import { setTextLookup } from '@app/common/text';
import { encryptFile } from '@app/device/storage/file-cipher';
import { useLocks } from '@app/device/storage/locks.fixture';
import { type OfflineTaskEntry, writeList } from '@app/domain/tasks/offline-list';
import type { TaskData } from '@app/domain/tasks/task-data';
import { EventsService } from '@app/providers/navigation/events.service';
import { Outbox } from '@app/providers/portal/outbox';
import { currentRole } from '@app/providers/session/current-role';
import { SessionEnd } from '@app/providers/session/session-end';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { StorageService } from '@app/providers/storage/storage.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { openDevice } from './offline-device.fixture';
import { OfflineSync } from './offline-sync';
import { readProcessingMarkers, removeProcessingMarker } from './processing-marker';
import { lockDraft } from './task-locks';
import { TaskRepository } from './task-repository';
import { WaitingAnswers } from './waiting-answers';

const COMPLETED = 'Task has been completed';
const DOWN = new HttpErrorResponse({ status: 503 });
/**
 * Status 0 means that no reply came, so the save may have arrived all the same. A 503 is a reply.
 */
const LOST = new HttpErrorResponse({ status: 0 });

/** A task with two typed questions; an answer of one stands for itself. */
function task(answers: string | string[], more: TaskData = {}): TaskData {
  // A single text becomes one question with id 0; ['closed', 'wet'] becomes the questions 0 and 1.
  const subQuestionLogList = [answers].flat().map((logValue, questionId) => ({
    questionId,
    logValue,
  }));
  // The task counts as completed unless `more`, which is spread last, says otherwise.
  return {
    nodeDetailId: 7,
    nodeId: 3,
    nodeStatus: 2,
    taskName: 'Cooler',
    doneFlag: true,
    rootQuestionLog: { questionId: 100, subQuestionLogList },
    ...more,
  };
}
const open = { doneFlag: false };
/**
 * Answers are joined with commas, so two questions read 'closed,wet' in `saved`.
 */
const answersIn = ({ rootQuestionLog }: TaskData) =>
  (rootQuestionLog?.subQuestionLogList ?? []).map(({ logValue }) => logValue).join();

describe('a task saved on the device', () => {
  /** The task as the portal has it, and the saves that it took. */
  let portal: TaskData;
  let saved: string[];
  let uploads: number;
  /** How the portal goes wrong. */
  let fault: (() => unknown) | undefined;
  let appData: AppDataService;
  let saving: TaskRepository;
  const ask = vi.fn();
  // Stands for the open page: aborting it is what closing the page does.
  let closing: AbortController;

  // Through `defer` the handler runs on subscription, as a real request does. Calls to `findTask`
  // and `uploadTaskFiles` are answered before `fault` is looked at, so only saves go wrong.
  const post = vi.fn((url: string, body: TaskData, _options: { headers: object }) =>
    defer(async () => {
      // The clone keeps the code under test from changing the portal's own record.
      if (url.endsWith('findTask')) return structuredClone(portal);
      if (url.endsWith('uploadTaskFiles')) {
        uploads++;
        return { responseCode: 200 };
      }
      // `fault` may first change the state of the test, since it runs while the request is out. An
      // HttpErrorResponse is thrown, another truthy value is the reply, undefined lets the save go
      // through, and a promise that stays pending makes the request hang.
      const wrong = await fault?.();
      if (wrong instanceof HttpErrorResponse) throw wrong;
      if (wrong) return wrong;
      // A completed task takes no more saves: the reply has only a message, and `saved` stays as
      // it was.
      if (portal.nodeStatus === 1) return { message: COMPLETED };
      takes(body);
      return structuredClone(portal);
    }),
  );
  const takes = (body: TaskData): void => {
    saved.push(answersIn(body));
    // The portal's record is the body plus `message` and `buttonView`, which `task` does not set.
    // Tests can tell by `buttonView` whether a copy came from the portal. Status 1 means completed
    // here.
    portal = { ...body, message: '', buttonView: {}, nodeStatus: body.doneFlag ? 1 : 2 };
  };
  const saves = () => post.mock.calls.filter(([url]) => url.endsWith('saveTask'));
  // Relies on the id of the sending being the last header of a save.
  const sendingIds = () => saves().map(([, , { headers }]) => Object.values(headers).at(-1));
  const goOffline = (isOffline: boolean) => {
    UiTool.connected = !isOffline;
    UiTool.isWIFI = !isOffline;
  };
  // Going online again sends nothing by itself here; a test calls `replay` when it wants the
  // outbox to run.
  const whileOffline = async (work: () => Promise<unknown>) => {
    goOffline(true);
    await work();
    goOffline(false);
  };
  const logIn = (associateId: number, focusId = 1) => {
    appState.userInfo = { successful: true, credential: { associateId, focusId } };
  };
  const kept = async (): Promise<OfflineTaskEntry | undefined> =>
    (await appData.loadOfflineTaskList()).at(0);
  const replay = () => TestBed.inject(Outbox).send();
  const told = () => ask.mock.calls.map(([{ title, message }]) => `${title}: ${message}`);
  /** The user opens the task, as the portal has it. */
  const openTask = (loaded = structuredClone(portal)) =>
    TestBed.inject(WaitingAnswers).checkOfflineTaskPopUp(loaded, closing.signal);

  beforeEach(async () => {
    [saved, uploads, fault] = [[], 0, undefined];
    portal = task('', { ...open, message: '', buttonView: {} });
    post.mockClear();
    ask.mockReset();
    closing = new AbortController();
    // This has to come before the services are injected, because it configures the test module.
    await openDevice(post as never);
    logIn(1);
    appData = TestBed.inject(AppDataService);
    saving = TestBed.inject(TaskRepository);
    vi.spyOn(TestBed.inject(UiTool), 'ask').mockImplementation(ask);
    // The result is not used: the service is created for what its construction sets up.
    TestBed.inject(OfflineSync);
    // Texts become their key followed by the parameters, so a test can look for
    // 'task.waiting.overtaken' or for a reason without translations.
    setTextLookup((key, params) => [key, ...Object.values(params ?? {})].join(' '));
    goOffline(false);
  });
  afterEach(() => {
    setTextLookup(undefined);
    goOffline(false);
    vi.useRealTimers();
    vi.restoreAllMocks();
    appState.userInfo = null;
  });

  it('waits for the network and reaches the portal once', async () => {
    const hasArrived = vi.fn();
    TestBed.inject(EventsService).subscribe('outboxArrived', hasArrived);
    goOffline(true);
    expect(await saving.save(task('door closed'))).toEqual({ outcome: 'kept' });
    await replay();
    expect(post).not.toHaveBeenCalled();
    goOffline(false);
    // Two passes begin together, and still only one save may go out.
    await Promise.all([replay(), replay()]);
    expect([saved, await kept()]).toEqual([['door closed'], undefined]);
    expect(hasArrived).toHaveBeenCalledOnce();
  });

  it('is not hidden by a record of the task that was loaded before it arrived', async () => {
    await saving.keepDraft(task('door closed', open));
    const loaded = structuredClone(portal);
    let opened: unknown;
    // The page opens with its older record while the save is on its way. The fault gives
    // undefined, so the portal takes the save afterwards.
    fault = async () => void (opened = await openTask(loaded));
    await replay();
    expect(opened).toEqual({ copy: task('door closed', open), isBeingSent: true });
    // A fresh record already has the answers, so nothing is offered. The older clone lacks them,
    // and nothing on the device could fill the gap any more, so it counts as outdated.
    expect(await openTask()).toBeUndefined();
    expect(await openTask(loaded)).toBe('outdated');
  });

  it('stays completed when its page stores a draft at that moment', async () => {
    // The two writes race. Whichever ends last, the draft must not turn the completed entry back
    // into an open one.
    await Promise.all([
      saving.keep(task('door closed')),
      saving.keepDraft(task('door closed', open)),
    ]);
    expect(await kept()).toMatchObject({ done: true });
  });

  it('is gone from the device as soon as the portal has it', async () => {
    expect(await saving.save(task('door closed'))).toMatchObject({ outcome: 'saved' });
    expect([saved, await kept()]).toEqual([['door closed'], undefined]);
  });

  // The last column is the expected `retry`. A session that has ended says nothing about the task,
  // so it does not count as a failure.
  it.each([
    ['is down', () => DOWN, 1],
    ['refuses it', () => ({ message: 'Try again later.' }), 1],
    ['answers with no task', () => ({ message: '' }), 1],
    ['has ended the session', () => ({ message: 'Login Failed' }), 0],
  ])('outlives a portal that %s', async (_, wrong, counted) => {
    fault = wrong;
    await saving.save(task('door closed'));
    await replay();
    // The direct save and one pass of the outbox have both failed by now, yet the count is 1 and
    // not 2.
    expect(await kept()).toMatchObject({ nodeDetailId: 7, synced: false, retry: counted });
    fault = undefined;
    await replay();
    expect([saved, await kept()]).toEqual([['door closed'], undefined]);
  });

  it.each([false, true])('outlives the app; its save has arrived: %s', async (hasArrived) => {
    // The request never gets a reply. In one of the two cases the portal has taken the save before
    // that, which the device can't know.
    fault = () => {
      if (hasArrived) takes(task('door closed'));
      return new Promise(() => undefined);
    };
    void saving.save(task('door closed'));
    await vi.waitFor(() => expect(post).toHaveBeenCalled());
    // The tab is closed, and its locks end with it.
    useLocks();
    fault = undefined;
    await replay();
    expect([saved, await kept()]).toEqual([['door closed'], undefined]);
    // If the save had arrived, the outbox must find that out without sending it again. Otherwise a
    // second request follows, under the same id as the first, because the first was never
    // answered.
    expect(saves()).toHaveLength(hasArrived ? 1 : 2);
    expect(new Set(sendingIds()).size).toBe(1);
  });

  it('gets a new id after the portal has answered', async () => {
    fault = () => ({ message: 'Try again later.' });
    await saving.save(task('door closed'));
    await replay();
    expect(new Set(sendingIds()).size).toBe(2);
  });

  it('is sent again when the user has changed it while it was on its way', async () => {
    await whileOffline(() => saving.save(task('door closed', open)));
    // The fault clears itself and stores a newer answer while the older is on its way. The portal
    // then accepts the older, which must not mark the newer one as sent: the second pass delivers
    // it.
    fault = async () => {
      fault = undefined;
      await saving.keep(task('door open', open));
    };
    await replay();
    await replay();
    expect([saved, await kept()]).toEqual([['door closed', 'door open'], undefined]);
  });

  it('is not reported as refused when the user has gone on with it meanwhile', async () => {
    await whileOffline(() => saving.save(task('door closed', open)));
    fault = async () => {
      await saving.keepDraft(task('door open', open));
      // The refusal concerns answers that the draft has replaced in the meantime, so telling the
      // user about it would be misleading.
      return { message: 'Try again later.' };
    };
    await replay();
    expect(told()).toEqual([]);
  });

  it('waits for its role, if the user has changed that before the save came in', async () => {
    // The role is taken before the save, as a page would do, because the login changes while the
    // request is out.
    const owner = currentRole();
    fault = () => {
      logIn(1, 2);
      // The portal refuses only because the role has changed under the request, so the outcome has
      // to be 'kept' and not 'refused'.
      return { message: 'This task is not in your store.' };
    };
    expect(await saving.save(task('door closed', open), { owner })).toEqual({ outcome: 'kept' });
    fault = undefined;
    logIn(1);
    await replay();
    expect(saved).toEqual(['door closed']);
  });

  it('waits for its role, if the user has changed that while the photos were compared', async () => {
    const owner = currentRole();
    const withPhoto = task('door closed', open);
    // With an attachment, the save first asks for the portal's record to compare photos. That is
    // the request in which the role changes below.
    Object.assign(withPhoto.rootQuestionLog ?? {}, {
      attachmentList: [{ attachmentFile: 'door.jpg' }],
    });
    post.mockImplementationOnce(() => defer(async () => (logIn(1, 2), structuredClone(portal))));
    expect(await saving.save(withPhoto, { owner })).toEqual({ outcome: 'kept' });
    // The role is checked again after the comparison, so no save has left under the wrong one.
    expect(saves()).toEqual([]);
    logIn(1);
    await replay();
    expect(saved).toEqual(['door closed']);
  });

  it('counts as completed on the clipboard while the portal still works on it', async () => {
    appState.SingletonConfigMap.set('TASK_ASYNC_SAVE', 'true');
    // The map is shared by the tests, so the setting has to go even if an expectation fails.
    onTestFinished(() => void appState.SingletonConfigMap.delete('TASK_ASYNC_SAVE'));
    await whileOffline(() => saving.save(task('door closed')));
    await replay();
    // The marker goes by `nodeId`, which is 3, and not by the `nodeDetailId` 7 under which the
    // copy is kept.
    expect([...(await readProcessingMarkers()).keys()]).toEqual(['3']);
    await removeProcessingMarker({ nodeId: 3 });
  });

  it('is kept at once when the network goes while an older save has no answer yet', async () => {
    fault = () => new Promise(() => undefined);
    // Not awaited, since this save never gets an answer. The next one must not queue behind it
    // once the network is gone.
    void saving.save(task('door closed'));
    await vi.waitFor(() => expect(post).toHaveBeenCalledOnce());
    goOffline(true);
    expect(await saving.save(task('door open'))).toEqual({ outcome: 'kept' });
    expect(await saving.findWaiting(task(''))).toEqual(task('door open'));
  });

  // The columns are the error of the first attempt, whether both saves complete the task, the
  // answer in the second save, and its outcome. 'Task has been completed' counts as success only
  // if the first attempt may have arrived, was sent as complete and had the same answers. After a
  // 503 the completion has to be somebody else's.
  it.each([
    ['counts as saved when its own completion comes back', LOST, true, 'door closed', 'saved'],
    ["stays after somebody else's", LOST, true, 'door open', 'refused'],
    ["stays after somebody else's that followed a 503", DOWN, true, 'door closed', 'refused'],
    ['stays when it was never sent as complete', LOST, false, 'door closed', 'refused'],
  ])('%s', async (_, error, doneFlag, answer, outcome) => {
    fault = () => error;
    expect(await saving.save(task('door closed', { doneFlag }))).toEqual({
      outcome: 'kept',
      error,
    });
    fault = () => ({ message: COMPLETED });
    expect(await saving.save(task(answer, { doneFlag }))).toMatchObject({ outcome });
    await replay();
    if (outcome === 'refused') expect(await kept()).toMatchObject({ synced: false, retry: 1 });
    else expect(await kept()).toBeUndefined();
  });

  describe('on a full device', () => {
    beforeEach(() => {
      const storage = TestBed.inject(StorageService);
      // Only changes fail; the files that are already there can still be read.
      vi.spyOn(storage, 'changeOfflineTaskFiles').mockRejectedValue(new Error('full'));
    });
    const makeRoom = () =>
      vi.mocked(TestBed.inject(StorageService).changeOfflineTaskFiles).mockRestore();

    it('is not called kept when the portal does not have it either', async () => {
      goOffline(true);
      // Neither side has the task now, so the user must not be told that it is kept, and the error
      // goes along with the outcome.
      fault = () => LOST;
      expect(await saving.save(task('door closed'))).toEqual({ outcome: 'failed', error: LOST });
      expect(await saving.keep(task('door closed'))).toBe(false);
    });

    it('goes out all the same, also what was kept before, and no older one follows', async () => {
      makeRoom();
      await whileOffline(() => saving.save(task('door closed', open)));
      const storage = TestBed.inject(StorageService);
      // The copy from before is on the device, but from here on the outbox can't write down that
      // it was sent.
      vi.spyOn(storage, 'changeOfflineTaskFiles').mockRejectedValue(new Error('full'));
      await replay();
      expect(saved).toEqual(['door closed']);
      await saving.save(task('door open', open));
      makeRoom();
      // The device still holds 'door closed' as unsent, while the portal has 'door open' by now.
      // Sending the stored copy again would put the older answer over the newer.
      await replay();
      expect(saved).toEqual(['door closed', 'door open']);
    });
  });

  it('counts a request that hangs as a failure, later with photos, and is sent again', async () => {
    // The 400,000 characters stand for photos: a larger body is given more time before it counts
    // as hanging.
    await saving.keep(task('door closed', { signatureImage: 'x'.repeat(400_000) }));
    // Only intervals are faked, so `pause` still runs in real time while the test moves the time
    // limit by hand.
    vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
    fault = () => new Promise(() => undefined);
    const pass = replay();
    while (!saves().length) await pause(5);
    vi.advanceTimersByTime(70_000);
    // After 70 seconds the pass still waits, and after 90 it has given up, so the limit for this
    // size lies between the two. `pass` itself can't be awaited here, hence the race.
    expect(await Promise.race([pass, pause(50).then(() => 'waiting')])).toBe('waiting');
    vi.advanceTimersByTime(20_000);
    await pass;
    expect(await kept()).toMatchObject({ retry: 1, sent: true });
    fault = undefined;
    await replay();
    expect([saved, await kept()]).toEqual([['door closed'], undefined]);
  });

  it('lets the others go one after another when one hangs or fails', async () => {
    for (const nodeDetailId of [8, 9, 10])
      await whileOffline(() => saving.save(task('clean', { nodeDetailId })));
    portal = task('', open);
    let running = 0;
    let most = 0;
    const ids: unknown[] = [];
    fault = async () => {
      // `most` keeps the highest number of saves that were open at the same moment; the pause
      // gives them time to overlap.
      most = Math.max(most, ++running);
      await pause(10);
      running--;
      ids.push(saves().at(-1)?.[1].nodeDetailId);
      // Task 8 meets the 503. The others get a reply with `buttonView`, which is enough to count
      // as a task.
      return ids.length === 1 ? DOWN : { buttonView: {} };
    };
    await replay();
    expect([ids, most]).toEqual([[8, 9, 10], 1]);
    expect(await appData.loadOfflineTaskList()).toMatchObject([{ nodeDetailId: 8 }]);
  });

  it('waits to be completed by hand when another task has to be done first', async () => {
    fault = () => ({ message: 'Move the goods first.', triggerTaskNodeId: 8 });
    await saving.save(task('door closed'));
    fault = undefined;
    // The copy has lost its `doneFlag`: the answers still go out, but completing is left to the
    // user, who has to do the other task first.
    expect(await saving.findWaiting(task(''))).toEqual(task('door closed', open));
    await replay();
    expect([saved, await kept()]).toEqual([['door closed'], undefined]);
  });

  it('never overtakes a newer save', async () => {
    let arrive = (_: unknown) => {};
    // Only the older save hangs, as the fault is removed before the newer one starts. The newer
    // has to wait until `arrive` lets the older through, or the portal would end with 'door
    // closed'.
    fault = () => new Promise((resolve) => (arrive = resolve));
    const older = saving.save(task('door closed', open));
    await vi.waitFor(() => expect(post).toHaveBeenCalledOnce());
    fault = undefined;
    const newer = saving.save(task('door open', open));
    arrive(undefined);
    await Promise.all([older, newer]);
    expect([saved, await kept()]).toEqual([['door closed', 'door open'], undefined]);
  });

  it('stays for work without a network, as the portal has answered it', async () => {
    const copy = { nodeDetailId: 7, offline: true, duration: 60_000 };
    await saving.save(task('door closed', open), copy);
    await replay();
    expect(await kept()).toMatchObject({ ...copy, synced: true, retry: 0 });
    // `buttonView` comes only with the portal's reply, so its presence shows that the reply has
    // replaced the user's copy. The outbox then has nothing left to send, and `saved` holds one
    // entry.
    expect(await appData.readOfflineTask(copy)).toHaveProperty('buttonView');
    expect(saved).toEqual(['door closed']);
  });

  it('leaves the device with its user, unless the portal lacks answers', async () => {
    // The service learns of a logout through this event. The user stays set in `appState`, so the
    // pass below can still send.
    const logOut = () => TestBed.inject(EventsService).publish('reloadSideMenu', null);
    const copy = { nodeDetailId: 7, offline: true };
    fault = () => DOWN;
    await saving.save(task('door closed', open), copy);
    logOut();
    fault = undefined;
    await replay();
    // The first logout had to leave the copy, since the portal lacked the answers. Now that they
    // are sent, the second may remove it.
    expect([saved, await kept()]).toMatchObject([['door closed'], { synced: true }]);
    logOut();
    await vi.waitFor(async () => expect(await kept()).toBeUndefined());
  });

  it("is sent at the user's wish, with the reason when the portal does not take it", async () => {
    await whileOffline(() => saving.save(task('door closed')));
    const sync = TestBed.inject(OfflineSync);
    fault = () => ({ message: 'Try again later.' });
    const entry = { nodeDetailId: 7 };
    // Unlike a pass of the outbox, this call reports failure to its caller, with the portal's own
    // message as the error.
    await expect(sync.saveOfflineTaskToServer(entry)).rejects.toThrow('Try again later.');
    fault = undefined;
    await sync.saveOfflineTaskToServer(entry);
    expect([saved, await kept()]).toEqual([['door closed'], undefined]);
  });

  describe('that somebody else has answered too', () => {
    /** The user answers without a network; meanwhile the portal gets a colleague's answers. */
    const meet = async (own: TaskData, theirs?: TaskData) => {
      // Opening comes first, because it settles from which answers the user begins. What the
      // portal gets after that is a colleague's work. `saved` is then emptied, so that it shows
      // only what the outbox sends.
      await openTask();
      await whileOffline(() => saving.save(own));
      if (theirs) takes(theirs);
      saved = [];
      await replay();
    };

    // The columns are the user's answers, the colleague's, what goes out, and whether the copy
    // waits. 'closed' over 'open' would replace an answer, and an empty second answer over 'wet'
    // would erase one. 'closed,wet' over ',wet' loses nothing, so it needs no question.
    it.each<[string, string[], string[], string[], boolean]>([
      ['waits where it would replace their answer', ['closed', ''], ['open', ''], [], true],
      ['waits where it lacks their answer', ['closed', ''], ['', 'wet'], [], true],
      [
        'goes out where it has their answer too',
        ['closed', 'wet'],
        ['', 'wet'],
        ['closed,wet'],
        false,
      ],
    ])('%s', async (_, own, theirs, sent, waits) => {
      // The portal's record needs both questions from the start, or the first row would differ in
      // its questions too.
      portal = task(['', ''], open);
      await meet(task(own, open), task(theirs, open));
      expect([saved, !!(await kept())]).toEqual([sent, waits]);
      expect(told()).toEqual(
        waits ? [expect.stringMatching(/Cooler: task.waiting.overtaken/)] : [],
      );
    });

    it('replaces what its user has sent without a reply', async () => {
      await openTask();
      // The portal takes the save, but its reply is lost. Its answers then differ from those the
      // user opened, though they are the user's own and nobody else's.
      fault = () => {
        takes(task('closed', open));
        return LOST;
      };
      await saving.save(task('closed', open));
      fault = undefined;
      // The half-typed draft lies between what was sent and what is saved next. It must not make
      // the device forget what it has sent.
      await saving.keepDraft(task('op', open));
      await whileOffline(() => saving.save(task('open', open)));
      await replay();
      expect([saved, await kept(), told()]).toEqual([['closed', 'open'], undefined, []]);
    });

    it('still replaces the answers from which the user began', async () => {
      portal = task('ajar', open);
      await meet(task('closed', open));
      expect([saved, await kept()]).toEqual([['closed'], undefined]);
      // The accepted 'closed' is the new starting point, so 'open' may follow without the task
      // being opened again.
      await whileOffline(() => saving.save(task('open', open)));
      await replay();
      expect(saved).toEqual(['closed', 'open']);
    });

    it('waits until its user has decided, and goes out over theirs only then', async () => {
      await meet(task('closed'), task('open', open));
      // The second pass neither sends the copy nor asks again: it waits for the user.
      await replay();
      expect([saved, told().length]).toEqual([[], 1]);
      ask.mockResolvedValue('restore');
      // The restored copy is open again although it was saved as completed. The user has to
      // complete it once more, and that save may go over the colleague's answers.
      expect(await openTask()).toEqual({ copy: task('closed', open) });
      await whileOffline(() => saving.save(task('closed')));
      await replay();
      expect([saved, await kept()]).toEqual([['closed'], undefined]);
    });

    it('tells its user the reason when they have completed the task', async () => {
      // `task('')` is completed by default, so the portal takes no more saves of this task.
      await meet(task('closed'), task(''));
      expect(told()).toEqual([expect.stringContaining(COMPLETED)]);
      // Closing the dialog without a choice is no decision, so the copy stays. Only 'discard'
      // removes it.
      ask.mockResolvedValue(undefined);
      expect(await openTask()).toBeUndefined();
      expect(await kept()).toBeDefined();
      ask.mockResolvedValue('discard');
      expect(await openTask()).toBeUndefined();
      expect(await kept()).toBeUndefined();
    });
  });

  describe('that is opened again', () => {
    beforeEach(() => whileOffline(() => saving.save(task('door closed', open))));

    it('is not sent while the question is open, nor after it was discarded', async () => {
      let answer = (_: string) => {};
      // The dialog stays open until the test answers it. A pass in between must leave the copy
      // alone, or the user would be deciding about something already sent.
      ask.mockReturnValue(new Promise((resolve) => (answer = resolve)));
      const opened = openTask();
      await vi.waitFor(() => expect(ask).toHaveBeenCalled());
      await replay();
      answer('discard');
      expect(await opened).toBeUndefined();
      await replay();
      expect([saved, await kept()]).toEqual([[], undefined]);
    });

    it('is shown without a question where the answers are the same', async () => {
      portal = task('door closed', { ...open, message: '', buttonView: {} });
      expect(await openTask()).toEqual({ copy: task('door closed', open) });
      expect([ask.mock.calls, !!(await kept())]).toEqual([[], true]);
    });

    it('is still there when the question was closed by a logout', async () => {
      ask.mockResolvedValue(undefined);
      // A logout closes the dialog with undefined, which must not be taken for 'discard'.
      expect(await openTask()).toBeUndefined();
      expect(await kept()).toBeDefined();
    });

    it('is shown at once while the outbox is sending it, unless somebody else has answered', async () => {
      let fail = (_: unknown) => {};
      fault = () => new Promise((resolve) => (fail = resolve));
      const pass = replay();
      await vi.waitFor(() => expect(saves()).toHaveLength(1));
      // The portal's record is as the user found it, so there is nothing to decide, and the page
      // need not wait for the reply.
      expect(await openTask()).toEqual({ copy: task('door closed', open), isBeingSent: true });

      // This record has a colleague's answer, so the question depends on how the sending ends. It
      // may come only after the 503.
      const opened = openTask(task('door open', open));
      // Leaves real time in which a question asked too early would show up.
      await pause(50);
      expect(ask).not.toHaveBeenCalled();
      fail(DOWN);
      await pass;
      await vi.waitFor(() => expect(ask).toHaveBeenCalledOnce());
      expect(await opened).toBeUndefined();
    });

    it('is not asked about once its page is closed', async () => {
      let end = (_: unknown) => {};
      fault = () => new Promise((resolve) => (end = resolve));
      const pass = replay();
      await vi.waitFor(() => expect(saves()).toHaveLength(1));
      const opened = openTask(task('door open', open));
      // The page closes while the opening still waits for the reply. When that comes, a dialog
      // would have no page to belong to.
      closing.abort();
      end(DOWN);
      await pass;
      expect([await opened, ask.mock.calls]).toEqual([undefined, []]);
    });
  });

  it('is left to its page as a draft, until that is closed', async () => {
    // Task 8 is stored first so that it goes out first. The lock on task 7 is taken during that
    // request, so the outbox has to look at the lock when it reaches an entry and not just at the
    // start of the pass.
    await whileOffline(() => saving.save(task('first', { ...open, nodeDetailId: 8 })));
    await whileOffline(() => saving.save(task('door open', open)));
    let close = () => {};
    // The page begins to change it while the outbox is at work.
    fault = async () => {
      close = lockDraft(7);
      await saving.keepDraft(task('door closed', open));
      fault = undefined;
    };
    await replay();
    expect(saved).toEqual(['first']);
    // The portal's record is that of task 8 since the save, so it is set back to task 7.
    [saved, portal] = [[], task('', { ...open, message: '', buttonView: {} })];
    expect(await openTask()).toBeUndefined();
    // While the page holds its draft, opening the task neither asks a question nor sends anything.
    expect([saved, ask.mock.calls]).toEqual([[], []]);
    close();
    await replay();
    expect([saved, await kept()]).toEqual([['door closed'], undefined]);
  });

  describe('on a device that users share', () => {
    it('waits for its user, in the same store', async () => {
      await whileOffline(() => saving.save(task('by one')));
      logIn(2);
      expect(await saving.findWaiting(task(''))).toBeUndefined();
      // Run as user 2, this must not reach the copy of user 1, although both have the same task.
      await saving.drop(task(''));
      await whileOffline(() => saving.save(task('by two', open)));
      // User 3 gets store 1 by default, and user 1 is in store 5. Neither the same store nor the
      // same user is enough; both have to match.
      for (const [user, store] of [[3], [1, 5]]) {
        logIn(user, store);
        await replay();
      }
      expect(saved).toEqual([]);
      logIn(1);
      expect(await saving.findWaiting(task(''))).toEqual(task('by one'));
      await replay();
      expect(saved).toEqual(['by one']);
      // Sending the copy of one user has left the other's in place.
      logIn(2);
      expect(await saving.findWaiting(task(''))).toEqual(task('by two', open));
    });

    it('is named to its user in another store, once a login', async () => {
      await whileOffline(() => saving.save(task('by one')));
      logIn(2);
      await replay();
      expect(told()).toEqual([]);
      for (const timesTold of [1, 2]) {
        // The end of the session lets the reminder come again. Each login runs two passes but adds
        // one message, so the total is 1 and then 2.
        TestBed.inject(SessionEnd).announce();
        const credential = { associateId: 1, focusId: 5 };
        // The user now works in store 5, while the copy belongs to store 1. The message has to
        // name store 1, where the task can be sent.
        const focusList = [{ id: 1, idString: '1', name: 'Maple Street' }];
        appState.userInfo = { successful: true, credential, focusList };
        await replay();
        await replay();
        await vi.waitFor(() => expect(ask).toHaveBeenCalledTimes(timesTold));
      }
      expect(told()[0]).toMatch(/Cooler: common.waitsForRole Maple Street/);
    });

    it('follows at once when its user logs in while a request of another is still out', async () => {
      await whileOffline(() => saving.save(task('by one', open)));
      logIn(2);
      await whileOffline(() => saving.save(task('by two', { ...open, nodeDetailId: 8 })));
      let arrive = (_: unknown) => {};
      fault = () => new Promise((resolve) => (arrive = resolve));
      const pass = replay();
      await vi.waitFor(() => expect(saves()).toHaveLength(1));
      logIn(1);
      // This pass returns while the other user's request is still out. The running pass then has
      // to go on with the copy of user 1 once that request ends.
      await replay();
      // The fault goes before the old request is answered, so the next save gets through. 'by two'
      // fails with the 503 and never shows up in `saved`.
      fault = undefined;
      arrive(DOWN);
      await pass;
      expect(saved).toEqual(['by one']);
    });

    it('is found where an earlier version has stored one copy for all users', async () => {
      const credential = { associateId: 1, focusId: 1 };
      const storage = TestBed.inject(StorageService);
      const entry = { nodeDetailId: 7, taskId: 3, synced: false, retry: 0 };
      // The file name holds only the task's id, so whose copy it is can be told only from the
      // credential inside.
      await storage.changeOfflineTaskFiles([
        { fileName: 'offline_task.data', file: new TextEncoder().encode(writeList([entry])) },
        {
          fileName: '7.task',
          file: await encryptFile(JSON.stringify(task('door closed', { credential }))),
        },
      ]);
      logIn(2);
      await replay();
      expect([saved, await kept()]).toEqual([[], undefined]);
      logIn(1);
      expect(await saving.findWaiting(task(''))).toMatchObject({ credential });
      await replay();
      expect([saved, await kept()]).toEqual([['door closed'], undefined]);
      // The old task file is gone after the sending, and only the list is left.
      expect(await storage.offlineTaskFileNames()).toEqual(['offline_task.data']);
    });
  });

  describe('that the portal does not take', () => {
    it('is told once, by name and with the reason, also after a restart', async () => {
      await whileOffline(() => saving.save(task('door closed')));
      fault = () => ({ message: 'It has expired.' });
      await replay();
      expect(told()).toEqual([expect.stringMatching(/Cooler: .* It has expired\./)]);
      // The mark is stored on the device after the alert, hence the wait. It keeps later passes
      // silent, also when the app has been started anew.
      await vi.waitFor(async () => expect(await kept()).toMatchObject({ reported: true }));
      await replay();
      expect(ask).toHaveBeenCalledOnce();
    });

    // The last column is both the number of uploads and the number of alerts expected. Without the
    // setting the copy has nowhere else to go, so it is kept however often it fails.
    it.each([
      ['stays after any number of failures', 'false', 0],
      ['is given up in the end, where the portal takes the file', 'true', 1],
    ])('%s', async (_, takesFiles, uploaded) => {
      appData.set('UPLOAD_OFFLINE_TASK', takesFiles);
      fault = () => DOWN;
      await saving.save(task('door closed'));
      for (let failure = 0; failure < 7; failure++) await replay();
      let read = (_?: string) => {};
      // Holds the alert open, so that the test can look at the device before and after the user
      // has read it.
      ask.mockReturnValue(new Promise((resolve) => (read = resolve)));
      await replay();
      // Nothing is removed until the user has read the alert.
      expect([uploads, told().length, !!(await kept())]).toEqual([0, uploaded, true]);
      read();
      await vi.waitFor(async () =>
        expect([uploads, !(await kept())]).toEqual([uploaded, !!uploaded]),
      );
    });

    it('leaves the device after a week, when the user has read it', async () => {
      await whileOffline(() => saving.save(task('', { endTime: '01/05/2026 09:00 AM' })));
      // Moves the date eight days on, past the week. Only `Date` is faked, so waiting still works.
      vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 8 * 24 * 3_600_000 });
      await replay();
      expect([saves().length, told()]).toEqual([0, [expect.stringContaining('tooOld')]]);
      await vi.waitFor(async () => expect(await kept()).toBeUndefined());
    });
  });

  it('waits for somebody to log in', async () => {
    await whileOffline(() => saving.save(task('door closed')));
    appState.userInfo = null;
    // Without a user there is no role to send for, so the outbox must not even ask the portal for
    // the task.
    await replay();
    expect(post).not.toHaveBeenCalled();
  });
});
