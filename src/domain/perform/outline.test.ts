/*
 * Checks the outline built from a tree and the status of single questions. The first test runs the
 * whole path from tree to leaves to counts; the table then gives one question per case and covers
 * what turns an answer into an incomplete one.
 */
import { QuestionFormatType as Format } from '@app/domain/tasks/question-log';
import {
  buildOutlineItems,
  flattenOutlineLeaves,
  outlineProgressCounts,
  outlineQuestionStatus,
} from './outline';
import { aChoice, aGroup, aQuestion } from './questions.fixture';

it('counts a scan as a question beside its items, and leaves out what is hidden', () => {
  const item = aChoice(Format.RADIO, { critical: true });
  // The last two groups yield no entry: one has only a hidden child, the other is hidden itself.
  // Of the three leaves the completed scan is answered, and the critical item is the one required
  // question left.
  const items = buildOutlineItems([
    aGroup([aChoice(Format.UPC, { completed: true, subQuestionLogList: [item] })]),
    aChoice(Format.DROPDOWN_TEMPLATE),
    aGroup([aQuestion(Format.INPUT, { visible: false })]),
    aGroup([aQuestion(Format.INPUT)], { shown: false }),
  ]);
  expect(items.map(({ children }) => children?.length)).toEqual([2, undefined]);
  expect(outlineProgressCounts(flattenOutlineLeaves(items))).toEqual({
    answered: 1,
    total: 3,
    requiredLeft: 1,
  });
});

/**
 * The 0 is a real choice, not a missing one. The cases that use this differ only in their
 * attachment, and one marked as deleted does not count.
 */
const NEEDS_PHOTO = { selectedValueInt: 0, attachmentTypeRequired: 1, attachmentRequiredType: '0' };
const NEEDS_INFO = { selectedValueInt: 1, isShowAddInfo: true, questionAddlInfo: 'No' };

it.each([
  ['answered', aQuestion(Format.INFORMATION)],
  ['unanswered', aQuestion(Format.INFORMATION, { attachmentType: 1 })],
  ['unanswered', aQuestion(Format.INPUT, { logValue: '  ' })],
  ['unanswered', aQuestion(Format.INPUT, { isInputDate: true, logValue: 'x' })],
  [
    'incomplete',
    aQuestion(Format.INPUT, { critical: true, logValue: 'x', inputvalidation: '3|1|9' }),
  ],
  [
    'incomplete',
    aChoice(Format.RADIO, { ...NEEDS_PHOTO, attachmentList: [{ id: 1, delete: true }] }),
  ],
  ['answered', aChoice(Format.RADIO, { ...NEEDS_PHOTO, attachmentList: [{ id: 1 }] })],
  ['incomplete', aChoice(Format.DROPDOWN, NEEDS_INFO)],
  ['answered', aChoice(Format.DROPDOWN, { ...NEEDS_INFO, addlinfoType: '2#2' })],
])('finds a question %s (%#)', (status, question) => {
  expect(outlineQuestionStatus(question)).toBe(status);
});
