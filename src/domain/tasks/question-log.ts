import type { Attachment, AttachmentTag } from '@app/domain/attachments/attachment';
import type { TaskData } from './task-data';

/** The kinds of questions, by how they are answered. */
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
  /** As a dropdown; the chosen option brings further questions. */
  DROPDOWN_TEMPLATE: 15,
} as const;
export type QuestionFormat = (typeof QuestionFormatType)[keyof typeof QuestionFormatType];

/**
 * A question of a task or ticket with its answer and the questions below it. Members that the app does not know are
 * kept. One that is absent says something else than one that holds null: some answers are only asked for where the
 * portal has sent their member.
 */
export interface QuestionLog {
  questionId?: number | null;
  /** The number on the screen: "3." for a question, "3.1." for the first one below it. */
  questionNo?: string | null;
  /** Can hold HTML. */
  questionContent?: string | null;
  formatType?: number | string | null;
  /** A question is on the screen when both are set; one that the user has removed stays in the task. */
  shown?: boolean;
  visible?: boolean;
  /** Required. */
  critical?: boolean;
  placeholder?: string | null;
  /** The question whose scan or choice has brought this one. */
  parentQuestionId?: number | null;
  subQuestionLogList?: QuestionLog[] | null;
  /** The answers of a row of a grid task, in the order of the columns. */
  gridRowQuestionLogs?: QuestionLog[] | null;

  /** Dropdowns, formats 5 and 14 and temperatures begin with a placeholder, so answer k stands at k + 1. */
  optionList?: QuestionOption[] | null;
  showOptions?: boolean;
  /** The answer of a single choice; null, the empty text and -1 stand for none. */
  selectedValueInt?: number | string | null;
  /** The answers of a multiple choice, as they were ticked. */
  selectedValueArray?: (number | string)[] | null;
  /** A typed or computed answer. */
  logValue?: string | null;
  isInputDate?: boolean;
  dateOnlyBoolean?: boolean;
  /** The answer of a date question in the user's display format. */
  dateForInputType?: string | null;
  /** When the question was last answered, in milliseconds. */
  answerDateTime?: number | null;
  /** The rule of a typed answer: kind, minimum and maximum, joined by "|". */
  inputvalidation?: string | null;
  /** The number as typed on the number pad; the portal makes the answer of it. */
  numericAttachmentValue?: string | null;
  /** The typed number has been evaluated. */
  showReEnter?: boolean;

  /** Answered with the reading of a probe. */
  hasTemperatureByTypeValue?: boolean;
  temperature?: number | string | null;
  /** Milliseconds as text. */
  tempDate?: string | null;
  tempDevice?: string | null;
  /** The condition on the reading for each option after the placeholder, joined by "|". */
  formulaList?: string | null;

  /** The labels of the compliant options, joined by "|". */
  complianceCriteria?: string | null;
  /** The labels of the options whose answer is judged at all. */
  countList?: string | string[] | null;
  /** Null while it is not decided. */
  compliance?: boolean | null;
  count?: boolean | null;
  score?: number | string | null;
  /** Null for a question without a score. */
  scoreList?: unknown;
  /** A fraction: 1 stands for 100 %. */
  scorePercentage?: number | null;
  hasHistory?: boolean;

  /** The labels of the options that ask for additional information, joined by "|". */
  questionAddlInfo?: string | null;
  /** For each option "1" where the information is required and "2" where it is not, joined by "#". */
  addlinfoType?: string | null;
  /** The rule of the information for each option, as in `inputvalidation`, joined by "#". */
  addlinfovalidation?: string | null;
  logAddlInfo?: string | null;
  isShowAddInfo?: boolean;

  /** For each option what it sets off; type 5 reactivates a cluster at a date. */
  triggerList?: ({ triggerType?: number | string | null }[] | null)[] | null;
  /** Option and trigger of the follow-up tasks that an answer raises at once, as in "0=12|3=45". */
  immediateTriggerIds?: string | null;
  /** Tasks that an answer has raised and that the portal has not created yet. */
  triggeredTaskList?: TaskData[] | null;
  flagShowReactivateClusterDate?: boolean;

  /** The code for which the question was added; only such a question can be removed. */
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
  /** The kinds of files that the question takes, as bits: 1 photos, 32 any file. */
  attachmentType?: number | null;
  /** The kinds that have a rule in `attachmentRequiredType`, as the same bits. */
  attachmentTypeRequired?: number | null;
  /** When each kind is required, joined by ",": 0 always, 1 when compliant, 2 when not. */
  attachmentRequiredType?: string | null;

  /** The typed answer is locked until the user chooses to edit it. */
  inputReadonly?: boolean;
  showInputToolbar?: boolean;
}

export interface QuestionOption {
  label?: string | null;
  value?: number | string | null;
  /** A formula rules it out. */
  disabled?: boolean;
}

export interface QuestionAttachment extends Attachment {
  uploading?: boolean;
  /** Older portals carry the content here; it is emptied together with `base64Image`. */
  data?: unknown;
  logId?: number | string | null;
}
