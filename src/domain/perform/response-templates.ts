import { isNullOrEmpty, isSameValue } from '@app/common/records';
import { QuestionFormatType as Format, type QuestionLog } from '@app/domain/tasks/question-log';
import { takePhotoLinks } from './photo-links';
import { allQuestions, hasFormat, isShown } from './question-tree';

/*
 * A scan or a choice brings a further question, its template. That of a main question becomes its child. That of a
 * sub-question stands after it in the same list, tied to it by `parentQuestionId` and by its number.
 */

const MAX_LONG = 2n ** 63n - 1n;

/** The integer at the start of a code, as text where a number would round it; nothing where there is none. */
export function leadingInteger(code: string): number | string | null | undefined {
  const digits = /^\s*([+-]?\d+)/.exec(code)?.[1];
  if (!digits) return undefined;
  if (Number.isSafeInteger(Number(digits))) return Number(digits);
  const integer = BigInt(digits);
  // The portal could not read a longer one; the code also travels as text.
  return integer > MAX_LONG || integer < -MAX_LONG ? null : String(integer);
}

/** "3.1.10." follows "3.1.9.". */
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

/** After the sub-question and whatever it has brought before. */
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

/** The question stays in the task with its answer, and is saved hidden. */
export function hideQuestion(question: QuestionLog): void {
  Object.assign(question, { shown: false, visible: false, compliance: null });
}

/** A scanned sub-question gave way to its item. With the last item gone it is asked again, as it may be required. */
export function reopenScanQuestion(parent: QuestionLog, scan: QuestionLog): void {
  const items = (parent.subQuestionLogList ?? []).filter((entry) => isBroughtBy(entry, scan));
  if (!items.some(isShown)) Object.assign(scan, { shown: true, visible: true });
}

/** The questions on the screen that a choice has brought. */
export function broughtQuestions(root: QuestionLog, question: QuestionLog): QuestionLog[] {
  const beside = allQuestions(root).filter((entry) => isBroughtBy(entry, question));
  return [...new Set([...(question.subQuestionLogList ?? []), ...beside])].filter(isShown);
}

/** Takes out what earlier choices of a dropdown have brought, and what that has brought in turn. */
export function removeChildrenQuestions(root: QuestionLog, question: QuestionLog): void {
  if (hasFormat(question, Format.DROPDOWN_TEMPLATE)) question.subQuestionLogList = [];
  for (const holder of allQuestions(root)) {
    const list = holder.subQuestionLogList ?? [];
    const brought = list.filter((entry) => isBroughtBy(entry, question));
    if (!brought.length) continue;
    if (holder === root) brought.forEach(hideQuestion);
    else {
      const goes = (entry: QuestionLog) =>
        brought.some((one) => one === entry || isNumberedUnder(entry, one));
      holder.subQuestionLogList = list.filter((entry) => !goes(entry));
    }
  }
}

/** The scan question that has brought this item of `parent`'s list, if one has. */
export function scanQuestionOf(parent: QuestionLog, item: QuestionLog): QuestionLog | undefined {
  const list = parent.subQuestionLogList ?? [];
  const sibling = list.slice(0, list.indexOf(item)).findLast((one) => isBroughtBy(item, one));
  const source = sibling ?? parent;
  return hasFormat(source, Format.UPC) ? source : undefined;
}

/** After each load and each change of the tree: takes out photo links, and marks the scan questions that have an item. */
export function checkUpcSelector(root: QuestionLog | null | undefined, baseUrl: string): void {
  for (const holder of allQuestions(root)) {
    const list = holder.subQuestionLogList ?? [];
    for (const question of list) {
      takePhotoLinks(question, baseUrl);
      if (hasFormat(question, Format.DROPDOWN_TEMPLATE)) question.completed = false;
      if (!hasFormat(question, Format.UPC)) continue;
      const beside = list.filter((entry) => isBroughtBy(entry, question));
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

function isBroughtBy({ parentQuestionId }: QuestionLog, { questionId }: QuestionLog): boolean {
  return !isNullOrEmpty(parentQuestionId) && isSameValue(parentQuestionId, questionId);
}
