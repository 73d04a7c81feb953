import { QuestionFormatType as Format, type QuestionLog } from '@app/domain/tasks/question-log';
import { isBegun } from './answer';
import { hasFormat, isShown } from './question-tree';

/** The products that a barcode stands for, as a group on the screen. The user adds those that are to be answered. */
export class BarcodeToggleController {
  /** In the order in which they were added. Products that have an answer are there from the start. */
  readonly userPickedQuestionList: QuestionLog[];
  /** Only a group that a code or an answer belongs to can be opened. */
  enable: boolean;
  expanded = false;

  constructor(readonly barcodeQuestion: QuestionLog) {
    this.userPickedQuestionList = this.allQuestionList.filter(isBegun);
    this.enable = this.userPickedQuestionList.length > 0;
  }

  get allQuestionList(): QuestionLog[] {
    return (this.barcodeQuestion.subQuestionLogList ?? []).filter(isShown);
  }

  /** The products that can still be added. */
  get offered(): QuestionLog[] {
    return this.allQuestionList.filter((one) => !this.userPickedQuestionList.includes(one));
  }

  toggle(): void {
    if (this.enable) this.expanded = !this.expanded;
  }

  open(): void {
    this.enable = this.expanded = true;
  }

  /** Moves a product into the group, for as long as the record is shown. */
  userPick(product: QuestionLog | undefined): void {
    if (product && this.offered.includes(product)) this.userPickedQuestionList.push(product);
  }
}

/** The groups of a task: one for each of its barcode questions. */
export function barcodeGroups(root: QuestionLog | null | undefined): BarcodeToggleController[] {
  return (root?.subQuestionLogList ?? [])
    .filter((question) => hasFormat(question, Format.BARCODE_GROUP) && isShown(question))
    .map((question) => new BarcodeToggleController(question));
}

/** Opens the groups that the code belongs to, closes the others, and returns the open ones. */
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
