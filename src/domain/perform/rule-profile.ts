import { QuestionFormatType as Format } from '@app/domain/tasks/question-log';

/** Where screens with questions judge the same answer differently. */
export interface RuleProfile {
  /** The formats in which every answer counts for compliance when the question has no `countList`. */
  countsWithoutList: readonly number[];
  /** The formats whose answers can raise a task at once. */
  triggerFormats: readonly number[];
}

export const TASK_RULES: RuleProfile = {
  countsWithoutList: [Format.DROPDOWN, Format.SINGLE_CHOICE],
  triggerFormats: [
    Format.DROPDOWN,
    Format.RADIO,
    Format.MULTIPLE_CHOICE,
    Format.SINGLE_CHOICE,
    Format.UPC,
    Format.DROPDOWN_TEMPLATE,
  ],
};
