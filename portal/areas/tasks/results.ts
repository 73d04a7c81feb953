import { QuestionFormatType as Format, type QuestionLog } from '@app/domain/tasks/question-log';
import type { TaskData } from '@app/domain/tasks/task-data';
import { everyQuestion } from './questions';

const PHOTO = 'cooler.jpg';
const GOOD_READING = 38;
const WARM_READING = 44;

/** The score is the share of compliant answers among those that are judged. */
export function result(root: QuestionLog): TaskData {
  const judged = everyQuestion(root).filter(({ compliance }) => typeof compliance === 'boolean');
  const good = judged.filter(({ compliance }) => compliance).length;
  const scorePercentage = judged.length ? good / judged.length : 1;
  const compliance = good === judged.length;
  return { totalScore: good, rootQuestionLog: { ...root, scorePercentage, compliance } };
}

/** Answers a sample task. The first `faults` of its judged questions get an answer that is not compliant. */
export function performed(task: TaskData, faults: number): TaskData {
  const root = task.rootQuestionLog ?? {};
  const questions = everyQuestion(root);
  const judged = questions.filter(({ complianceCriteria }) => complianceCriteria);
  for (const [index, question] of judged.entries()) judge(question, index >= faults);
  for (const question of questions) {
    if (question.formatType === Format.INPUT && question.critical) question.logValue = '12';
  }
  const pictured = judged.find(({ attachmentType }) => attachmentType);
  if (pictured) pictured.attachmentList = [{ id: 1, url: PHOTO, attachmentFile: PHOTO }];
  return { ...task, ...result(root) };
}

function judge(question: QuestionLog, compliance: boolean): void {
  Object.assign(question, {
    compliance,
    count: true,
    selectedValueInt: compliance ? 0 : 1,
    logAddlInfo: compliance ? '' : 'The lead knows about it.',
  });
  if (question.hasTemperatureByTypeValue)
    question.temperature = compliance ? GOOD_READING : WARM_READING;
}
