import { QuestionFormatType as Format, type QuestionLog } from '@app/domain/tasks/question-log';
import type { TaskEvent } from '@app/domain/tasks/task-data';
import { hasFormat } from './question-tree';

export function questionEvent(
  eventType: string,
  question: QuestionLog,
  more: Pick<TaskEvent, 'temperature' | 'eventDetials'>,
): TaskEvent {
  const { questionId, selectedValueInt, logValue } = question;
  const selectedValue = String(selectedValueInt || (logValue ?? ''));
  return {
    eventTime: new Date(),
    eventType,
    questionId,
    selectedValue,
    ...more,
    eventDetials: more.eventDetials ?? null,
  };
}

/** Adds an event to the task's log. Typing an answer adds only one event, since the log is sent with every save. */
export function addToTrail(trail: TaskEvent[], event: TaskEvent, question?: QuestionLog): void {
  const last = trail.at(-1);
  const goesOn = last?.questionId === event.questionId && last?.eventType === event.eventType;
  if (goesOn && hasFormat(question, Format.INPUT, Format.VALUE, Format.LONG_TEXT)) trail.pop();
  trail.push(event);
}
