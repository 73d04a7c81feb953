import { isNullOrEmpty, isSameValue } from '@app/common/records';
import { QuestionFormatType as Format, type QuestionLog } from '@app/domain/tasks/question-log';
import { takePhotoLinks } from './photo-links';
import { allQuestions, hasFormat, isShown } from './question-tree';

/*
 * A scan or a choice can add another question, made from a template. Below a main question it becomes a child. For a
 * sub-question it follows in the same list, linked by `parentQuestionId` and by its number.
 */

const MAX_LONG = 2n ** 63n - 1n;

/**
 * The integer at the beginning of a code. It is returned as text if it is too large for a number; undefined if there is
 * none.
 */
export function leadingInteger(code: string): number | string | null | undefined {
  const digits = /^\s*([+-]?\d+)/.exec(code)?.[1];
  if (!digits) return undefined;
  if (Number.isSafeInteger(Number(digits))) return Number(digits);
  const integer = BigInt(digits);
  // The portal can't read a longer integer. The whole code is sent as text too.
  return integer > MAX_LONG || integer < -MAX_LONG ? null : String(integer);
}

/** The next number in a list: "3.1.9." is followed by "3.1.10.". */
function generateNextSiblingNo({ questionNo }: QuestionLog): string {
  const number = questionNo ?? '';
  const last = /(\d+)\.?$/.exec(number);
  return last ? `${number.slice(0, last.index)}${Number(last[1]) + 1}.` : `${number}1.`;
}

export function addNewQuestionForQuestion(question: QuestionLog, template: QuestionLog): void {
  const children = (question.subQuestionLogList ??= []);
  template.questionNo = numberAfter(children.at(-1), question);
  children.push(template);
}

/** Inserts the question after the sub-question and all that it has added before. */
export function addNewQuestionForSub(
  parent: QuestionLog,
  subQuestion: QuestionLog,
  template: QuestionLog,
): void {
  const list = parent.subQuestionLogList ?? [];
  const first = list.indexOf(subQuestion) + 1;
  let end = first;
  while (end < list.length && isNumberedUnder(list[end], subQuestion)) end++;
  const earlier = list.slice(first, end);
  const last = earlier.findLast((one) => !earlier.some((other) => isNumberedUnder(one, other)));
  template.questionNo = numberAfter(last, subQuestion);
  list.splice(end, 0, template);
}

/** Hides the question. It stays in the task with its answer, and is saved as hidden. */
export function hideQuestion(question: QuestionLog): void {
  Object.assign(question, { shown: false, visible: false, compliance: null });
}

/**
 * Shows a scan question again after its last item was removed, as it may be required. It was hidden when the first item
 * was added.
 */
export function reopenScanQuestion(parent: QuestionLog, scan: QuestionLog): void {
  const items = (parent.subQuestionLogList ?? []).filter((entry) => isBroughtBy(entry, scan));
  if (!items.some(isShown)) Object.assign(scan, { shown: true, visible: true });
}

/** The visible questions that the answer to this question has added. */
export function broughtQuestions(root: QuestionLog, question: QuestionLog): QuestionLog[] {
  const beside = allQuestions(root).flatMap((holder) => broughtInto(holder, question, root));
  return [...new Set([...(question.subQuestionLogList ?? []), ...beside])].filter(isShown);
}

/** Removes all questions that earlier choices of a dropdown have added, with everything below them. */
export function removeChildrenQuestions(root: QuestionLog, question: QuestionLog): void {
  if (hasFormat(question, Format.DROPDOWN_TEMPLATE)) question.subQuestionLogList = [];
  for (const holder of allQuestions(root)) {
    const brought = broughtInto(holder, question, root);
    if (!brought.length) continue;
    if (holder === root) brought.forEach(hideQuestion);
    else {
      const goes = (entry: QuestionLog) =>
        brought.some((one) => one === entry || isNumberedUnder(entry, one));
      holder.subQuestionLogList = holder.subQuestionLogList?.filter((entry) => !goes(entry));
    }
  }
}

/** The scan question that added this item, if there is one. */
export function scanQuestionOf(parent: QuestionLog, item: QuestionLog): QuestionLog | undefined {
  const list = parent.subQuestionLogList ?? [];
  const sibling = list.slice(0, list.indexOf(item)).findLast((one) => isBroughtBy(item, one));
  const source = sibling ?? parent;
  return hasFormat(source, Format.UPC) ? source : undefined;
}

/**
 * Must run after each load and each change of the tree. Moves photo links out of the texts, and marks the scan
 * questions that have an item.
 */
export function checkUpcSelector(root: QuestionLog | null | undefined, baseUrl: string): void {
  for (const holder of allQuestions(root)) {
    for (const question of holder.subQuestionLogList ?? []) {
      takePhotoLinks(question, baseUrl);
      if (hasFormat(question, Format.DROPDOWN_TEMPLATE)) question.completed = false;
      if (!hasFormat(question, Format.UPC)) continue;
      const beside = broughtInto(holder, question, root);
      question.completed = [...(question.subQuestionLogList ?? []), ...beside].some(isShown);
      if (question.completed) question.selectedValueInt = -1;
    }
  }
}

function numberAfter(sibling: QuestionLog | undefined, above: QuestionLog): string {
  return sibling ? generateNextSiblingNo(sibling) : `${above.questionNo ?? ''}1.`;
}

function isNumberedUnder({ questionNo: number }: QuestionLog, above: QuestionLog): boolean {
  return (
    !!above.questionNo && number !== above.questionNo && !!number?.startsWith(above.questionNo)
  );
}

/** What the answer to the question has added to this holder's list. */
function broughtInto(
  holder: QuestionLog,
  question: QuestionLog,
  root: QuestionLog | null | undefined,
): QuestionLog[] {
  const isBrought = holder === root ? isTiedTo : isBroughtBy;
  return (holder.subQuestionLogList ?? []).filter((entry) => isBrought(entry, question));
}

/** Below a main question. Copies of one template share their ids there, and only the numbers tell them apart. */
function isBroughtBy(entry: QuestionLog, question: QuestionLog): boolean {
  return isTiedTo(entry, question) && (!question.questionNo || isNumberedUnder(entry, question));
}

function isTiedTo({ parentQuestionId }: QuestionLog, { questionId }: QuestionLog): boolean {
  return !isNullOrEmpty(parentQuestionId) && isSameValue(parentQuestionId, questionId);
}
