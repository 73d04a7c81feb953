import { isNullOrEmpty, isSameValue } from '@app/common/records';
import { QuestionFormatType, QuestionLog } from '@app/domain/tasks/question-log';

/** Kinds of rows that stand among the questions of a barcode group without being questions. */
export const BarcodeRowType = { BARCODES: 'BARCODE_VALUE', PRODUCTS: 'PRODUCT' } as const;

/** The products that a barcode stands for, as a group on the screen. The user adds those that are to be answered. */
export class BarcodeToggleController {
  readonly allQuestionList: readonly QuestionLog[];
  /** In the order in which they were added. */
  readonly userPickedQuestionList: QuestionLog[] = [];
  readonly color = 'primary';
  /** Only a group that a code or a reading belongs to can be opened. */
  enable = false;

  constructor(
    readonly barcodeValue: QuestionLog,
    readonly barcodeQuestion: QuestionLog,
    readonly productsDropDown: QuestionLog,
    private isExpanded = false,
  ) {
    this.allQuestionList = barcodeQuestion.subQuestionLogList ?? [];
  }

  get expanded(): boolean {
    return this.isExpanded;
  }

  get barcodeContent(): string {
    return this.barcodeQuestion.questionContent ?? '';
  }

  get icon(): string {
    return this.expanded ? 'chevron-up-outline' : 'chevron-down-outline';
  }

  /** The rows under the header. */
  get displayData(): QuestionLog[] {
    if (!this.expanded) return [];
    return [this.barcodeValue, ...this.userPickedQuestionList, this.productsDropDown];
  }

  toggle(): void {
    if (this.enable) this.isExpanded = !this.isExpanded;
  }

  /** Moves a product from the choice into the group, for as long as the screen is there. */
  userPick(questionId: QuestionLog['selectedValueInt']): void {
    const { productsDropDown } = this;
    productsDropDown.selectedValueInt = null;
    const product = this.allQuestionList.find((one) => isSameValue(one.questionId, questionId));
    if (!product) return;
    this.userPickedQuestionList.push(product);
    productsDropDown.optionList = productsDropDown.optionList?.filter(
      ({ value }) => !isSameValue(value, questionId),
    );
  }
}

/** The groups of a task: one for each of its barcode questions. */
export function barcodeGroups({ subQuestionLogList }: QuestionLog): BarcodeToggleController[] {
  return (subQuestionLogList ?? [])
    .filter((question) => Number(question.formatType) === QuestionFormatType.BARCODE_GROUP)
    .filter((question) => question.subQuestionLogList)
    .map(barcodeGroup);
}

/** Opens the groups that the code belongs to and closes the others. False says that there is none. */
export function openBarcodeGroups(
  groups: readonly BarcodeToggleController[],
  code: string,
): boolean {
  const found = groups.filter(({ barcodeQuestion }) => belongsTo(barcodeQuestion, code.trim()));
  for (const group of found) group.enable = true;
  for (const group of groups) if (group.expanded !== found.includes(group)) group.toggle();
  return found.length > 0;
}

/** Products that have a reading are in the group from the start. */
function barcodeGroup(question: QuestionLog): BarcodeToggleController {
  const products = question.subQuestionLogList ?? [];
  const optionList = products
    .filter((product) => !isMeasured(product))
    .map(({ questionContent: label, questionId: value }) => ({ label, value }));
  const group = new BarcodeToggleController(
    { formatType: BarcodeRowType.BARCODES, valueList: question.valueList },
    question,
    {
      formatType: BarcodeRowType.PRODUCTS,
      shown: true,
      visible: true,
      optionList,
      selectedValueInt: null,
    },
  );
  group.userPickedQuestionList.push(...products.filter(isMeasured));
  group.enable = group.userPickedQuestionList.length > 0;
  return group;
}

function isMeasured({ hasTemperatureByTypeValue, temperature }: QuestionLog): boolean {
  return !!hasTemperatureByTypeValue && !isNullOrEmpty(temperature);
}

function belongsTo({ valueList, questionContent }: QuestionLog, code: string): boolean {
  return !!code && [valueList, questionContent].some((text) => text?.includes(code));
}
