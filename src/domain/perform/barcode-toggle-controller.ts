import { QuestionFormatType as Format, type QuestionLog } from '@app/domain/tasks/question-log';
import { isBegun } from './answer';
import { hasFormat, isShown } from './question-tree';

/** The products of one barcode question, as an expandable group. The user picks those to answer. */
export class BarcodeToggleController {
  /** In the order in which they were added. Products that have an answer are there from the start. */
  readonly userPickedQuestionList: QuestionLog[];
  /** Whether the group can be expanded: only after its code was scanned, or if it has an answer. */
  enable: boolean;
  expanded: boolean;

  /** `earlier` is the same group before the task was saved. It stays as the user left it. */
  constructor(
    readonly barcodeQuestion: QuestionLog,
    earlier?: BarcodeToggleController,
  ) {
    const all = this.allQuestionList;
    const picked = (earlier?.userPickedQuestionList ?? []).flatMap(
      ({ questionId }) => all.find((one) => one.questionId === questionId) ?? [],
    );
    this.userPickedQuestionList = [...new Set([...picked, ...all.filter(isBegun)])];
    this.enable = !!earlier?.enable || this.userPickedQuestionList.length > 0;
    this.expanded = !!earlier?.expanded;
  }

  get allQuestionList(): QuestionLog[] {
    return (this.barcodeQuestion.subQuestionLogList ?? []).filter(isShown);
  }

  /** The products that can still be picked. */
  get offered(): QuestionLog[] {
    return this.allQuestionList.filter((one) => !this.userPickedQuestionList.includes(one));
  }

  toggle(): void {
    if (this.enable) this.expanded = !this.expanded;
  }

  open(): void {
    this.enable = this.expanded = true;
  }

  /** Adds a product to the picked ones. This lasts only as long as the task is open. */
  userPick(product: QuestionLog | undefined): void {
    if (product && this.offered.includes(product)) this.userPickedQuestionList.push(product);
  }
}

/** The groups of a task: one for each of its barcode questions. `earlier` are those before it was saved. */
export function barcodeGroups(
  root: QuestionLog | null | undefined,
  earlier: readonly BarcodeToggleController[] = [],
): BarcodeToggleController[] {
  return (root?.subQuestionLogList ?? [])
    .filter((question) => hasFormat(question, Format.BARCODE_GROUP) && isShown(question))
    .map((question) => {
      const { questionId } = question;
      const known = earlier.find(
        ({ barcodeQuestion }) => barcodeQuestion.questionId === questionId,
      );
      return new BarcodeToggleController(question, known);
    });
}

/** Expands the groups that contain the code, collapses the others, and returns the expanded ones. */
export function openBarcodeGroups(
  groups: readonly BarcodeToggleController[],
  code: string,
): BarcodeToggleController[] {
  const found = groups.filter(({ barcodeQuestion }) => belongsTo(barcodeQuestion, code.trim()));
  for (const group of groups) group.expanded = false;
  for (const group of found) group.open();
  return found;
}

function belongsTo({ valueList, questionContent }: QuestionLog, code: string): boolean {
  return !!code && [valueList, questionContent].some((text) => text?.includes(code));
}
