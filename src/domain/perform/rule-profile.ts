import { QuestionFormatType as Format, type QuestionLog } from '@app/domain/tasks/question-log';
import type { Place } from './controls';
import { QUESTION_CAPTIONS, type QuestionCaptions } from './question-captions';

/** Where screens with questions ask or judge the same question differently. */
export interface RuleProfile {
  /** The formats in which every answer counts for compliance when the question has no `countList`. */
  countsWithoutList: readonly number[];
  /** An option that does not count gets a verdict all the same. */
  judgesUncounted: boolean;
  /** A question without an answer is not compliant, and does not count; not even after a reading. */
  judgesUnanswered: boolean;
  /** Ticking a box is judged like any other answer. */
  judgesTicks: boolean;
  /** Stored answers are judged again when they arrive; otherwise the portal's verdicts stand. */
  judgesOnLoad: boolean;
  /** The formats whose answers can raise a task at once. */
  triggerFormats: readonly number[];
  /** The formats whose answers can ask for additional information. */
  addInfoFormats: readonly number[];
  /** Additional information is asked for in a sheet and must follow its rule; otherwise it is a free text. */
  checksAddInfo: boolean;
  /** The card only shows the text, with a pencil that opens its sheet; otherwise it is typed in the card. */
  editsAddInfoInSheet: boolean;
  /** A required text that came with a choice is confirmed once more before it releases the choice's trigger. */
  confirmsAddInfoAgain: boolean;

  /** The formats whose options have formulas; without a list, dropdowns and whatever takes a temperature. */
  formulaFormats?: readonly number[];
  /** A reading overrules every later choice; otherwise its formulas run once, when it is taken. */
  followsReading: boolean;
  /** A reading asks for additional information and runs a trigger, as a choice does. */
  followsUpReading: boolean;
  reportsUnreadableFormula: boolean;

  /** Whether a dropdown shows its list, where the screen has a rule of its own. */
  offersList?: (question: QuestionLog, place: Place) => boolean;
  hasDateFields: boolean;
  hasNumberPad: boolean;
  /** A multiple choice opens a sheet; otherwise its boxes stand in the card. */
  hasMultiSelectSheet: boolean;
  /** A typed answer is committed with Done and then locked. */
  locksTypedAnswers: boolean;
  /** Otherwise a barcode group is a plain group, and a scan question a dropdown. */
  scansItems: boolean;
  /** The choice of a template dropdown brings further questions. */
  loadsTemplates: boolean;
  opensHistory: boolean;
  /** Added in the card, or in the attachment manager: wherever the question takes some, or for a required photo only. */
  attachments: 'card' | 'manager' | 'managerForRequiredPhoto';
  /** The heading of a group has its text, its number too, or whatever other questions have beside their answer. */
  groupHeads: 'text' | 'numbered' | 'full';
  captions: QuestionCaptions;
}

const CHOICE_FORMATS: readonly number[] = [
  Format.DROPDOWN,
  Format.RADIO,
  Format.MULTIPLE_CHOICE,
  Format.SINGLE_CHOICE,
];

export const TASK_RULES: RuleProfile = {
  countsWithoutList: [Format.DROPDOWN, Format.SINGLE_CHOICE],
  judgesUncounted: false,
  judgesUnanswered: false,
  judgesTicks: true,
  judgesOnLoad: true,
  triggerFormats: [...CHOICE_FORMATS, Format.UPC, Format.DROPDOWN_TEMPLATE],
  addInfoFormats: [...CHOICE_FORMATS, Format.UPC],
  checksAddInfo: true,
  editsAddInfoInSheet: false,
  confirmsAddInfoAgain: true,
  followsReading: true,
  followsUpReading: true,
  reportsUnreadableFormula: false,
  hasDateFields: true,
  hasNumberPad: true,
  hasMultiSelectSheet: true,
  locksTypedAnswers: true,
  scansItems: true,
  loadsTemplates: true,
  opensHistory: true,
  attachments: 'card',
  groupHeads: 'text',
  captions: QUESTION_CAPTIONS,
};

export function isDateQuestion({ isInputDate }: QuestionLog, profile: RuleProfile): boolean {
  return profile.hasDateFields && !!isInputDate;
}
