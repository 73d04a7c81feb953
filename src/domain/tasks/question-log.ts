import type { Attachment, AttachmentTag } from '@app/domain/attachments/attachment';
import type { TaskData } from './task-data';

/** The question formats, which determine how a question is answered. */
export const QuestionFormatType = {
  GROUP: 1,
  DROPDOWN: 2,
  RADIO: 3,
  MULTIPLE_CHOICE: 4,
  SINGLE_CHOICE: 5,
  /** A text, or a date where the question says so. */
  INPUT: 6,
  VALUE: 7,
  INFORMATION: 10,
  LONG_TEXT: 12,
  BARCODE_GROUP: 13,
  /** A scan brings the questions of the item below this one. */
  UPC: 14,
  /** A dropdown whose selected option adds more questions. */
  DROPDOWN_TEMPLATE: 15,
} as const;
export type QuestionFormat = (typeof QuestionFormatType)[keyof typeof QuestionFormatType];

/** What a user has answered to a question. Attachments stand apart: their address and id change on the way. */
export interface Answer {
  /** The selected option of a single choice. Null, an empty text and -1 mean none. */
  selectedValueInt?: number | string | null;
  /** A typed or computed answer. */
  logValue?: string | null;
  /** The answer of a date question in the user's display format. */
  dateForInputType?: string | null;
  /** The reading of a probe. */
  temperature?: number | string | null;
  /** The number entered on the number pad, from which the portal derives the answer. */
  numericAttachmentValue?: string | null;
  /** The additional information that some options ask for. */
  logAddlInfo?: string | null;
  /** The selected options of a multiple choice, in the order of selection. */
  selectedValueArray?: (number | string)[] | null;

  /** The time of the last answer in milliseconds. */
  answerDateTime?: number | null;
  /** The time of the reading in milliseconds, as text. */
  tempDate?: string | null;
  tempDevice?: string | null;
  /** Whether the entered number has been evaluated. */
  showReEnter?: boolean;
  isShowAddInfo?: boolean;
  /** Null as long as it is undecided. */
  compliance?: boolean | null;
  count?: boolean | null;
}

/** An answer is restored and cleared as a whole, but two answers are equal if their entered fields are. */
export const ANSWER_FIELDS: Readonly<Record<keyof Answer, 'entered' | 'derived'>> = {
  selectedValueInt: 'entered',
  logValue: 'entered',
  dateForInputType: 'entered',
  temperature: 'entered',
  numericAttachmentValue: 'entered',
  logAddlInfo: 'entered',
  selectedValueArray: 'entered',
  answerDateTime: 'derived',
  tempDate: 'derived',
  tempDevice: 'derived',
  showReEnter: 'derived',
  isShowAddInfo: 'derived',
  compliance: 'derived',
  count: 'derived',
};

/**
 * A question of a task or ticket, with its answer and the questions below it. Unknown fields are kept. A missing field
 * differs from null: some answers are only expected if the portal has sent their field.
 */
export interface QuestionLog extends Answer {
  questionId?: number | null;
  /** The number on the screen: "3." for a question, "3.1." for the first one below it. */
  questionNo?: string | null;
  /** The text of the question, possibly as HTML. */
  questionContent?: string | null;
  formatType?: number | string | null;
  /** A question is visible only if both flags are set. One that the user has removed stays in the task, but hidden. */
  shown?: boolean;
  visible?: boolean;
  /** Whether an answer is required. */
  critical?: boolean;
  placeholder?: string | null;
  /** The question whose scan or choice added this one. */
  parentQuestionId?: number | null;
  subQuestionLogList?: QuestionLog[] | null;
  /** The answers of a row of a grid task, in the order of the columns. */
  gridRowQuestionLogs?: QuestionLog[] | null;

  /**
   * In dropdowns, formats 5 and 14, and questions with a temperature, the first option is a placeholder. Answer k is
   * then at index k + 1.
   */
  optionList?: QuestionOption[] | null;
  showOptions?: boolean;
  isInputDate?: boolean;
  dateOnlyBoolean?: boolean;
  /** The rule of a typed answer: kind, minimum and maximum, joined by "|". */
  inputvalidation?: string | null;

  /** Answered with the reading of a probe. */
  hasTemperatureByTypeValue?: boolean;
  /** The formula for each option after the placeholder, separated by "|". */
  formulaList?: string | null;

  /** The labels of the compliant options, joined by "|". */
  complianceCriteria?: string | null;
  /** The labels of the options that count for compliance. */
  countList?: string | string[] | null;
  score?: number | string | null;
  /** Null for a question without a score. */
  scoreList?: unknown;
  /** The score as a fraction: 1 is 100 %. */
  scorePercentage?: number | null;
  hasHistory?: boolean;

  /** The labels of the options that ask for additional information, joined by "|". */
  questionAddlInfo?: string | null;
  /** For each option "1" if the information is required or "2" if it is optional, separated by "#". */
  addlinfoType?: string | null;
  /** The rule of the information for each option, as in `inputvalidation`, joined by "#". */
  addlinfovalidation?: string | null;

  /** For each option what it sets off; type 5 reactivates a cluster at a date. */
  triggerList?: ({ triggerType?: number | string | null }[] | null)[] | null;
  /** The options that start a follow-up task immediately, with the trigger's id, such as "0=12|3=45". */
  immediateTriggerIds?: string | null;
  /** Tasks that an answer has raised and that the portal has not created yet. */
  triggeredTaskList?: TaskData[] | null;
  flagShowReactivateClusterDate?: boolean;

  /** The code for which the question was added. Only questions with a code can be removed. */
  upc?: string | null;
  upcItem?: string | null;
  showReScan?: boolean;
  completed?: boolean;
  responseTemplateId?: number | string | null;
  responseTemplateName?: string | null;

  /** The text of an information line, or the codes of a barcode group. */
  valueList?: string | null;
  triggerPhotoUrlList?: string[] | null;
  triggerValuePhotoUrlList?: string[] | null;
  /** A reference document with its name and its size in megabytes. */
  attachmentUrl?: string | null;
  attachmentLabel?: string | null;
  attachmentSize?: number | string | null;
  webLink?: string | null;

  attachmentList?: QuestionAttachment[] | null;
  attachmentTagList?: AttachmentTag[] | null;
  /** The accepted types of attachments as bits: 1 for photos, 32 for any file. */
  attachmentType?: number | null;
  /** The kinds that have a rule in `attachmentRequiredType`, as the same bits. */
  attachmentTypeRequired?: number | null;
  /** For each of these types when it is required, separated by ",": 0 always, 1 if compliant, 2 if not compliant. */
  attachmentRequiredType?: string | null;

  /** The typed answer is locked until the user chooses to edit it. */
  inputReadonly?: boolean;
  showInputToolbar?: boolean;
}

export interface QuestionOption {
  label?: string | null;
  value?: number | string | null;
  /** Whether a formula excludes the option. */
  disabled?: boolean;
}

export interface QuestionAttachment extends Attachment {
  uploading?: boolean;
  /** Older portals send the content in this field. It is cleared together with `base64Image`. */
  data?: unknown;
  logId?: number | string | null;
}
