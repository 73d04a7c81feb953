/*
 * Checks how `Answering` writes an answer into a question and what has to follow: additional
 * information, follow-up tasks, evaluation by the portal and a redraw. `setUp` puts fakes in place
 * of the page's host, the sheets and the portal, and each reply passed to it answers one sheet, so
 * replies stand in the order in which the sheets open. Questions are changed in place, so the
 * tests look at the object they passed in, and they note a value at once where it would change
 * again later.
 */
import { computed, ElementRef, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { answerOf } from '@app/domain/perform/answer';
import { aChoice, aGroup, aProbeQuestion, aQuestion } from '@app/domain/perform/questions.fixture';
import { CLASSIC_TASK_RULES } from '@app/domain/perform/classic-rules';
import { awaitsEvaluation } from '@app/domain/perform/readings';
import { type RuleProfile, TASK_RULES } from '@app/domain/perform/rule-profile';
import { Refusal } from '@app/domain/portal/reply-check';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { Unsaved } from '@app/providers/navigation/unsaved';
import { QuestionHost } from '@app/providers/perform/question-host';
import { watch } from '@app/providers/perform/redraw';
import { TaskService } from '@app/providers/tasks/task.service';
import { Sheets } from '@app/providers/ui/sheets';
import { UiTool } from '@app/providers/ui/ui-tool';
import { AddInfoSheet } from './add-info.sheet';
import { Answering, provideAnswering } from './answering';
import { TextEdit } from './text-edit';

/** "No" needs an explanation and raises a task. */
const TRIGGERING = {
  questionAddlInfo: 'No',
  addlinfoType: '2#1',
  addlinfovalidation: '#1',
  immediateTriggerIds: '1=57',
};
/**
 * A dismissed sheet resolves to `undefined`, and so does any sheet opened after the replies have
 * run out.
 */
const CANCEL = undefined;
/**
 * The option that `1=57` in `TRIGGERING` links to task 57.
 */
const NO = { value: 1 };

// Only some tests fake the clock. Restoring it here keeps the next test on real time even when one
// fails halfway.
afterEach(() => vi.useRealTimers());

/** `replies` are what the user does in the sheets, in turn. */
function setUp(question: QuestionLog, ...replies: (object | undefined)[]) {
  // The question sits in `roots`, which a test can replace to play a save or a move to another
  // task while an answer is still under way. `mayDrop` agrees unless a test says otherwise.
  const host = {
    profile: TASK_RULES as RuleProfile,
    readOnly: signal(false),
    roots: signal([aGroup([question])]),
    settings: signal({}),
    markChanged: vi.fn(),
    recordQuestionEvent: vi.fn(),
    recordTemperatureEvent: vi.fn(),
    executeImmediateTrigger: vi.fn(),
    retryTrigger: vi.fn(),
    followUps: { of: () => [], reopen: vi.fn(), mayDrop: vi.fn(async () => true), drop: vi.fn() },
  };
  const toast = vi.fn();
  // A reply is laid over the question that the sheet was given, so a test names only the fields
  // the user changes. A sheet opened without a `question` resolves to the reply alone.
  const open = vi.fn((_: unknown, inputs: { question?: QuestionLog }) => {
    const reply = replies.shift();
    return Promise.resolve(reply && { ...inputs.question, ...reply });
  });
  const evaluate = vi.fn();
  // `Answering` is created without a component around it, so the `ElementRef` that a component
  // would bring is provided by hand.
  TestBed.configureTestingModule({
    providers: [
      provideAnswering(),
      { provide: QuestionHost, useValue: host },
      { provide: Sheets, useValue: { open } },
      { provide: TaskService, useValue: { enterNumericAndCalculate: evaluate } },
      {
        provide: UiTool,
        useValue: { showLoading: vi.fn(), hideLoadingOf: vi.fn(), showError: vi.fn(), toast },
      },
      { provide: ElementRef, useValue: new ElementRef(document.createElement('div')) },
    ],
  });
  return { answering: TestBed.inject(Answering), host, open, evaluate, toast };
}

describe('additional information that holds back a trigger', () => {
  // The stored answer is option 0 with a text and results of its own, so anything left over from
  // the new answer shows up in the comparison.
  const before = { selectedValueInt: 0, logAddlInfo: 'Old', compliance: true, count: true };

  it('starts blank, and releases the trigger once', async () => {
    const question = aChoice(3, { ...TRIGGERING, ...before });
    const { answering, host, open } = setUp(question);
    const asked = vi.fn();
    // Notes the question's text at the moment the sheet opens. The same object is written again
    // afterwards, so a later look would find "Seal torn" instead of the blank.
    open.mockImplementationOnce((...[sheet, inputs]) => {
      asked(sheet, { ...inputs, text: question.logAddlInfo });
      return Promise.resolve({ ...question, logAddlInfo: 'Seal torn' });
    });
    await answering.choose(question, NO);
    expect(asked.mock.lastCall).toMatchObject([
      AddInfoSheet,
      { question, triggerBlocking: true, text: '' },
    ]);
    expect(question.logAddlInfo).toBe('Seal torn');
    // Comparing the whole list of calls proves both the task, 57 from `1=57`, and that it was
    // triggered no more than once.
    expect(host.executeImmediateTrigger.mock.calls).toEqual([[question, 57]]);
  });

  // Each row holds a way to answer, its question, the replies for its own sheets and the call. A
  // radio has no sheet of its own, so its list is empty.
  it.each<
    [string, QuestionLog, object[], (answering: Answering, question: QuestionLog) => Promise<void>]
  >([
    ['a radio', aChoice(3), [], (answering, question) => answering.choose(question, NO)],
    [
      'a dropdown',
      aChoice(2),
      [{ selectedValueInt: 1, logAddlInfo: 'New' }],
      (answering, question) => answering.openSingleSelect(question),
    ],
    [
      'a multiple choice',
      aChoice(4, { selectedValueArray: [0] }),
      [{ selectedValueArray: [0, 1] }],
      (answering, question) => answering.openMultiSelect(question),
    ],
    [
      'a reading',
      aProbeQuestion({ temperature: 38, tempDate: '1' }),
      [{ temperature: 50, tempDate: '2' }],
      (answering, question) => answering.takeTemperature(question),
    ],
    [
      'a number',
      aChoice(2, { logValue: '8', numericAttachmentValue: '8' }),
      [{ inputData: '12' }],
      (answering, question) => answering.enterNumber(question),
    ],
  ])('brings back the answer before %s on Cancel', async (_, question, replies, answer) => {
    // Has to be taken before the call, which overwrites these very fields. `TRIGGERING` gives the
    // questions a required text, whatever their format.
    const stored = answerOf(Object.assign(question, TRIGGERING, before));
    // The added `CANCEL` comes after the row's own replies and so falls to the sheet that asks for
    // the explanation.
    const { answering, host, open, evaluate } = setUp(question, ...replies, CANCEL);
    // Serves the row with the number: the portal moves it to option 1, which needs an explanation.
    evaluate.mockResolvedValue({ logValue: '12', selectedValueInt: 1 });
    await answer(answering, question);
    // Shows that the explanation was really asked for. Without this check, a call that never wrote
    // anything would pass as well.
    expect(open.mock.lastCall?.[0]).toBe(AddInfoSheet);
    expect(answerOf(question)).toStrictEqual(stored);
    expect(host.executeImmediateTrigger).not.toHaveBeenCalled();
  });
});

it('asks again for the explanation of another answer, and suggests the old one', async () => {
  vi.useFakeTimers();
  const explained = { logAddlInfo: 'Driver left the door open', isShowAddInfo: true };
  const question = aProbeQuestion({
    questionAddlInfo: 'No',
    temperature: 50,
    selectedValueInt: 1,
    ...explained,
  });
  // The first reply is the new reading, the second the text typed in the sheet that follows it.
  const { answering, host, open } = setUp(question, { temperature: 70 }, { logAddlInfo: 'Again' });
  const marked: unknown[] = [];
  // Copies the text at each mark, because the question itself goes on changing.
  host.markChanged.mockImplementation((one: QuestionLog) => marked.push(one.logAddlInfo));
  await answering.takeTemperature(question);
  // The old explanation is gone from the question and from the last mark before the new sheet
  // opens, so it is not kept as the explanation of the reading of 70.
  expect([question.logAddlInfo, marked.at(-1)]).toEqual(['', '']);
  // The sheet opens only after a pause, which 800 ms of fake time are enough to pass.
  await vi.advanceTimersByTimeAsync(800);
  // The old text reaches the sheet as `suggestion`, since the question no longer holds it.
  expect(open.mock.lastCall).toMatchObject([AddInfoSheet, { suggestion: explained.logAddlInfo }]);
  expect(question.logAddlInfo).toBe('Again');
});

it('tells that a reading decides, where a choice has no formula', async () => {
  const question = aProbeQuestion({ temperature: 50, selectedValueInt: 1 });
  const { answering, toast } = setUp(question, { selectedValueInt: 2 });
  await answering.openSingleSelect(question);
  // The user picked option 2, but the question has a reading, so option 1 stays and a single toast
  // tells why.
  expect(question.selectedValueInt).toBe(1);
  expect(toast).toHaveBeenCalledOnce();
});

it('keeps an answer whose follow-up task the user keeps', async () => {
  const question = aChoice(3, { selectedValueInt: 1, immediateTriggerIds: '1=57' });
  const { answering, host } = setUp(question);
  // Refuses once only; the same choice made again below meets the default and goes through.
  host.followUps.mayDrop.mockResolvedValueOnce(false);
  await answering.choose(question, { value: 0 });
  expect(question.selectedValueInt).toBe(1);
  expect(host.followUps.drop).not.toHaveBeenCalled();
  await answering.choose(question, { value: 0 });
  expect(question.selectedValueInt).toBe(0);
  await answering.choose(question, NO);
  // Option 1 is already chosen by now. Choosing it again goes to `retryTrigger`, while
  // `executeImmediateTrigger` stays at its one call from the line before.
  await answering.choose(question, NO);
  expect(host.executeImmediateTrigger).toHaveBeenCalledOnce();
  expect(host.retryTrigger).toHaveBeenCalledOnce();
});

it('drops the additional information of an answer that is changed to one without', async () => {
  const explained = { selectedValueInt: 1, isShowAddInfo: true, logAddlInfo: 'Seal torn' };
  const question = aChoice(3, { questionAddlInfo: 'No', ...explained });
  await setUp(question).answering.choose(question, { value: 0 });
  // Only "No", option 1, asks for a text, so with option 0 the flag and the text have to go
  // together.
  expect(question).toMatchObject({ isShowAddInfo: false, logAddlInfo: '' });
});

describe('the choice sheets', () => {
  // Cancel and confirming the option that is already stored come to the same: no mark and no
  // trigger, although option 1 has one.
  it.each([CANCEL, { selectedValueInt: 1 }])('run nothing without a change (%j)', async (reply) => {
    const question = aChoice(2, { selectedValueInt: 1, immediateTriggerIds: '1=57' });
    const { answering, host } = setUp(question, reply);
    await answering.openSingleSelect(question);
    expect(host.markChanged).not.toHaveBeenCalled();
    expect(host.executeImmediateTrigger).not.toHaveBeenCalled();
  });

  it('do not ask again for an optional text', async () => {
    vi.useFakeTimers();
    // Differs from `TRIGGERING` in `2#2`, which makes the text optional, so the trigger does not
    // wait for it.
    const question = aChoice(14, { ...TRIGGERING, addlinfoType: '2#2' });
    const { answering, host, open } = setUp(question, { selectedValueInt: 1 });
    await answering.openSingleSelect(question);
    // Rules out a delayed sheet too: the one that follows a reading appears within 800 ms.
    await vi.advanceTimersByTimeAsync(1000);
    expect(open).toHaveBeenCalledOnce();
    expect(host.executeImmediateTrigger).toHaveBeenCalledOnce();
  });

  it.each([
    [2, { selectedValueInt: 1 }],
    [4, { selectedValueArray: [1] }],
  ])('are enough for a required text in the classic layout (format %i)', async (format, choice) => {
    const question = aChoice(format, TRIGGERING);
    const { answering, host, open } = setUp(question, { ...choice, logAddlInfo: 'Seal torn' });
    // Under the classic rules the choice sheet brings the text along, so the one reply carries
    // both and the trigger follows without a second sheet.
    host.profile = CLASSIC_TASK_RULES;
    if (format === 2) await answering.openSingleSelect(question);
    else await answering.openMultiSelect(question);
    expect(open).toHaveBeenCalledOnce();
    expect(host.executeImmediateTrigger.mock.calls).toEqual([[question, 57]]);
    expect(question.logAddlInfo).toBe('Seal torn');
  });

  // The stored values are 0 and 2. Reducing them to 0 adds nothing and triggers nothing; adding 1,
  // which `1=57` names, triggers once.
  it.each([
    [[0], 0],
    [[0, 2, 1], 1],
  ])('trigger only when a value was added: %j', async (selectedValueArray, triggers) => {
    const question = aChoice(4, { selectedValueArray: [0, 2], immediateTriggerIds: '1=57' });
    const { answering, host } = setUp(question, { selectedValueArray });
    await answering.openMultiSelect(question);
    expect(question.selectedValueArray).toEqual(selectedValueArray);
    expect(host.executeImmediateTrigger).toHaveBeenCalledTimes(triggers);
  });

  it('take a choice back when none of its templates is picked', async () => {
    const question = aChoice(15, { selectedValueInt: 0 });
    const { answering } = setUp(question, { selectedValueInt: 1 });
    // The second argument loads the template of the chosen option. With `cancelled` there is none,
    // so option 1 gives way to the stored 0.
    await answering.openSingleSelect(question, () => Promise.resolve('cancelled'));
    expect(question.selectedValueInt).toBe(0);
  });

  it('keep a choice whose template cannot be loaded, and ask for it until it is there', async () => {
    const question = aChoice(15, { selectedValueInt: 0 });
    const pick = { selectedValueInt: 1 };
    const { answering } = setUp(question, pick, pick, pick);
    // Fails at the first call and succeeds at any later one.
    const load = vi.fn().mockResolvedValueOnce('failed').mockResolvedValue('inserted');
    await answering.openSingleSelect(question, load);
    expect([question.selectedValueInt, answering.lacksTemplate(question)]).toEqual([1, true]);
    // Option 1 is already selected here, and yet the same pick loads again because its template is
    // still lacking. The third opening finds it in place, which makes two loads for three picks.
    await answering.openSingleSelect(question, load);
    await answering.openSingleSelect(question, load);
    expect(load).toHaveBeenCalledTimes(2);
    expect(answering.lacksTemplate(question)).toBe(false);
  });

  it('leave the loaded questions alone when only the explanation changes', async () => {
    const question = aChoice(15, { selectedValueInt: 1, logAddlInfo: 'Burnt' });
    const { answering } = setUp(question, { selectedValueInt: 1, logAddlInfo: 'Badly burnt' });
    const load = vi.fn();
    // The reply keeps option 1 and changes only the text, so there is no new template to load.
    await answering.openSingleSelect(question, load);
    expect(load).not.toHaveBeenCalled();
  });

  it('write into the tree that a save has brought meanwhile', async () => {
    const question = aChoice(2, { questionId: 7 });
    // A separate object with equal content: writing to the old question would leave it untouched.
    const successor = structuredClone(question);
    const { answering, host } = setUp(question, { selectedValueInt: 1 });
    // Not awaited yet, so the tree is swapped before the answer is written.
    const choosing = answering.openSingleSelect(question);
    host.roots.set([aGroup([successor])]);
    await choosing;
    expect(successor.selectedValueInt).toBe(1);
  });
});

describe('measured answers', () => {
  // A refusal is the portal's verdict on the number, so 8 and its option 0 come back. Any other
  // error says nothing about the number, so 12 stays, with `null` for the option until it is
  // evaluated.
  it.each([
    ['a refusal keep the old number with its result', new Refusal('Please type a number.'), '8', 0],
    ['a failure keep the new one without a result', { status: 0 }, '12', null],
  ])('after %s', async (_, error, numericAttachmentValue, selectedValueInt) => {
    const stored = { logValue: '8', selectedValueInt: 0, compliance: true, showReEnter: true };
    // The stored 8 matches the first formula, `< 9`, and therefore option 0; 12 would match the
    // second.
    const question = aChoice(2, {
      ...stored,
      numericAttachmentValue: '8',
      formulaList: '< 9|>= 9',
    });
    const { answering, evaluate, host } = setUp(question, { inputData: '12' });
    evaluate.mockRejectedValue(error);
    await answering.enterNumber(question);
    // The portal got 12 in both cases. After a refusal the question holds 8 again, so what was
    // sent cannot be the question object itself.
    expect(evaluate.mock.lastCall?.[0]).toMatchObject({ numericAttachmentValue: '12' });
    expect(question).toMatchObject({ numericAttachmentValue, selectedValueInt });
    // Only the answer left without a result awaits evaluation, and neither error may drop a
    // follow-up task.
    expect([awaitsEvaluation(question), host.followUps.drop.mock.calls.length]).toEqual([
      selectedValueInt === null,
      0,
    ]);
  });

  it('keep the user on the page until the portal has evaluated them', async () => {
    const question = aChoice(2);
    const { answering, evaluate } = setUp(question, { inputData: '7' });
    const isHeld = () => TestBed.inject(Unsaved).isHeld();
    // The reply records whether the page was held while the portal was working, so the "true" in
    // `logValue` is the proof; afterwards the hold must be gone.
    evaluate.mockImplementation(async () => ({ logValue: String(isHeld()) }));
    await answering.enterNumber(question);
    expect([question.logValue, isHeld()]).toEqual(['true', false]);
  });

  it('show their result before they ask for additional information', async () => {
    vi.useFakeTimers();
    const question = aProbeQuestion({ questionAddlInfo: 'No' });
    const { answering, open } = setUp(question, { temperature: 50 }, { logAddlInfo: 'Moved' });
    await answering.takeTemperature(question);
    // The reading of 50 has already been turned into option 1 and a failed compliance while only
    // its own sheet has been opened. The second sheet comes after the pause.
    expect(question).toMatchObject({ selectedValueInt: 1, compliance: false, isShowAddInfo: true });
    expect(open).toHaveBeenCalledOnce();
    await vi.advanceTimersByTimeAsync(800);
    expect(question.logAddlInfo).toBe('Moved');
  });

  it('ask nothing once another task is shown', async () => {
    vi.useFakeTimers();
    const question = aProbeQuestion({ questionId: 7, questionAddlInfo: 'No' });
    const { answering, host, open } = setUp(question, { temperature: 50 });
    await answering.takeTemperature(question);
    // The new tree has no question 7, so the sheet that was due after the pause must stay away;
    // the one call counted is that of the reading.
    host.roots.set([aGroup([aQuestion(6)])]);
    await vi.advanceTimersByTimeAsync(800);
    expect(open).toHaveBeenCalledOnce();
  });
});

describe('every write', () => {
  // Each entry pairs a name for the test title with a call, which runs twice: first on a read-only
  // host, then on a writable one.
  const writes: [string, (answering: Answering, question: QuestionLog) => unknown][] = [
    ['a choice', (answering, question) => answering.choose(question, NO)],
    ['a tick', (answering, question) => answering.checkboxChange(question, 0, true)],
    ['a text', (answering, question) => answering.type(question, 'a')],
    ['a date', (answering, question) => answering.pickDate(question, '2026-03-05T15:07')],
    ['additional information', (answering, question) => answering.typeAddInfo(question, 'a')],
  ];

  it.each(writes)('of %s marks the task as changed, unless it is read-only', async (_, write) => {
    const question = aChoice(3);
    const { answering, host } = setUp(question);
    host.readOnly.set(true);
    await write(answering, question);
    // Compared with a fresh question of the same format, so any field written in spite of the
    // read-only state would show.
    expect(question).toEqual(aChoice(3));
    // The same `Answering` has to follow the signal as it changes, without a new setup.
    host.readOnly.set(false);
    await write(answering, question);
    expect(host.markChanged).toHaveBeenCalledWith(question);
  });

  it('redraws its own question and no other', async () => {
    const question = aChoice(3);
    const other = aQuestion(6, { logValue: 'a' });
    const { answering } = setUp(question);
    const own = computed(() => watch(question).selectedValueInt);
    // Counts how often the row of the other question is computed, which stands for drawing it.
    const draw = vi.fn(() => answering.isLocked(other));
    const row = computed(draw);
    // A `computed` runs only when it is read, so this first read is what makes both depend on
    // their questions.
    expect([own(), row()]).toEqual([undefined, true]);
    await answering.choose(question, NO);
    answering.startEdit(question);
    expect([own(), row()]).toEqual([1, true]);
    // The one run is that of the first read. The second read got the cached value, because neither
    // the choice nor the edit of `question` touched anything the other row depends on.
    expect(draw).toHaveBeenCalledOnce();
  });
});

describe('a typed answer', () => {
  it('is edited alone, and Cancel brings its text back', () => {
    const question = aQuestion(6, { logValue: 'Old' });
    const { answering } = setUp(question);
    answering.enableInputEdit(question);
    answering.type(question, 'New');
    // Starting again on the same question must not take "New" for the text to go back to; Cancel
    // still has to find "Old".
    answering.startEdit(question);
    // Another question cannot take over while the first is being edited, as the next check shows.
    answering.startEdit(aQuestion(6));
    expect([answering.editing(), answering.isLocked(question)]).toEqual([question, false]);
    // Cancel is called on `TextEdit`, which the injector shares with `Answering`, so its effect
    // shows there.
    TestBed.inject(TextEdit).cancel();
    expect([answering.editing(), question.logValue, answering.isLocked(question)]).toEqual([
      undefined,
      'Old',
      true,
    ]);
  });

  it('counts its Cancel as a change, since a save may have stored the typed text', () => {
    const question = aQuestion(6, { logValue: 'Old' });
    const { answering, host } = setUp(question);
    answering.startEdit(question);
    answering.type(question, 'New');
    const marked: unknown[] = [];
    // Set only after the typing, so that just the marks made by Cancel are noted. Each keeps the
    // text of that moment, which must already be the old one, or a save would store the wrong
    // text.
    host.markChanged.mockImplementation(({ logValue }: QuestionLog) => marked.push(logValue));
    TestBed.inject(TextEdit).cancel();
    expect(marked).toEqual(['Old']);
  });
});
