/*
 * Builds question trees in memory, lets the template functions change them in place, and reads the
 * result from the same objects. A brought question is tied to its source by `parentQuestionId`
 * and, except directly below the root, also by a number that starts with the source's number. The
 * trees therefore set both with care.
 */
import { QuestionFormatType as Format, type QuestionLog } from '@app/domain/tasks/question-log';
import { aGroup, aQuestion } from './questions.fixture';
import {
  addNewQuestionForQuestion,
  addNewQuestionForSub,
  broughtQuestions,
  checkUpcSelector,
  hideQuestion,
  leadingInteger,
  removeChildrenQuestions,
} from './response-templates';

const numbered = (questionNo: string, more: QuestionLog = {}) =>
  aQuestion(Format.INPUT, { questionNo, ...more });
const numbersIn = (parent: QuestionLog) =>
  parent.subQuestionLogList?.map(({ questionNo }) => questionNo);

describe('templates', () => {
  it.each([
    [[], '4.1.'],
    [['4.1.'], '4.2.'],
    [['4.9.'], '4.10.'],
  ])('are numbered after the children %j of a main question', (children, number) => {
    const question = numbered('4.', { subQuestionLogList: children.map((no) => numbered(no)) });
    addNewQuestionForQuestion(question, aQuestion(Format.INPUT));
    expect(numbersIn(question)).toEqual([...children, number]);
  });

  // The closing dot matters: "2.12.1." does not start with "2.1.", so it is not counted as
  // belonging to it. In the last row "2.1.1.1." lies under "2.1.1.", so the next number follows
  // "2.1.1." and becomes "2.1.2.", placed after the whole run.
  it.each([
    ['2.1. 2.2.', '2.1. 2.1.1. 2.2.'],
    ['2.1. 2.1.1. 2.2.', '2.1. 2.1.1. 2.1.2. 2.2.'],
    ['2.1. 2.12.1.', '2.1. 2.1.1. 2.12.1.'],
    ['2.1. 2.1.1. 2.1.1.1.', '2.1. 2.1.1. 2.1.1.1. 2.1.2.'],
  ])('of the first sub-question make %s into %s', (before, after) => {
    const list = before.split(' ').map((no) => numbered(no));
    const parent = aGroup(list);
    addNewQuestionForSub(parent, list[0], aQuestion(Format.INPUT));
    expect(numbersIn(parent)?.join(' ')).toBe(after);
  });

  it('leave with their choice at any depth, together with what they have brought', () => {
    // Question 8 is tied to the dropdown directly. The one below it names 8 as its parent and
    // leaves only because its number continues "1.1.1.1.".
    const dropdown = numbered('1.1.1.', { formatType: Format.DROPDOWN_TEMPLATE, questionId: 7 });
    const inner = aGroup([
      dropdown,
      numbered('1.1.1.1.', { questionId: 8, parentQuestionId: 7 }),
      numbered('1.1.1.1.1.', { parentQuestionId: 8 }),
      numbered('1.1.2.'),
    ]);
    // Directly below the root the id alone ties it, and it is hidden there instead of removed.
    const main = numbered('2.', { parentQuestionId: 7, compliance: false });
    const root = aGroup([aGroup([inner]), main]);
    removeChildrenQuestions(root, dropdown);
    expect(numbersIn(inner)).toEqual(['1.1.1.', '1.1.2.']);
    expect(root.subQuestionLogList?.[1]).toMatchObject({ shown: false, compliance: null });
  });

  it('leave only with the choice in their own copy of a scanned item', () => {
    const copies = ['3.1.', '3.2.'].map((no) => numbered(no, { questionId: 7 }));
    // The list is spread into a new array, as the insertions below would otherwise lengthen
    // `copies` during the loop.
    const scan = numbered('3.', { subQuestionLogList: [...copies] });
    const root = aGroup([scan]);
    for (const copy of copies)
      addNewQuestionForSub(scan, copy, aQuestion(Format.INPUT, { parentQuestionId: 7 }));
    expect(broughtQuestions(root, copies[1])).toEqual([scan.subQuestionLogList?.[3]]);
    removeChildrenQuestions(root, copies[1]);
    expect(numbersIn(scan)).toEqual(['3.1.', '3.1.1.', '3.2.']);
  });

  it('complete their scan question for as long as one of them is shown', () => {
    const items = [numbered('1.1.'), numbered('2.1.1.', { parentQuestionId: 5 })];
    const main = aQuestion(Format.UPC, { subQuestionLogList: [items[0]] });
    const sub = numbered('2.1.', { formatType: Format.UPC, questionId: 5 });
    const root = aGroup([main, aGroup([sub, items[1]])]);
    checkUpcSelector(root, '');
    for (const scan of [main, sub])
      expect(scan).toMatchObject({ completed: true, selectedValueInt: -1 });
    // With its only item hidden, each scan question loses its completed state on the next check.
    items.forEach(hideQuestion);
    checkUpcSelector(root, '');
    expect([main.completed, sub.completed]).toEqual([false, false]);
  });
});

it('takes the photo links out of texts, once', () => {
  // Two spaces before `target` are required for the link to be recognised.
  const link = (path: string) => `<a href="${path}"  target="_blank">x</a>`;
  const question = aQuestion(Format.INFORMATION, {
    questionContent: `Door,${link('a_b_c.jpg')},${link('d.jpg')}`,
    valueList: `Broken${link('e.jpg')}`,
  });
  const root = aGroup([aGroup([question])]);
  checkUpcSelector(root, '/files/');
  // The first call has already cut the links out, so another base address must leave the lists
  // unchanged.
  checkUpcSelector(root, '/other/');
  // Only the first underscore of each link becomes a space, hence "a b_c.jpg".
  expect(question).toMatchObject({
    questionContent: 'Door',
    triggerPhotoUrlList: ['/files/a b_c.jpg', '/files/d.jpg'],
    valueList: 'Broken',
    triggerValuePhotoUrlList: ['/files/e.jpg'],
  });
});

it("leaves an author's own link in its text", () => {
  const questionContent = 'Read <a href="https://kerova.example">the plan</a>, then start.';
  const question = aQuestion(Format.RADIO, { questionContent });
  checkUpcSelector(aGroup([question]), '/files/');
  expect(question.questionContent).toBe(questionContent);
});

// The fourth code exceeds the safe integers but fits in 63 bits, so it stays text. The last
// exceeds that too and gives null.
it.each([
  ['0012345', 12345],
  [' -7x', -7],
  ['ABC123', undefined],
  ['900719925474099312', '900719925474099312'],
  ['0100411800005018152603', null],
])('reads the integer at the start of %j as %j', (code, integer) => {
  expect(leadingInteger(code)).toBe(integer);
});
