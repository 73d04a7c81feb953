/*
 * Turns the question tree into an outline with a status for each entry, and counts the progress
 * from it. buildOutlineItems nests entries under their groups, flattenOutlineLeaves takes the
 * groups out again, and outlineProgressCounts expects that flat result, since a group counted
 * beside its children would inflate the total. Statuses are worked out while the outline is built,
 * so an outline made earlier does not follow later changes to the answers.
 */
import { textOf } from '@app/common/records';
import { QuestionFormatType as Format, type QuestionLog } from '@app/domain/tasks/question-log';
import { isAddInfoRequired } from './add-info';
import {
  getAttachmentsSize,
  isAnyFileRequired,
  isPhotoRequired,
  takesAttachments,
} from './attachment-rules';
import { s30IsNonCompliant } from './compliance';
import { checkValidationForInput } from './input-rules';
import { hasFormat, isHeaderQuestion, isShown } from './question-tree';
import { isAnswered, takesAnswer } from './required';
import { isDateQuestion, type RuleProfile, TASK_RULES } from './rule-profile';

/** "incomplete" means that the question is answered but lacks something else, such as a required photo. */
export type OutlineStatus = 'answered' | 'incomplete' | 'unanswered';

export interface OutlineItem {
  question: QuestionLog;
  required: boolean;
  status: OutlineStatus;
  /** Set only for a group, which has at least one child. */
  children?: OutlineItem[];
}

export interface ProgressCounts {
  answered: number;
  total: number;
  requiredLeft: number;
}

export type QuickNav = 'all' | 'unanswered' | 'required' | 'noncompliant';

type QuestionTest = (question: QuestionLog, settings: { complianceNoShow: boolean }) => boolean;

/** The test of each filter. It also counts the questions that the filter would show. */
export const QUICK_NAV_TESTS: Record<QuickNav, QuestionTest> = {
  all: () => true,
  // An incomplete question passes too, for instance one that is answered but still lacks its
  // required photo.
  unanswered: (question) => outlineQuestionStatus(question) !== 'answered',
  required: ({ critical }) => !!critical,
  noncompliant: s30IsNonCompliant,
};

/** The outline of the questions. A scan or dropdown that adds questions is an entry of its own, before them. */
export function buildOutlineItems(
  questions: readonly QuestionLog[] | null | undefined,
): OutlineItem[] {
  return (questions ?? []).filter(isShown).flatMap((question): OutlineItem[] => {
    const children = isHeaderQuestion(question)
      ? buildOutlineItems(question.subQuestionLogList)
      : [];
    if (!hasFormat(question, Format.GROUP, Format.BARCODE_GROUP)) {
      const status = outlineQuestionStatus(question);
      return [{ question, required: !!question.critical, status }, ...children];
    }
    // A group without any shown question vanishes. This also keeps outlineGroupStatus from reading
    // the status of a first child that does not exist, which would throw.
    if (!children.length) return [];
    return [{ question, required: false, status: outlineGroupStatus(children), children }];
  });
}

export function flattenOutlineLeaves(items: readonly OutlineItem[]): OutlineItem[] {
  return items.flatMap((item) => (item.children ? flattenOutlineLeaves(item.children) : item));
}

export function outlineProgressCounts(leaves: readonly OutlineItem[]): ProgressCounts {
  const open = leaves.filter(({ status }) => status !== 'answered');
  return {
    answered: leaves.length - open.length,
    total: leaves.length,
    requiredLeft: open.filter(({ required }) => required).length,
  };
}

export function outlineQuestionStatus(question: QuestionLog, profile = TASK_RULES): OutlineStatus {
  if (!hasOutlineMainAnswer(question, profile)) return 'unanswered';
  const lacksAddInfo =
    question.isShowAddInfo &&
    !textOf(question.logAddlInfo).trim() &&
    isAddInfoRequired(question, profile);
  const lacksAttachment =
    (isPhotoRequired(question) || isAnyFileRequired(question)) &&
    !getAttachmentsSize(question.attachmentList);
  // Only a critical question is held to its input rule here; another one with a bad value still
  // counts as answered. The check returns a message, and an empty one means that the value can be
  // saved.
  const breaksRule =
    question.critical &&
    hasFormat(question, Format.INPUT) &&
    checkValidationForInput(question, profile);
  return lacksAddInfo || lacksAttachment || breaksRule ? 'incomplete' : 'answered';
}

function hasOutlineMainAnswer(question: QuestionLog, profile: RuleProfile): boolean {
  // Information lines count as answered, since a task could never reach 100 % otherwise.
  if (!takesAnswer(question))
    return !takesAttachments(question) || getAttachmentsSize(question.attachmentList) > 0;
  if (!hasFormat(question, Format.INPUT, Format.VALUE, Format.LONG_TEXT))
    return isAnswered(question);
  const isDate = isDateQuestion(question, profile) && hasFormat(question, Format.INPUT);
  // Without the fallback, a null would become the text "null" and count as an answer. A numeric 0
  // becomes "0" and does count, while blanks alone do not.
  return !!String((isDate ? question.dateForInputType : question.logValue) ?? '').trim();
}

/**
 * Children that differ make the group incomplete, even if none of them is: one answered and one
 * unanswered child give "incomplete".
 */
function outlineGroupStatus(children: readonly OutlineItem[]): OutlineStatus {
  const [{ status }] = children;
  return children.every((child) => child.status === status) ? status : 'incomplete';
}
