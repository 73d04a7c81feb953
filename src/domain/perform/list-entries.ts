import { QuestionFormatType as Format, type QuestionLog } from '@app/domain/tasks/question-log';
import type { BarcodeToggleController } from './barcode-toggle-controller';
import { hasFormat, isHeaderQuestion, isShown, shownQuestions } from './question-tree';

/** One piece of the question list. The tree is drawn flat, so that any part of it can be drawn without the rest. */
export interface ListEntry {
  kind: 'group' | 'question' | 'products';
  question: QuestionLog;
  /** Absent for a main question. */
  parent?: QuestionLog;
  /** 0 for a main question. */
  depth: number;
  /** Set for the head of a barcode group and for its choice of products. */
  barcodes?: BarcodeToggleController;
}

export interface ListState {
  barcodeGroups: readonly BarcodeToggleController[];
  collapsed: ReadonlySet<QuestionLog>;
  filteredOut: ReadonlySet<QuestionLog>;
  showsAllSubQuestions?: boolean;
}

/** The barcode groups, then the main questions, each followed by every level below it. */
export function listEntries(root: QuestionLog | null | undefined, state: ListState): ListEntry[] {
  const isListed = (question: QuestionLog) => isShown(question) && !state.filteredOut.has(question);

  const entriesOf = (question: QuestionLog, depth: number, parent?: QuestionLog): ListEntry[] => {
    if (!isListed(question)) return [];
    const isParent = state.showsAllSubQuestions || isHeaderQuestion(question);
    const isOpen = isParent && !state.collapsed.has(question);
    const children = isOpen ? (question.subQuestionLogList ?? []) : [];
    return [
      { kind: isGroup(question) ? 'group' : 'question', question, parent, depth },
      ...children.flatMap((child) => entriesOf(child, depth + 1, question)),
    ];
  };

  const barcodeEntries = (barcodes: BarcodeToggleController): ListEntry[] => {
    const { barcodeQuestion: question, userPickedQuestionList: picked } = barcodes;
    if (!isListed(question)) return [];
    const head: ListEntry = { kind: 'group', question, depth: 0, barcodes };
    if (!barcodes.expanded) return [head];
    const products = picked.flatMap((product) => entriesOf(product, 1, question));
    const choice: ListEntry[] = barcodes.offered.length
      ? [{ kind: 'products', question, depth: 1, barcodes }]
      : [];
    return [head, ...products, ...choice];
  };

  const main = (root?.subQuestionLogList ?? []).filter(
    (question) => !state.barcodeGroups.some(({ barcodeQuestion }) => barcodeQuestion === question),
  );
  return [
    ...state.barcodeGroups.flatMap(barcodeEntries),
    ...main.flatMap((question) => entriesOf(question, 0)),
  ];
}

/** The questions that a filter hides. A question stays visible if one below it matches. */
export function filteredOut(
  root: QuestionLog | null | undefined,
  matches: (question: QuestionLog) => boolean,
): Set<QuestionLog> {
  const passes = (question: QuestionLog) => !isGroup(question) && matches(question);
  const stays = (question: QuestionLog) =>
    passes(question) || (isHeaderQuestion(question) && shownQuestions(question).some(passes));
  return new Set(shownQuestions(root).filter((question) => !stays(question)));
}

/** Whether the question is a heading, which has no answer itself. */
export function isGroup(question: QuestionLog): boolean {
  return hasFormat(question, Format.GROUP, Format.BARCODE_GROUP);
}
