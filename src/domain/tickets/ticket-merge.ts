import { plainText } from '@app/common/plain-text';
import { text } from '@app/common/text';
import { attachmentName } from '@app/domain/attachments/attachment';
import { chosenOptions, offeredOptions } from '@app/domain/perform/options';
import { allQuestions, rootsOf } from '@app/domain/perform/question-tree';
import {
  type Conflict,
  type Decide,
  type ItemRules,
  mapVersions,
  mergeLists,
  type ShownConflict,
  type Versions,
} from '@app/domain/portal/merge';
import { enteredText } from '@app/domain/tasks/entered-answers';
import type { QuestionAttachment, QuestionLog } from '@app/domain/tasks/question-log';
import type { TaskData } from '@app/domain/tasks/task-data';
import type { TicketQuestionData } from './ticket';

type Task = Pick<TaskData, 'rootQuestionLog' | 'taskGrids'> | null | undefined;

const QUESTIONS: ItemRules<QuestionLog> = {
  isSame: (one, other) => keyOf(one) === keyOf(other),
  content: (question) => [answerText(question)],
};

/** A stored file comes back under another address. */
const FILES: ItemRules<QuestionAttachment> = {
  isSame: (one, other) => attachmentName(one) === attachmentName(other),
  content: (file) => [file.tags, file.delete],
};

/** The present tickets with the answers that the user has changed, and nothing else. */
export function mergeTickets(
  versions: Versions<TicketQuestionData>,
  decide: Decide<QuestionLog>,
): TicketQuestionData {
  const { present } = versions;
  const merge = (taskOf: (data: TicketQuestionData) => TaskData | null | undefined) =>
    mergeAnswers(mapVersions(versions, taskOf), decide);
  return {
    ...present,
    actorTask: merge(({ actorTask }) => actorTask),
    creatorTasks: present.creatorTasks?.map(
      (_, index) => merge(({ creatorTasks }) => creatorTasks?.at(index)) ?? null,
    ),
  };
}

/** The same for the questions of one task. The files of an answer are merged one by one. */
export function mergeAnswers<T extends Task>(
  versions: Versions<T>,
  decide: Decide<QuestionLog>,
): T {
  const { present } = versions;
  if (!present) return present;
  const root = mapVersions(versions, (task) => task?.rootQuestionLog ?? undefined);
  const grids = mapVersions(versions, (task) => task?.taskGrids ?? []);
  return {
    ...present,
    ...(root.present && { rootQuestionLog: withMergedLists(root.present, root, decide) }),
    ...(present.taskGrids && { taskGrids: mergeQuestions(grids, decide) }),
  };
}

/** For answers that are put in again: the user's own one holds, unless its question is gone. */
export function keepMine<T>({ mine, present }: Conflict<T>): T | undefined {
  return mine && present ? mine : present;
}

/** Names the answers that could not be put in again; empty if there are none. */
export function missingText(versions: Versions<Task>): string {
  const lines = missingAnswers(versions).map((question) => {
    const { label, mine } = shownConflict({ mine: question });
    return `<b>${label}</b><br>${mine}`;
  });
  return lines.length ? [text('tickets.noPlace'), ...lines].join('<br><br>') : '';
}

/** What the user has entered since a task was opened, and what is not in its present version. */
function missingAnswers({ opened, mine, present }: Versions<Task>): QuestionLog[] {
  const [before, there] = [opened, present].map(
    (task) => new Map(questionsOf(task).map((question) => [keyOf(question), question])),
  );
  const isIn = (question: QuestionLog, other: QuestionLog | undefined) => {
    const names = filesOf(other).map(attachmentName);
    return (
      answerText(question) === answerText(other ?? {}) &&
      filesOf(question).every((file) => names.includes(attachmentName(file)))
    );
  };
  return questionsOf(mine).filter((question) => {
    const key = keyOf(question);
    return !isIn(question, before.get(key)) && !isIn(question, there.get(key));
  });
}

export function shownConflict({ mine, present }: Conflict<QuestionLog>): ShownConflict {
  const { questionNo, questionContent } = mine ?? present ?? {};
  return {
    label: [questionNo, plainText(questionContent)].filter(Boolean).join(' '),
    mine: mine && answerWords(mine),
    present: present && answerWords(present),
  };
}

/**
 * A copy to send. An answer that is the same as in the last attempt keeps its time: the portal recognizes a repetition
 * only if nothing has changed.
 */
export function withTimesOf<T extends QuestionLog | null | undefined>(sent: T, root: T): T {
  const copy = structuredClone(root);
  const before = new Map(allQuestions(sent).map((question) => [keyOf(question), question]));
  for (const question of allQuestions(copy)) {
    const earlier = before.get(keyOf(question));
    if (earlier && answerText(earlier) === answerText(question))
      question.answerDateTime = earlier.answerDateTime;
  }
  return copy;
}

function answerWords(question: QuestionLog): string {
  const { logValue, dateForInputType, temperature, logAddlInfo } = question;
  const count = filesOf(question).length;
  return [
    ...chosenOptions(question).map(({ label }) => label),
    ...[temperature, logValue, dateForInputType, logAddlInfo],
    count && `${count} ${text('task.taskQuestionList.attachments', { count })}`,
  ]
    .filter(Boolean)
    .join(', ');
}

function mergeQuestions(
  versions: Versions<readonly QuestionLog[]>,
  decide: Decide<QuestionLog>,
): QuestionLog[] {
  return mergeLists(QUESTIONS, versions, decide).map((winner) => {
    const isSame = (one: QuestionLog) => QUESTIONS.isSame(one, winner);
    return withMergedLists(
      winner,
      mapVersions(versions, (list) => list.find(isSame)),
      decide,
    );
  });
}

/** Lists that no version has stay missing: the portal distinguishes them from empty ones. */
function withMergedLists(
  winner: QuestionLog,
  versions: Versions<QuestionLog | undefined>,
  decide: Decide<QuestionLog>,
): QuestionLog {
  const merged = { ...winner };
  const { mine, present } = versions;
  for (const field of ['subQuestionLogList', 'gridRowQuestionLogs'] as const) {
    const lists = mapVersions(versions, (question) => question?.[field] ?? []);
    if (mine?.[field] ?? present?.[field]) merged[field] = mergeQuestions(lists, decide);
  }
  if (mine?.attachmentList ?? present?.attachmentList) {
    const files = mapVersions(versions, (question) => question?.attachmentList ?? []);
    merged.attachmentList = mergeLists(FILES, files, (file) => file.mine);
  }
  return merged;
}

function questionsOf(task: Task): QuestionLog[] {
  return task ? allQuestions(rootsOf(task)) : [];
}

/** Questions from one template can share their id, but not their number. With other options it is another question. */
function keyOf(question: QuestionLog): string {
  const options = offeredOptions(question).map(({ value, label }) => `${value} ${label}`);
  return [question.questionId, question.questionNo, ...options].join('|');
}

function answerText(question: QuestionLog): string {
  return enteredText({ ...question, attachmentList: null });
}

function filesOf(question: QuestionLog | undefined): QuestionAttachment[] {
  return (question?.attachmentList ?? []).filter((file) => !file.delete);
}
