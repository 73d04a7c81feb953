/*
 * Checks for several question formats when an answer counts as missing, by placing one question in
 * a group and counting what missingQuestions returns.
 */
import { QuestionFormatType as Format, QuestionLog } from '@app/domain/tasks/question-log';
import { missingQuestions } from './typed-questions';

/**
 * Each row is spread over these values and can override them, as the last one does with visible.
 */
const onScreen = { shown: true, visible: true, critical: true };

it.each<[string, QuestionLog, boolean]>([
  ['a text', { formatType: Format.INPUT, logValue: '' }, true],
  ['a typed text', { formatType: Format.INPUT, logValue: '0' }, false],
  ['a reading', { formatType: Format.DROPDOWN, temperature: null, selectedValueInt: -1 }, true],
  ['a taken reading', { formatType: Format.DROPDOWN, temperature: 0 }, false],
  ['the first option', { formatType: Format.RADIO, selectedValueInt: 0 }, false],
  ['a choice of several', { formatType: Format.MULTIPLE_CHOICE, selectedValueArray: [] }, true],
  ['a question off the screen', { formatType: Format.RADIO, visible: false }, false],
])('a task waits for %s', (_, question, isMissing) => {
  // The group is not critical, so it never counts itself and the result is 1 or 0.
  const group = { shown: true, visible: true, subQuestionLogList: [{ ...onScreen, ...question }] };
  expect(missingQuestions({ subQuestionLogList: [group] })).toHaveLength(isMissing ? 1 : 0);
});
