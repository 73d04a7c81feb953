import { QuestionFormatType as Format, type QuestionLog } from '@app/domain/tasks/question-log';
import type { Place } from './controls';
import { QUESTION_CAPTIONS, type QuestionCaptions } from './question-captions';

/** How a screen asks and judges questions. Each screen with questions has its own profile. */
export interface RuleProfile {
  /** The formats in which every answer counts for compliance when the question has no `countList`. */
  countsWithoutList: readonly number[];
  /** Whether an option that does not count is judged as well. */
  judgesUncounted: boolean;
  /** A question without an answer is not compliant, and does not count; not even after a reading. */
  judgesUnanswered: boolean;
  /** Ticking a box is judged like any other answer. */
  judgesTicks: boolean;
  /** Whether loaded answers are judged again. Otherwise the portal's verdicts are kept. */
  judgesOnLoad: boolean;
  /** The formats whose answers can start a task immediately. */
  triggerFormats: readonly number[];
  /** The formats whose answers can ask for additional information. */
  addInfoFormats: readonly number[];
  /** Whether additional information is asked for in a sheet and checked against its rule. Otherwise it is free text. */
  checksAddInfo: boolean;
  /**
   * Whether the card only shows the information, with a button to edit it in its sheet. Otherwise it is typed in the
   * card.
   */
  editsAddInfoInSheet: boolean;
  /** Whether a required text that came with a choice must be confirmed again before the choice can start its task. */
  confirmsAddInfoAgain: boolean;

  /** The formats whose options have formulas. By default dropdowns and all questions with a temperature. */
  formulaFormats?: readonly number[];
  /**
   * Whether a reading overrides every later choice. Otherwise its formulas are evaluated only once, when it is taken.
   */
  followsReading: boolean;
  /** Whether a reading can ask for additional information and start a task, as a choice does. */
  followsUpReading: boolean;
  reportsUnreadableFormula: boolean;

  /** Overrides whether a dropdown shows its options. */
  offersList?: (question: QuestionLog, place: Place) => boolean;
  /** Whether the dropdowns of a grid offer disabled options too, as its radio lists do on every screen. */
  gridOffersDisabled: boolean;
  /** Whether the choice in a radio list of a grid is stored as text. Otherwise it keeps the type of its option. */
  gridStoresText: boolean;
  hasDateFields: boolean;
  hasNumberPad: boolean;
  /** Whether a multiple choice opens a sheet. Otherwise its checkboxes are in the card. */
  hasMultiSelectSheet: boolean;
  /** A typed answer is committed with Done and then locked. */
  locksTypedAnswers: boolean;
  /** Otherwise a barcode group is a plain group, and a scan question a dropdown. */
  scansItems: boolean;
  /** Whether choosing an option of a template dropdown adds more questions. */
  loadsTemplates: boolean;
  opensHistory: boolean;
  /**
   * Where attachments are added: in the card or in the attachment manager. The last value limits the manager to
   * questions that require a photo.
   */
  attachments: 'card' | 'manager' | 'managerForRequiredPhoto';
  /** Whether the heading of a group starts with its number. */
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
  gridOffersDisabled: false,
  gridStoresText: true,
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
