import { computed } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { appState } from '@app/common/app-state';
import { Unanswered } from '@app/common/error-text';
import { pause } from '@app/common/pause';
import { MalformedReply, Refusal, SessionEnded } from '@app/domain/portal/reply-check';
import type { Credential } from '@app/domain/session/credential';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { completesInBackground } from '@app/domain/tasks/replay';
import type { TaskData } from '@app/domain/tasks/task-data';
import { EventsService } from '@app/providers/navigation/events.service';
import { Unsaved } from '@app/providers/navigation/unsaved';
import { SessionEnd } from '@app/providers/session/session-end';
import { withDecisionLockIfFree } from '@app/providers/tasks/task-locks';
import type { SaveResult } from '@app/providers/tasks/task-repository';
import type { MenuAction } from '@app/providers/ui/action-menu.sheet';
import { aTask, openSession, questionOf, setOffline, settle } from './task-session.fixture';

const MINUTE = 60_000;
const UNREACHABLE: SaveResult = { outcome: 'kept', error: { status: 503 } };
const PHOTO = { create: true, localCacheKey: 'a', base64Image: 'data:image/jpeg;base64,AA' };

type Session = Awaited<ReturnType<typeof openSession>>;

async function act({ actions, ui }: Session, label: string): Promise<void> {
  await actions.presentActions();
  const entries = ui.menu.mock.lastCall?.[1] as MenuAction[];
  await entries.find((entry) => entry.label.endsWith(label))?.run();
}

/** Holds the next save until the returned function is called with its result. */
function holdSave({ saving }: Session): (result: SaveResult) => Promise<void> {
  let reply: (result: SaveResult) => void;
  saving.save.mockReturnValueOnce(new Promise((resolve) => (reply = resolve)));
  return (result) => (reply(result), settle());
}

beforeEach(() => {
  vi.useFakeTimers();
  localStorage.clear();
});
afterEach(() => {
  vi.useRealTimers();
  setOffline(false);
});

describe('leaving the page', () => {
  it.each([
    ['saves a changed task', {}, {}, [[1, 'a', false]], 0],
    ['never saves a launch task', { launchTask: true }, {}, [], 0],
    ['abandons a launched task', { launchedTask: true }, {}, [], 1],
    ['leaves a completed task alone', { nodeStatus: 1, launchedTask: true }, {}, [], 0],
    ['leaves a read-only task alone', { launchedTask: true }, { viewOnly: true }, [], 0],
    ['goes by the opener, not by the record', { viewOnly: true }, {}, [[1, 'a', false]], 0],
  ])('%s', async (_, task, parameters, saves, abandons) => {
    const page = await openSession({ taskData: aTask(1, task), ...parameters });
    page.answer('a');
    await page.leave();
    expect(page.saves()).toEqual(saves);
    expect(page.portal.abandonTask).toHaveBeenCalledTimes(abandons);
  });

  it.each([
    ['online', () => undefined, true],
    ['offline', () => setOffline(true), true],
    [
      'with a failure',
      ({ saving }: Session) => saving.save.mockResolvedValueOnce(UNREACHABLE),
      false,
    ],
  ])('neither saves nor abandons a task that was completed %s', async (_, prepare, closes) => {
    const page = await openSession({ taskData: aTask(1, { launchedTask: true }) });
    page.answer('a');
    prepare(page);
    await page.saver.complete();
    expect(page.close.mock.calls.length > 0).toBe(closes);
    await page.leave();
    expect(page.saves()).toEqual([[1, 'a', true]]);
    expect(page.portal.abandonTask).not.toHaveBeenCalled();
  });

  it('saves what was changed after a failed completion', async () => {
    const page = await openSession({ taskData: aTask(1, { launchedTask: true }) });
    page.saving.save.mockResolvedValueOnce(UNREACHABLE);
    await page.saver.complete();
    page.answer('b');
    await page.leave();
    expect(page.saves().at(-1)).toEqual([1, 'b', false]);
  });

  it('waits for a completion that is on its way', async () => {
    const page = await openSession({ taskData: aTask(1) });
    page.answer('a');
    const reply = holdSave(page);
    void page.saver.complete();
    await settle();
    await page.leave();
    await reply({ outcome: 'saved', task: aTask(1, { nodeStatus: 1 }) });
    expect(page.saves()).toEqual([[1, 'a', true]]);
  });

  it('tells the next user nothing of a save that was slower than the logout', async () => {
    const page = await openSession({ taskData: aTask(1) });
    page.answer('a');
    const reply = holdSave(page);
    TestBed.inject(SessionEnd).announce();
    await page.leave();
    await reply(UNREACHABLE);
    expect(page.saves()).toEqual([[1, 'a', false]]);
    expect([page.ui.showError, page.ui.toast].flatMap(({ mock }) => mock.calls)).toEqual([]);
  });

  it('does not save over a completion because an answer came in meanwhile', async () => {
    const page = await openSession({ taskData: aTask(1) });
    page.answer('a');
    const reply = holdSave(page);
    void page.saver.complete();
    await settle();
    page.answer('b');
    await reply({ outcome: 'saved', task: aTask(1, { nodeStatus: 1 }) });
    expect(page.close).toHaveBeenCalledOnce();
    await page.leave();
    expect(page.saves()).toEqual([[1, 'a', true]]);
  });

  it('takes no answers in a copy that was completed offline', async () => {
    const page = await openSession({ taskData: aTask(1, { doneFlag: true, buttonView: {} }) });
    expect(page.session.readOnly()).toBe(true);
  });

  it('abandons a launched task once when the page is left on the way back', async () => {
    const page = await openSession({ taskData: aTask(1, { launchTask: true }) });
    page.portal.findTask.mockRejectedValue({ status: 0 });
    await page.trigger(aTask(2, { launchedTask: true }));
    page.portal.findTask.mockReturnValue(new Promise(() => undefined));
    void page.chain.goBack();
    await settle();
    await page.leave();
    expect(page.portal.abandonTask).toHaveBeenCalledOnce();
  });

  it('sends nothing more after the task was abandoned', async () => {
    const page = await openSession({ taskData: aTask(1, { buttonView: { showAbandon: true } }) });
    page.answer('a');
    await act(page, 'btnAbandon');
    await page.leave();
    expect(page.saves()).toEqual([]);
    expect(page.saving.drop).toHaveBeenCalledOnce();
  });
});

describe('a task that goes to somebody else', () => {
  const buttonView = { showSave: true, showRelease: true, showEscalate: true, showMisassign: true };
  const refused: SaveResult = { outcome: 'refused', reply: { message: 'No' } };

  it.each<[string, SaveResult | undefined, boolean, boolean]>([
    ['takes its answers along', undefined, true, true],
    ['stays where the portal is out of reach', UNREACHABLE, true, false],
    ['stays while its photos wait', { outcome: 'kept' }, true, false],
    ['goes without refused answers after a yes', refused, true, true],
    ['stays with refused answers after a no', refused, false, false],
  ])('%s', async (_, result, answer, goes) => {
    const page = await openSession({ taskData: aTask(1, { buttonView }) });
    page.answer('a');
    page.ui.confirm.mockResolvedValue(answer);
    for (const label of ['btnReassign', 'btnReassignAll', 'btnMisassign', 'Release']) {
      if (result) page.saving.save.mockResolvedValueOnce(result);
      page.answer('a');
      await act(page, label);
    }
    expect(page.saves()).toEqual(Array(4).fill([1, 'a', false]));
    expect(page.pages.loadAndOpen).toHaveBeenCalledTimes(goes ? 2 : 0);
    expect(page.pages.open).toHaveBeenCalledTimes(goes ? 1 : 0);
    expect(page.portal.releaseTask).toHaveBeenCalledTimes(goes ? 1 : 0);
    expect(page.saving.drop).toHaveBeenCalledTimes(goes ? 1 : 0);
  });

  it('first sends what waits on the device', async () => {
    const page = await openSession({ taskData: aTask(1, { buttonView }) });
    page.saving.findWaiting.mockResolvedValue(aTask(1));
    await act(page, 'Release');
    expect(page.saves()).toHaveLength(1);
  });

  it('stays until a follow-up is raised for which there was no network', async () => {
    const triggering = { formatType: 3, selectedValueInt: 1, immediateTriggerIds: '1=12' };
    const page = await openSession({ taskData: aTask(1, { buttonView }, triggering) });
    setOffline(true);
    await page.trigger(aTask(null));
    setOffline(false);
    await act(page, 'Release');
    expect(page.open.isInMemory()).toBe(true);
    await page.chain.goBack();
    expect(page.portal.releaseTask).not.toHaveBeenCalled();
    await act(page, 'Release');
    expect(page.portal.releaseTask).toHaveBeenCalledOnce();
  });

  it('goes without a follow-up that the portal cannot raise, after a yes', async () => {
    const triggering = { formatType: 3, selectedValueInt: 1, immediateTriggerIds: '1=12' };
    const page = await openSession({ taskData: aTask(1, { buttonView }, triggering) });
    setOffline(true);
    await page.trigger(aTask(null));
    setOffline(false);
    page.portal.triggerTask.mockReset().mockRejectedValue({ status: 500 });
    for (const [answer, times] of [
      [false, 0],
      [true, 1],
    ] as const) {
      page.ui.confirm.mockResolvedValue(answer);
      await act(page, 'Release');
      expect(page.portal.releaseTask).toHaveBeenCalledTimes(times);
    }
  });
});

describe('saving', () => {
  it('stops a completion at a required question, but not a plain save', async () => {
    const page = await openSession({ taskData: aTask(1, {}, { critical: true }) });
    const blocked = vi.fn();
    page.open.blocked.subscribe(blocked);
    await page.saver.complete();
    expect(blocked).toHaveBeenCalledWith(questionOf(page.open.task()));
    await page.saver.save();
    expect(page.saves()).toEqual([[1, undefined, false]]);
  });

  it('saves a task that has expired meanwhile as not complete, and says so once', async () => {
    const page = await openSession({ taskData: aTask(1, { expiredTime: Date.now() + 1000 }) });
    page.ui.showAlert.mockClear();
    await settle(2000);
    page.ui.showAlert.mockClear();
    await page.saver.complete();
    await settle(1000);
    expect(page.saves()).toEqual([[1, undefined, false]]);
    expect(page.ui.toast.mock.calls).toEqual([['task.taskQuestionList.expiredButSaved']]);
    expect(page.ui.showAlert).not.toHaveBeenCalled();
    expect(page.close).not.toHaveBeenCalled();
  });

  it('repeats a failed completion as the very same record', async () => {
    const page = await openSession({ taskData: aTask(1, { actionEvents: [] }) });
    page.saving.save.mockResolvedValueOnce(UNREACHABLE);
    await page.saver.complete();
    page.saving.findWaiting.mockResolvedValue(aTask(1));
    await page.saver.complete();
    const [[first], [second]] = page.saving.save.mock.calls;
    expect(second).toEqual(first);
  });

  it('keeps the task with its photos on the device when they do not go up', async () => {
    const page = await openSession({ taskData: aTask(1, {}, { attachmentList: [{ ...PHOTO }] }) });
    page.upload.mockResolvedValue(false);
    await page.saver.complete();
    const [[kept]] = page.saving.keep.mock.calls;
    expect(kept.doneFlag).toBe(true);
    expect(questionOf(kept).attachmentList).toEqual([PHOTO]);
    expect(page.ui.toast).toHaveBeenCalledWith('task.taskQuestionList.savedOnDevice');
    expect(page.saves()).toEqual([]);
  });

  it('waits for no upload without a network', async () => {
    const page = await openSession({ taskData: aTask(1, {}, { attachmentList: [{ ...PHOTO }] }) });
    setOffline(true);
    await page.saver.complete();
    expect(page.upload).not.toHaveBeenCalled();
    expect(page.saving.save.mock.lastCall?.[0].buttonView?.showSubmit).toBe(false);
  });

  it.each([
    ['a newer answer', (page: Session) => page.answer('b')],
    ['another task', (page: Session) => page.open.show(aTask(2, {}, { logValue: 'b' }), 'loaded')],
  ])('lets no late reply replace %s', async (_, meanwhile) => {
    const page = await openSession({ taskData: aTask(1) });
    const reply = holdSave(page);
    void page.saver.save();
    await settle();
    meanwhile(page);
    await reply({ outcome: 'saved', task: aTask(1) });
    expect(questionOf(page.open.task()).logValue).toBe('b');
  });

  it.each([true, false])(
    'restores waiting answers, and completes only if they were complete: %s',
    async (doneFlag) => {
      const waiting = aTask(1, { doneFlag, buttonView: {} }, { logValue: 'kept' });
      const page = await openSession({ taskData: aTask(1) }, { waiting });
      expect(page.open.task().buttonView?.showSubmit).toBe(true);
      await page.leave();
      expect(page.saves()).toEqual([[1, 'kept', doneFlag]]);
    },
  );

  it.each([
    [{ outcome: 'saved', task: aTask(1, { doneFlag: true }) }, true, true],
    [{ outcome: 'refused', reply: { message: 'No' } }, false, false],
    [UNREACHABLE, false, true],
  ] as [SaveResult, boolean, boolean][])(
    'marks a completion in the background (%#)',
    async (result, isMarked, closes) => {
      const configuration = { TASK_ASYNC_SAVE: 'true' };
      appState.SingletonConfigMap.set('TASK_ASYNC_SAVE', 'true');
      onTestFinished(() => void appState.SingletonConfigMap.delete('TASK_ASYNC_SAVE'));
      const page = await openSession({ taskData: aTask(1) }, { configuration });
      page.saving.save.mockResolvedValueOnce(result);
      await page.saver.complete();
      expect(!!localStorage.getItem('kerova.processing_node_101')).toBe(isMarked);
      expect(page.close.mock.calls.length > 0).toBe(closes);
    },
  );

  it.each([
    [
      'false',
      ['showLoading, submitting the task data to server', 'submitting the task data to server'],
    ],
    ['true', ['showLoading submitting the task data to server Async']],
  ])('is in the trail of the task, with background completions %s', async (isOn, steps) => {
    appState.SingletonConfigMap.set('TASK_ASYNC_SAVE', isOn);
    onTestFinished(() => void appState.SingletonConfigMap.delete('TASK_ASYNC_SAVE'));
    const page = await openSession({ taskData: aTask(1, { actionEvents: [] }) });
    await page.saver.complete();
    const trail = page.saving.save.mock.lastCall?.[0].actionEvents ?? [];
    const details = trail.map(({ eventDetials }) => eventDetials);
    expect(details.slice(details.indexOf('pass the check.') + 1)).toEqual(steps);
  });

  it('names the question that was answered last, without what the task carries already', async () => {
    const page = await openSession({
      taskData: aTask(1, {}, { attachmentList: [{ ...PHOTO }], subQuestionLogList: [] }),
    });
    page.answer('a');
    await page.saver.save();
    const { currentActionQuestion } = page.saving.save.mock.lastCall?.[0] ?? {};
    expect(currentActionQuestion).toMatchObject({ questionId: 1, logValue: 'a' });
    for (const field of ['attachmentList', 'subQuestionLogList', 'triggeredTaskList'])
      expect(currentActionQuestion).not.toHaveProperty(field);
  });
});

describe('the chain of tasks', () => {
  const triggeredAnswer = (task: TaskData | undefined) =>
    questionOf(questionOf(task).triggeredTaskList?.[0]).logValue;

  it('saves a task in memory only as a part of its parent, signature included', async () => {
    const page = await openSession({ taskData: aTask(1) });
    await page.trigger(aTask(null));
    page.answer('child');
    page.pages.open.mockResolvedValueOnce({
      ...structuredClone(page.open.task()),
      signatureValue: 'Maya',
    });
    await page.saver.saveTaskSignature();
    expect(page.saves()).toEqual([]);
    await page.saver.complete();
    const sent = page.saving.save.mock.lastCall?.[0];
    expect(triggeredAnswer(sent)).toBe('child');
    expect(questionOf(sent).triggeredTaskList).toMatchObject([
      { signatureValue: 'Maya', doneFlag: true },
    ]);
  });

  it('leads back to a task in memory that was left unfinished', async () => {
    const page = await openSession({ taskData: aTask(1) });
    const child = aTask(null);
    await page.trigger(child);
    await page.chain.goBack();
    await page.saver.complete();
    expect(page.open.task()).toBe(child);
    expect(page.saves()).toEqual([]);
  });

  it('saves the parent when the page is left from a task in memory', async () => {
    const page = await openSession({ taskData: aTask(1) });
    await page.trigger(aTask(null));
    page.answer('child');
    await page.leave();
    const [[sent]] = page.saving.save.mock.calls;
    expect([
      sent.nodeDetailId,
      triggeredAnswer(sent),
      sent.uncompletedTriggerTasks?.length,
    ]).toEqual([1, 'child', 1]);
  });

  it('saves a triggered task of the portal on the way back, and not its parent before the trigger', async () => {
    const page = await openSession({ taskData: aTask(1) });
    page.answer('a');
    await page.trigger(aTask(2));
    page.answer('b');
    await page.chain.goBack();
    expect(page.saves()).toEqual([[2, 'b', false]]);
    expect(page.open.task().nodeDetailId).toBe(1);
    await page.chain.goBack();
    expect(page.close).toHaveBeenCalledOnce();
  });

  it('comes back to the answers that it left when the portal is out of reach', async () => {
    const page = await openSession({ taskData: aTask(1) });
    page.portal.findTask.mockRejectedValue({ status: 0 });
    page.answer('a');
    await page.trigger(aTask(2, { launchedTask: true }));
    await page.chain.goBack();
    expect(questionOf(page.open.task()).logValue).toBe('a');
    expect(page.portal.abandonTask).toHaveBeenCalledWith(
      expect.objectContaining({ paramLong1: 102, paramBool1: true }),
    );
  });

  it('still deletes an attachment that was removed before a trigger', async () => {
    const removed = { id: '5', url: 'u', delete: true };
    const page = await openSession({ taskData: aTask(1, {}, { attachmentList: [removed] }) });
    page.portal.findTask.mockImplementation(async ({ paramLong2 }) =>
      aTask(paramLong2, {}, { attachmentList: [{ id: 5, url: 'u' }] }),
    );
    await page.trigger(aTask(2));
    await page.chain.goBack();
    await page.saver.save();
    expect(questionOf(page.saving.save.mock.lastCall?.[0]).attachmentList).toMatchObject([removed]);
  });

  it('keeps the shown task offline, and the bottom one as not complete', async () => {
    const page = await openSession({ taskData: aTask(1, { uncompletedTriggerTasks: [aTask(2)] }) });
    page.answer('a');
    await page.saver.complete();
    setOffline(true);
    page.answer('b');
    await page.saver.complete();
    expect(page.saves()).toEqual([
      [1, 'a', false],
      [2, 'b', true],
    ]);
    expect(page.saving.keep.mock.lastCall?.[0]).toMatchObject({ nodeDetailId: 1, doneFlag: false });
  });

  it('goes to the task that the portal wants completed first', async () => {
    const page = await openSession({ taskData: aTask(1) });
    page.answer('a');
    const reply = { message: 'First', triggerTaskNodeId: 102, triggerTaskNodeDetailId: 2 };
    page.saving.save.mockResolvedValueOnce({ outcome: 'refused', reply });
    await page.saver.complete();
    expect(page.saves().at(-1)).toEqual([1, 'a', false]);
    expect(page.open.task().nodeDetailId).toBe(2);
  });

  it.each([
    [
      'the next item is refused',
      ({ portal }: Session) => portal.findTask.mockRejectedValue(new Refusal('No')),
    ],
    [
      'the answers are saved nowhere',
      ({ saving }: Session) => saving.save.mockResolvedValue({ outcome: 'failed', error: '' }),
    ],
  ])('stays on an audit item when %s', async (_, fail) => {
    const page = await openSession({ taskData: aTask(1) });
    page.answer('a');
    fail(page);
    page.pages.open.mockResolvedValueOnce(2);
    await page.chain.openAuditItems();
    expect(page.saves()).toEqual([[1, 'a', false]]);
    expect(page.open.task().nodeDetailId).toBe(1);
  });

  it('asks for an audit item as for a chosen one until it is completed', async () => {
    const page = await openSession({ taskData: aTask(1) });
    const chosen = () =>
      page.portal.findTask.mock.calls.map(([slots]: object[]) => 'paramBool1' in slots);
    page.pages.open.mockResolvedValueOnce(2);
    await page.chain.openAuditItems();
    await page.trigger(aTask(3));
    await page.chain.goBack();
    expect(page.open.task().nodeDetailId).toBe(2);
    expect(chosen()).toEqual([true, true, false, true]);
    page.saving.save.mockResolvedValueOnce(UNREACHABLE);
    await page.saver.complete();
    TestBed.inject(EventsService).publish('outboxArrived');
    await settle();
    expect(chosen().slice(4)).toEqual([false]);
  });

  it('leads back from a completed task to the one that waited for it', async () => {
    const page = await openSession({ taskData: aTask(1) });
    const reply = { message: 'First', triggerTaskNodeId: 102, triggerTaskNodeDetailId: 2 };
    page.saving.save.mockResolvedValueOnce({ outcome: 'refused', reply });
    await page.saver.complete();
    await page.saver.complete();
    await settle();
    expect(page.open.task().nodeDetailId).toBe(1);
    expect(page.close).not.toHaveBeenCalled();
    await page.leave();
    expect(page.saves()).toEqual([
      [1, undefined, true],
      [1, undefined, false],
      [2, undefined, true],
    ]);
  });
});

describe('a task that an answer raises', () => {
  const triggering = { formatType: 3, selectedValueInt: 1, immediateTriggerIds: '1=12' };
  const open = () => openSession({ taskData: aTask(1, {}, triggering) });

  it('is asked for before the task is completed, where there was no network', async () => {
    const page = await open();
    setOffline(true);
    await page.trigger(aTask(2));
    await page.saver.complete();
    expect(page.portal.triggerTask).not.toHaveBeenCalled();
    expect(page.ui.warn).toHaveBeenCalledWith('task.taskQuestionList.triggerNeedsNetwork');
    setOffline(false);
    await page.saver.complete();
    expect(page.saves()).toEqual([]);
    expect(page.open.task().nodeDetailId).toBe(2);
  });

  it('is offered after a restart', async () => {
    const page = await open();
    setOffline(true);
    await page.trigger(aTask(2));
    await page.leave();
    TestBed.resetTestingModule();
    setOffline(false);
    expect((await open()).portal.triggerTask).toHaveBeenCalledOnce();
  });

  it('is offered again after "Later" only once the network was gone', async () => {
    const page = await open();
    setOffline(true);
    await page.trigger(aTask(2));
    page.ui.confirm.mockResolvedValue(false);
    const report = async (isOffline: boolean) => {
      setOffline(isOffline);
      window.dispatchEvent(new Event(isOffline ? 'offline' : 'online'));
      await settle(MINUTE);
      return page.ui.confirm.mock.calls.length;
    };
    // A phone also reports its network each time that the user comes back to the app.
    expect([await report(false), await report(false)]).toEqual([1, 1]);
    expect([await report(true), await report(false)]).toEqual([1, 2]);
  });

  it.each<[string, unknown, number]>([
    ['a lost answer, as the same sending', { status: 0 }, 2],
    ['a refusal no more', new Refusal('Not here'), 1],
  ])('is asked for after %s', async (_, error, requests) => {
    const page = await open();
    page.portal.triggerTask.mockRejectedValueOnce(error);
    const question = questionOf(page.open.task());
    const host = page.session;
    await host.executeImmediateTrigger(question, 12);
    page.portal.triggerTask.mockResolvedValue(aTask(2));
    await host.retryTrigger(question, 12);
    const ids = page.portal.triggerTask.mock.calls.map(([, { sendingId }]) => sendingId as string);
    expect([ids.length, new Set(ids).size]).toEqual([requests, 1]);
  });

  it('is opened again by the same answer, and not made twice', async () => {
    const page = await open();
    await page.trigger(aTask(2));
    await page.chain.goBack();
    await page.trigger(aTask(3));
    expect(page.open.task().nodeDetailId).toBe(2);
    expect(page.portal.triggerTask).toHaveBeenCalledOnce();
  });

  it.each<[string, string, (page: Session) => Promise<void>, number]>([
    ['with Back', 'a', ({ chain }) => chain.goBack(), 1],
    ['with Save', 'a', ({ saver }) => saver.save(), 0],
    ['with Save, but without its required answer', '', ({ saver }) => saver.save(), 1],
    ['with Complete', 'a', ({ saver }) => saver.complete(), 0],
  ])('inside its parent, left %s', async (_, answer, leave, toBeDone) => {
    const page = await open();
    const child = aTask(null, {}, { critical: true });
    await page.trigger(child);
    page.answer(answer);
    await leave(page);
    const task = page.open.task();
    expect([task.nodeDetailId, task.uncompletedTriggerTasks?.length]).toEqual([1, toBeDone]);

    // A look at it changes nothing, and the same trigger raises no second one.
    expect(page.session.followUps.of(questionOf(task))).toEqual([child]);
    await page.trigger(aTask(null));
    expect([page.open.task(), questionOf(child).logValue]).toEqual([child, answer]);
    await page.chain.goBack();
    expect(task.uncompletedTriggerTasks).toHaveLength(toBeDone);
    expect(page.portal.triggerTask).toHaveBeenCalledOnce();
  });

  it('goes with the reading that has raised it, unless it has answers', async () => {
    const reading = { hasTemperatureByTypeValue: true, temperature: 50 };
    const page = await openSession({ taskData: aTask(1, {}, { ...triggering, ...reading }) });
    const question = questionOf(page.open.task());
    await page.trigger(aTask(null));
    page.answer('a');
    await page.chain.goBack();
    expect(question.temperature).toBe(50);
    page.session.followUps.drop(question.triggeredTaskList ?? []);
    await page.trigger(aTask(null));
    await page.chain.goBack();
    expect([question.temperature, question.triggeredTaskList]).toEqual([null, []]);
    expect(page.open.task().uncompletedTriggerTasks).toEqual([]);
  });

  it('is due in a task that was left with Save, and raised in it', async () => {
    const page = await open();
    const child = aTask(null, {}, { ...triggering, immediateTriggerIds: '1=13' });
    await page.trigger(child);
    setOffline(true);
    await page.session.executeImmediateTrigger(questionOf(child), 13);
    await page.saver.save();
    expect(page.open.task().uncompletedTriggerTasks).toEqual([child]);
    setOffline(false);
    page.portal.triggerTask.mockResolvedValueOnce(aTask(null, { taskName: 'Second' }));
    window.dispatchEvent(new Event('online'));
    await settle(MINUTE);
    expect(page.open.task().taskName).toBe('Second');
    expect(page.open.taskArray.map(({ nodeDetailId }) => nodeDetailId)).toEqual([1, null]);
  });
});

describe('a number that was typed without a network', () => {
  const typed = { formatType: 2, formulaList: '<= 41|> 41', numericAttachmentValue: '47' };
  const options = [-1, 0, 1].map((value) => ({ value, label: `Option ${value}` }));
  const open = (question: QuestionLog) =>
    openSession({ taskData: aTask(1, {}, { ...typed, optionList: options, ...question }) });
  afterEach(() => setOffline(false));

  it.each([
    [{}, [[1, undefined, true]]],
    [{ critical: true }, []],
    [{ immediateTriggerIds: '1=12' }, []],
  ])('goes out without a result only if nothing depends on it: %j', async (question, saves) => {
    setOffline(true);
    const page = await open(question);
    await page.saver.complete();
    expect(page.saves()).toEqual(saves);
  });

  it('is evaluated before the task is completed, and its task is raised', async () => {
    setOffline(true);
    const page = await open({ immediateTriggerIds: '1=12' });
    setOffline(false);
    const question = questionOf(page.open.task());
    page.portal.enterNumericAndCalculate.mockResolvedValueOnce({
      ...question,
      logValue: '47',
      selectedValueInt: 1,
    });
    page.portal.triggerTask.mockResolvedValueOnce(aTask(null));
    await page.saver.complete();
    expect(question).toMatchObject({ selectedValueInt: 1, showReEnter: true });
    expect(question.triggeredTaskList).toEqual([page.open.task()]);
  });

  it('is no answer once the portal has refused it', async () => {
    setOffline(true);
    const page = await open({});
    setOffline(false);
    const question = questionOf(page.open.task());
    page.portal.enterNumericAndCalculate.mockRejectedValueOnce(new Refusal('Too high.'));
    await page.saver.complete();
    expect([page.saves(), question.numericAttachmentValue]).toEqual([[], '']);
    expect(page.session.refusalOf(question)).toBe('47: Too high.');
  });
});

describe('a launched task with answers', () => {
  const open = () =>
    openSession({ taskData: aTask(1, { launchedTask: true }, { logValue: 'typed' }) });

  it('is abandoned only after a question', async () => {
    const page = await open();
    page.ui.confirm.mockResolvedValueOnce(false);
    await page.chain.goBack();
    expect(page.close).not.toHaveBeenCalled();
    await page.chain.goBack();
    await page.leave();
    expect(page.ui.confirm.mock.calls.map(([key]: string[]) => key)).toEqual(
      Array(2).fill('task.taskQuestionList.leaveLaunched'),
    );
    expect(page.portal.abandonTask).toHaveBeenCalledOnce();
  });

  it('is saved at a time-out, when nobody can be asked', async () => {
    const page = await open();
    page.answer('a');
    await TestBed.inject(SessionEnd).keepUnsaved();
    await page.leave();
    expect(page.portal.abandonTask).not.toHaveBeenCalled();
    expect(page.saves()).toEqual([[1, 'a', false]]);
  });
});

describe('answers that cannot be saved', () => {
  it('of a task that a colleague has claimed go nowhere, and only after a question', async () => {
    const page = await openSession({ taskData: aTask(1, { buttonView: { showClaim: true } }) });
    page.answer('a');
    page.portal.claimTask.mockRejectedValue(new Refusal('Luis works on this task.'));
    await page.actions.claimTask();
    expect(page.saving.drop).toHaveBeenCalledOnce();
    page.ui.confirm.mockResolvedValueOnce(false);
    await page.chain.goBack();
    expect(page.close).not.toHaveBeenCalled();
    await page.chain.goBack();
    expect(page.close).toHaveBeenCalledOnce();
    await page.leave();
    const { save, keep, keepDraft } = page.saving;
    expect([save, keep, keepDraft].flatMap(({ mock }) => mock.calls)).toEqual([]);
  });

  it('are asked about without a network only after the device has failed to store them', async () => {
    const page = await openSession({ taskData: aTask(1) });
    setOffline(true);
    page.answer('a');
    const mayLeave = () => TestBed.inject(Unsaved).confirmDiscard();
    page.ui.confirm.mockResolvedValue(false);
    expect(await mayLeave()).toBe(true);
    page.saving.keepDraft.mockResolvedValueOnce(false);
    await settle(1000);
    expect(await mayLeave()).toBe(false);
    await settle(MINUTE);
    expect(await mayLeave()).toBe(true);
  });

  it('keep the page open until the user lets them go', async () => {
    const page = await openSession({ taskData: aTask(1) });
    setOffline(true);
    page.saving.keep.mockResolvedValue(false);
    page.saving.keepDraft.mockResolvedValue(false);
    page.saving.save.mockResolvedValue({ outcome: 'failed', error: '' });
    page.answer('a');
    page.ui.confirm.mockResolvedValueOnce(false);
    await page.chain.goBack();
    expect(page.ui.confirm).toHaveBeenCalledWith(
      'task.taskQuestionList.leaveUnsaved',
      expect.anything(),
    );
    expect(page.close).not.toHaveBeenCalled();
    await page.chain.goBack();
    expect(page.close).toHaveBeenCalledOnce();
  });
});

describe('answers that wait on the device', () => {
  it('close their page with an ended session, and go out after the login', async () => {
    const page = await openSession({ taskData: aTask(1) });
    page.saving.save.mockResolvedValueOnce({ outcome: 'kept', error: new SessionEnded() });
    await page.saver.complete();
    expect(page.ui.showError).toHaveBeenCalledWith(expect.any(SessionEnded));
    expect(page.ui.toast).toHaveBeenCalledWith('task.taskQuestionList.keptUntilLogin');
    expect(page.close).toHaveBeenCalledOnce();
  });

  it('close their page when the outbox has completed it', async () => {
    const page = await openSession({ taskData: aTask(1) });
    page.saving.save.mockResolvedValueOnce(UNREACHABLE);
    await page.saver.complete();
    page.portal.findTask.mockResolvedValue(aTask(1, { nodeStatus: 1 }));
    TestBed.inject(EventsService).publish('outboxArrived');
    await settle();
    expect(page.close).toHaveBeenCalledOnce();
  });

  describe('while the outbox is sending them', () => {
    /** Opens the task as the portal still has it. */
    const openWhileSent = async (waiting: TaskData) => {
      let end = () => {};
      void withDecisionLockIfFree(1, () => new Promise<void>((resolve) => (end = resolve)));
      onTestFinished(() => end());
      const page = await openSession({ taskData: aTask(1) }, { waiting });
      const arrive = async () => {
        end();
        page.saving.findWaiting.mockResolvedValue(undefined);
        // In the background, the portal goes on showing it as open for a while.
        const isDone = waiting.doneFlag && !completesInBackground(waiting);
        page.portal.findTask.mockResolvedValue({ ...waiting, nodeStatus: isDone ? 1 : 2 });
        document.body.dispatchEvent(new Event('ionViewWillLeave'));
        document.body.dispatchEvent(new Event('ionViewWillEnter'));
        await settle();
      };
      return { ...page, arrive };
    };
    const mine = (more: TaskData = {}) => aTask(1, more, { logValue: 'mine' });

    it('are shown without a question, until the portal has them', async () => {
      const page = await openWhileSent(mine());
      expect(questionOf(page.open.task()).logValue).toBe('mine');
      expect(page.open.unsavedTasks()).toEqual([]);
      await page.arrive();
      expect(page.open.task()).toBe(await page.portal.findTask.mock.results[0].value);
      expect(page.ui.ask).not.toHaveBeenCalled();
    });

    it('can be changed, and the change stays', async () => {
      const page = await openWhileSent(mine());
      page.answer('newer');
      await page.arrive();
      expect(questionOf(page.open.task()).logValue).toBe('newer');
      await page.leave();
      expect(page.saves()).toEqual([[1, 'newer', false]]);
    });

    it.each(['false', 'true'])('close their page as completed; async: %s', async (isAsync) => {
      appState.SingletonConfigMap.set('TASK_ASYNC_SAVE', isAsync);
      onTestFinished(() => void appState.SingletonConfigMap.delete('TASK_ASYNC_SAVE'));
      const page = await openWhileSent(mine({ doneFlag: true }));
      expect(page.close).not.toHaveBeenCalled();
      await page.arrive();
      expect([page.close.mock.calls.length, page.saves()]).toEqual([1, []]);
    });

    it('stay where a question about them is open', async () => {
      const page = await openWhileSent(mine());
      const shown = page.open.task();
      page.ui.hasOpenOverlay.mockReturnValue(true);
      await page.arrive();
      expect(page.open.task()).toBe(shown);
      page.ui.hasOpenOverlay.mockReturnValue(false);
      await settle(1000);
      expect(page.open.task()).not.toBe(shown);
    });

    it('close no page that was opened on top of the task meanwhile', async () => {
      const page = await openWhileSent(mine({ doneFlag: true }));
      page.open.host.classList.add('ion-page-hidden');
      await page.arrive();
      expect(page.close).not.toHaveBeenCalled();
      page.open.host.classList.remove('ion-page-hidden');
      await page.arrive();
      expect(page.close).toHaveBeenCalledOnce();
    });

    it('are not signed a second time', async () => {
      const page = await openWhileSent(mine({ doneFlag: true, signatureValue: 'Maya' }));
      await page.saver.saveTaskSignature();
      expect(page.pages.open).not.toHaveBeenCalled();
      expect(page.saving.save.mock.lastCall?.[0]).toMatchObject({ signatureValue: 'Maya' });
    });

    it('are not completed a second time before the page has heard of it', async () => {
      const page = await openWhileSent(mine({ doneFlag: true }));
      page.saving.findWaiting.mockResolvedValue(undefined);
      page.portal.findTask.mockResolvedValue(aTask(1, { nodeStatus: 1 }));
      await page.saver.complete();
      expect([page.close.mock.calls.length, page.saves()]).toEqual([1, []]);
    });
  });

  it('of a follow-up are not completed a second time on the way back to its parent', async () => {
    const page = await openSession({ taskData: aTask(1) });
    await page.trigger(aTask(2));
    page.saving.save.mockResolvedValueOnce(UNREACHABLE);
    await page.saver.complete();
    page.portal.findTask.mockImplementation(async ({ paramLong2 }) => {
      const isParent = paramLong2 === 1;
      if (isParent) await pause(1000);
      return aTask(paramLong2, { nodeStatus: isParent ? 2 : 1 });
    });
    await page.saver.complete();
    await settle(1000);
    expect(page.saves()).toEqual([[2, undefined, true]]);
    expect(page.open.task().nodeDetailId).toBe(1);
  });

  it('are not replaced by what the loaded task still has to delete', async () => {
    const page = await openSession({ taskData: aTask(1) });
    let answer = (_: string) => {};
    page.ui.ask.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
    page.saving.findKept.mockImplementation(async () => ({
      entry: { nodeDetailId: 1 },
      task: aTask(1, {}, { logValue: 'mine' }),
      text: '',
    }));
    page.open.pendingDeletedAttachments.set('1', [
      { question: { questionId: 1 }, attachment: PHOTO },
    ]);
    page.open.show(aTask(1), 'loaded');
    await settle(2000);
    expect(page.ui.ask).toHaveBeenCalledOnce();
    expect(page.saving.keepDraft).not.toHaveBeenCalled();
    answer('restore');
    await settle(2000);
    expect(questionOf(page.saving.keepDraft.mock.lastCall?.[0]).logValue).toBe('mine');
  });
});

describe('the timers', () => {
  const configuration = { EEM_TASK_SAVING_TIME_MOBILE: '10' };

  it('saves a minute after an unanswered reminder, and reminds again', async () => {
    const page = await openSession({ taskData: aTask(1) }, { configuration });
    page.ui.ask.mockReturnValue(new Promise(() => undefined));
    await settle(10 * MINUTE);
    expect(page.ui.ask).not.toHaveBeenCalled();
    await settle(10 * MINUTE - 1000);
    page.answer('a');
    await settle(2000);
    expect(page.ui.ask).not.toHaveBeenCalled();
    await settle(3000);
    expect(page.ui.ask).toHaveBeenCalledOnce();
    expect(page.saves()).toEqual([]);
    await settle(MINUTE);
    expect(page.ui.ask.mock.lastCall?.[0].signal?.aborted).toBe(true);
    expect(page.saving.save.mock.lastCall?.[0].isAutoSave).toBe(true);
    page.answer('b');
    await settle(11 * MINUTE);
    expect(page.ui.ask).toHaveBeenCalledTimes(2);
    await page.leave();
    await settle(30 * MINUTE);
    expect(page.saves()).toHaveLength(2);
  });

  it('rests in a task in memory, and runs again after it', async () => {
    const taskData = aTask(1, { expiredTime: Date.now() + 40 * MINUTE });
    const page = await openSession({ taskData }, { configuration });
    await page.trigger(aTask(null));
    await settle(30 * MINUTE);
    expect(page.ui.ask).not.toHaveBeenCalled();
    await page.chain.goBack();
    await settle(10 * MINUTE);
    expect(page.saves()).toHaveLength(1);
    expect(page.ui.showAlert).toHaveBeenCalled();
  });

  it('does not turn a waiting completion into a plain save', async () => {
    const page = await openSession({ taskData: aTask(1) }, { configuration });
    page.saving.save.mockResolvedValueOnce(UNREACHABLE);
    await page.saver.complete();
    await settle(30 * MINUTE);
    expect(page.saves()).toHaveLength(1);
  });

  it.each([
    [90, 90, 0],
    [30, 24, 0],
    [30, 25, 1],
    [2, 0.01, 1],
  ])('with %i minutes left warns after %i minutes %i times', async (left, after, count) => {
    const page = await openSession({
      taskData: aTask(1, { expiredTime: Date.now() + left * MINUTE }),
    });
    await page.saver.save();
    await settle(after * MINUTE);
    expect(page.ui.showAlert).toHaveBeenCalledTimes(count);
  });

  it.each([
    [null, 0],
    ['120000', 1],
  ])('takes %j from the portal for the time that is left', async (left, warnings) => {
    const page = await openSession({ taskData: aTask(1) });
    page.portal.getTimeToNodeExpired.mockResolvedValue(left);
    await page.trigger(aTask(2));
    await settle(MINUTE);
    expect(page.ui.showAlert).toHaveBeenCalledTimes(warnings);
    expect(page.ui.showError).not.toHaveBeenCalled();
  });
});

it('looks up the questions of a choice or scan in the store of the task', async () => {
  const queryData = { associateId: 1, focusId: 9 } as Credential;
  const { session } = await openSession({ taskData: aTask(1), queryData });
  expect(session.settings().lookupCredential).toMatchObject({ focusId: 9 });
});

it('names the new owner of a task that was given away, and keeps what was answered', async () => {
  const taskData = aTask(1, { buttonView: { showSave: true, showEscalate: true } });
  const session = await openSession({ taskData: { ...taskData, assignedTo: 'Ortiz, Maya' } });
  const owner = computed(() => session.open.task().assignedTo);
  expect(owner()).toBe('Ortiz, Maya');
  session.answer('typed');
  session.portal.findTask.mockResolvedValue(aTask(1, { assignedTo: 'Ruiz, Ana' }));

  await act(session, 'Reassign');
  expect(owner()).toBe('Ortiz, Maya');
  session.pages.loadAndOpen.mockResolvedValueOnce(true);
  await act(session, 'Reassign');
  expect(owner()).toBe('Ruiz, Ana');
  expect(questionOf(session.open.task()).logValue).toBe('typed');
});

describe('a claim', () => {
  const NO_TASK = new Unanswered(Object.create(MalformedReply.prototype), true);

  it.each([
    [new Refusal('Luis works on this task.'), 0],
    [NO_TASK, 1],
  ])('shows a refusal, and leaves only after a reply that is no task', async (error, closes) => {
    const page = await openSession({ taskData: aTask(1) });
    page.portal.claimTask.mockRejectedValue(error);
    await page.actions.claimTask();
    expect(page.close).toHaveBeenCalledTimes(closes);
    expect(page.ui.showError.mock.calls).toEqual(closes ? [] : [['Luis works on this task.']]);
  });

  it('keeps the answers that were given before it', async () => {
    const page = await openSession({ taskData: aTask(1) });
    page.answer('typed');
    page.portal.claimTask.mockRejectedValueOnce(NO_TASK);
    await page.actions.claimTask();
    expect(page.close).not.toHaveBeenCalled();
    page.portal.claimTask.mockResolvedValue(aTask(1, { assignedTo: 'Maya' }));
    await page.actions.claimTask();
    expect(page.open.task().assignedTo).toBe('Maya');
    await page.leave();
    expect(page.saves()).toEqual([[1, 'typed', false]]);
  });
});
