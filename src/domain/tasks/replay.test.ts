/*
 * Checks the decisions about answers that were stored on the device: whether a copy is sent, what
 * the reply to a save means, how the copy stands against the portal's current task, and when
 * failed saves end in an upload. Small builders make the entries and tasks, and tables of cases
 * feed them to the functions. Only plain values are passed in, and the clock is a fixed argument,
 * so no case depends on another one.
 */
import { OfflineTaskEntry } from './offline-list';
import type { QuestionAttachment, QuestionLog } from './question-log';
import { answersDigest } from './entered-answers';
import {
  afterFailure,
  type Failure,
  isFailure,
  resultOf,
  type Standing,
  standingOf,
  stepFor,
} from './replay';
import type { TaskData } from './task-data';

/**
 * Months count from 0, so this is 10 March 2026, 9:00 local time.
 */
const now = new Date(2026, 2, 10, 9).getTime();
/**
 * Days are exact spans of 24 hours, like the limit in `stepFor`, so a clock change can't shift a
 * case over it.
 */
const daysAgo = (days: number) => new Date(now - days * 24 * 60 * 60_000);
/**
 * `resultOf` looks for "Task has been completed" within the message, so that wording has to stay,
 * including its capital letter.
 */
const COMPLETED_BEFORE = { message: 'Sorry! Task has been completed by Maya.' };
const entry = (more: Partial<OfflineTaskEntry>): OfflineTaskEntry => ({ nodeDetailId: 1, ...more });

// The wait counts from the later of the due and stored times: due 8 days ago but stored yesterday
// is a wait of one day, so the answers are sent. Without a due time nothing expires, not even
// after 30 days. Of the synced entries, only one that is kept for offline work and isn't completed
// stays.
it.each<[string, Partial<OfflineTaskEntry>, string]>([
  ['answers of today', { due: daysAgo(0) }, 'send'],
  ['answers without a due time', {}, 'send'],
  ['answers that waited for a week', { due: daysAgo(6.9) }, 'send'],
  ['answers that waited longer', { due: daysAgo(8), stored: daysAgo(9) }, 'remove'],
  ['late answers of yesterday', { due: daysAgo(8), stored: daysAgo(1) }, 'send'],
  ['old answers without a due time', { stored: daysAgo(30) }, 'send'],
  ['what the portal has', { synced: true }, 'remove'],
  ['an open task for work without a network', { synced: true, offline: true, status: 2 }, 'leave'],
  ['a completed one', { synced: true, offline: true, status: 1 }, 'remove'],
])('a replay knows what to do with %s', (_, more, step) =>
  expect(stepFor(entry(more), now)).toBe(step),
);

// The replies with an empty message need `TASK_ASYNC_SAVE` to be something other than "true". With
// "true", `resultOf` would take them as a confirmed completion, and "no task" would give a
// completed task instead of null.
it.each<[string, TaskData | null, wasSent: boolean, result: TaskData | null, isFailure: boolean]>([
  ['a task', { buttonView: {}, message: '' }, false, { buttonView: {} }, false],
  ['no task', { message: '' }, false, null, true],
  ['nothing', null, false, null, true],
  ['a refusal', { message: 'It was abandoned.' }, true, { message: 'It was abandoned.' }, true],
  ["somebody else's completion", COMPLETED_BEFORE, false, COMPLETED_BEFORE, true],
  ['its own completion', COMPLETED_BEFORE, true, { nodeId: 3, nodeStatus: 1, message: '' }, false],
])('a save that is answered with %s', (_, reply, wasSent, expected, failed) => {
  // The task is always a completed one here, so `wasSent` alone decides whether the message about
  // a completion means the user's own save or somebody else's.
  const result = resultOf(reply, { nodeId: 3, doneFlag: true }, wasSent);
  // `toMatchObject` can't expect null, and it ignores further fields, such as the `doneFlag` that
  // a completed result keeps.
  if (expected) expect(result).toMatchObject(expected);
  else expect(result).toBeNull();
  // Judges the result and not the reply: for its own completion `resultOf` has emptied the
  // message, so that is no failure.
  expect(isFailure(result)).toBe(failed);
});

describe('answers that have waited', () => {
  const question = (questionId: number, more: QuestionLog) => ({ questionId, ...more });
  const task = (questions: QuestionLog[], more: TaskData = {}): TaskData => ({
    rootQuestionLog: { questionId: 0, subQuestionLogList: questions },
    ...more,
  });
  // Always question 1, so two tasks built with this differ in the answer alone.
  const typed = (logValue: string | null) => [question(1, { logValue })];
  const photo = (more: QuestionAttachment) => [
    question(1, { attachmentList: [{ attachmentFile: 'a.jpg', ...more }] }),
  ];
  /** Items of one template, whose questions share their id. */
  const items = (...answers: string[]) =>
    task(
      answers.map((logValue, index) => question(1, { questionNo: `1.${index + 1}.`, logValue })),
    );
  /** An answer that has raised a task, and the answer in that one. */
  const raising = (logValue: string, more?: TaskData) =>
    task([question(1, { logValue: 'a', triggeredTaskList: [task(typed(logValue))] })], more);
  // A removed scan stays in the list with both flags off, as the app keeps it, instead of being
  // left out.
  const scanned = (shown: boolean) =>
    task([question(1, { logValue: 'a' }), question(2, { upc: '12', shown, visible: shown })]);
  const none = task(typed(''));
  const a = task(typed('a'));
  const b = task(typed('b'));

  // Each row has the user's copy, the portal's task, the states known to the user, and the
  // expected standing if the copy was sent before and if it wasn't. For example, "b" over the
  // portal's "a" is next if "a" is among the known states, but overtaken if only the empty task
  // is.
  it.each<[string, TaskData, TaskData, base: TaskData[], sent: Standing, unsent: Standing]>([
    ['a first answer', a, none, [none], 'next', 'next'],
    ['a changed one', b, a, [a], 'next', 'next'],
    ['one that was cleared', none, a, [a], 'next', 'next'],
    ['one over the own save that had no reply', b, a, [none, a], 'next', 'next'],
    ["one over somebody else's", b, a, [none], 'overtaken', 'overtaken'],
    ['one over who knows whose', b, a, [], 'overtaken', 'overtaken'],
    ['those that are there', a, task(typed(' a ')), [none], 'arrived', 'next'],
    ['a follow-up that was raised or removed', a, a, [a], 'next', 'next'],
    ['a removed scan', scanned(false), scanned(true), [scanned(true)], 'next', 'next'],
    ["somebody else's scan", a, scanned(true), [a], 'overtaken', 'overtaken'],
    [
      'the first of two alike items',
      items('b', 'a'),
      items('a', 'a'),
      [items('a', 'a')],
      'next',
      'next',
    ],
    [
      "somebody else's first item",
      items('', 'a'),
      items('b', 'a'),
      [none],
      'overtaken',
      'overtaken',
    ],
    ['one in a follow-up', raising('b'), raising(''), [raising('')], 'next', 'next'],
    ["somebody else's follow-up", raising('b'), raising('a'), [none], 'overtaken', 'overtaken'],
    [
      'a number that comes as text',
      task([question(1, { selectedValueInt: 2, temperature: 38 })]),
      task([question(1, { selectedValueInt: '2', temperature: '38' })]),
      [none],
      'arrived',
      'next',
    ],
    [
      'nothing, written in another way',
      task([question(1, { logValue: 'a' }), question(2, { selectedValueInt: -1 })]),
      task([question(1, { logValue: 'a', selectedValueArray: [] }), question(2, {})]),
      [none],
      'arrived',
      'next',
    ],
    [
      'a photo that got its address there',
      task(photo({ create: true, base64Image: 'data:' })),
      task(photo({ id: 9, url: 'x' })),
      [none],
      'arrived',
      'next',
    ],
    [
      'a removed photo',
      task(photo({ id: 9, delete: true })),
      task(photo({ id: 9 })),
      [task(photo({ id: 9 }))],
      'next',
      'next',
    ],
    ['a new percentage', task(typed('a'), { completePercentage: 50 }), a, [a], 'next', 'next'],
    ['a completion', task(typed('a'), { doneFlag: true }), a, [none], 'next', 'next'],
    [
      'a completion with the same answers',
      task(typed('a'), { doneFlag: true }),
      task(typed('a'), { nodeStatus: 1 }),
      [none],
      'arrived',
      'arrived',
    ],
    [
      'a completion that has raised a task',
      raising('b', { doneFlag: true }),
      task(typed('a'), { nodeStatus: 1 }),
      [none],
      'arrived',
      'next',
    ],
  ])('%s', (_, copy, portal, base, ...standings) => {
    // An entry keeps digests of the known tasks, not the tasks themselves. An empty list means
    // that nothing is known, so a differing answer counts as somebody else's.
    const known = { base: base.map(answersDigest) };
    // The order of true and false has to match the last two columns of the table.
    const found = [true, false].map((sent) => standingOf(copy, portal, entry({ ...known, sent })));
    expect(found).toEqual(standings);
  });

  // The copy's "b" differs from the portal's "a", so only a match with the stored digest can lead
  // to "next". The literal belongs to exactly these answers and this percentage; edit them and the
  // match is lost.
  it('replace those that an earlier version has noted as known', () => {
    const answered = question(1, {
      questionNo: '1.',
      selectedValueInt: 2,
      logValue: 'a',
      dateForInputType: 'b',
      temperature: 38,
      numericAttachmentValue: '4',
      logAddlInfo: 'c',
      selectedValueArray: [2, 1],
      attachmentList: [{ attachmentFile: 'a.jpg' }],
    });
    const portal = task([answered], { completePercentage: 50 });
    expect(standingOf(b, portal, entry({ base: '1e2r28z' }))).toBe('next');
  });
});

describe('a failed save', () => {
  // The defaults of a refused save that is counted. Each row overrides only what it is about.
  const failure: Failure = {
    reason: 'refused',
    counts: true,
    takesFiles: true,
    uploadLimit: 3,
  };

  // Up to a count of 6 a failure only raises `retry`; from 7 on, uploads begin. A missing
  // `upload_retry` starts at 1 and goes up with each upload, so a limit of 3 allows the uploads
  // that lead to 2, 3 and 4, and at 4 they end. An unreachable portal or a limit of 0 skips this
  // count.
  it.each<
    [string, Partial<OfflineTaskEntry>, Partial<Failure>, Partial<OfflineTaskEntry>, boolean]
  >([
    ['is counted', { retry: 6 }, {}, { retry: 7 }, false],
    ['is counted from one', {}, {}, { retry: 1 }, false],
    ['is not counted on a poor connection', { retry: 3 }, { counts: false }, { retry: 3 }, false],
    ['leads to an upload in the end', { retry: 7 }, {}, { retry: 7, upload_retry: 2 }, true],
    ['has its last upload', { retry: 7, upload_retry: 3 }, {}, { upload_retry: 4 }, true],
    ['has no more uploads', { retry: 7, upload_retry: 4 }, {}, { upload_retry: 4 }, false],
    ['has no uploads', { retry: 7 }, { uploadLimit: NaN }, { retry: 7 }, false],
    ['has uploads without end', { retry: 7 }, { uploadLimit: 0 }, { retry: 7 }, true],
    [
      'has them too when the portal is not reached',
      { retry: 7, upload_retry: 9 },
      { reason: 'unreachable' },
      { upload_retry: 9 },
      true,
    ],
    ['stays where no files are taken', { retry: 7 }, { takesFiles: false }, { retry: 7 }, false],
  ])('%s', (_, before, more, after, givesUp) => {
    const result = afterFailure(before, { ...failure, ...more });
    // `counted` holds only the counts that change, so it is laid over the old ones to check the
    // others too.
    expect({ ...before, ...result.counted }).toMatchObject(after);
    expect(result.givesUp).toBe(givesUp);
  });
});
