import { isSameValue } from '@app/common/records';
import {
  type QuestionFormat,
  QuestionFormatType as Format,
  type QuestionLog,
} from '@app/domain/tasks/question-log';

const FORMATS = new Map<number, QuestionFormat>(Object.values(Format).map((one) => [one, one]));

/** One question, or several such as the root and the rows of a grid. */
export type Roots = QuestionLog | readonly QuestionLog[] | null | undefined;

export function hasFormat(question: QuestionLog | null | undefined, ...formats: number[]): boolean {
  return formats.includes(Number(question?.formatType));
}

/** The kind of a question; undefined for one that this version of the app does not know. */
export function formatOf({ formatType }: QuestionLog): QuestionFormat | undefined {
  return FORMATS.get(Number(formatType));
}

export function isShown({ shown, visible }: QuestionLog): boolean {
  return !!shown && !!visible;
}

/** Whether the format can have questions below it. */
export function isHeaderQuestion(question: QuestionLog | null | undefined): boolean {
  return hasFormat(
    question,
    Format.GROUP,
    Format.BARCODE_GROUP,
    Format.UPC,
    Format.DROPDOWN_TEMPLATE,
  );
}

/** The top questions of a task: its root, followed by the rows of its grid. */
export function rootsOf(record: {
  rootQuestionLog?: QuestionLog | null;
  taskGrids?: QuestionLog[] | null;
}): QuestionLog[] {
  return [...listOf(record.rootQuestionLog), ...listOf(record.taskGrids)];
}

/** All questions of the tree, parents first, including hidden questions and grid cells. */
export function allQuestions(roots: Roots): QuestionLog[] {
  return walk(listOf(roots), childrenOf);
}

export function traverseQuestionLog(roots: Roots, visit: (question: QuestionLog) => void): void {
  for (const question of allQuestions(roots)) visit(question);
}

/** The visible questions below this one, in order. A hidden question hides everything below it. */
export function shownQuestions(parent: QuestionLog | null | undefined): QuestionLog[] {
  const shownBelow = (question: QuestionLog | null | undefined) =>
    (question?.subQuestionLogList ?? []).filter(isShown);
  return walk(shownBelow(parent), (question) =>
    isHeaderQuestion(question) ? shownBelow(question) : [],
  );
}

/** The questions that the screen of a task shows, the cells of its grid too. */
export function questionsOnScreen(
  task: Parameters<typeof rootsOf>[0] | null | undefined,
): QuestionLog[] {
  const cells = (task?.taskGrids ?? []).flatMap((row) => row.gridRowQuestionLogs ?? []);
  return [...shownQuestions(task?.rootQuestionLog), ...cells];
}

export function findQuestionByQuestionId(roots: Roots, id: unknown): QuestionLog | undefined {
  return allQuestions(roots).find(({ questionId }) => isSameValue(questionId, id));
}

/** The questions from a root down to this one; empty if the tree does not contain it. */
export function pathTo(roots: Roots, question: QuestionLog): QuestionLog[] {
  for (const root of listOf(roots)) {
    if (root === question) return [root];
    const below = pathTo(childrenOf(root), question);
    if (below.length) return [root, ...below];
  }
  return [];
}

function walk(
  questions: readonly QuestionLog[],
  below: (question: QuestionLog) => readonly QuestionLog[],
  found: QuestionLog[] = [],
): QuestionLog[] {
  for (const question of questions) {
    found.push(question);
    walk(below(question), below, found);
  }
  return found;
}

function childrenOf({ subQuestionLogList, gridRowQuestionLogs }: QuestionLog): QuestionLog[] {
  return [...(subQuestionLogList ?? []), ...(gridRowQuestionLogs ?? [])];
}

function listOf(roots: Roots): readonly QuestionLog[] {
  return roots ? [roots].flat() : [];
}
