/*
 * Builds the question objects that tasks are made of. The makers for groups, choices, checks,
 * temperatures and typed answers all end in question, which supplies the defaults, and what the
 * caller passes in `more` is applied last and wins. The objects have no ids of their own until
 * questionTree copies them under a root and numbers them.
 */
import { QuestionFormatType as Format, type QuestionLog } from '@app/domain/tasks/question-log';

/** Formats whose options begin with a placeholder. */
const WITH_PLACEHOLDER: unknown[] = [
  Format.DROPDOWN,
  Format.SINGLE_CHOICE,
  Format.UPC,
  Format.DROPDOWN_TEMPLATE,
];
/**
 * Real options count from 0, so -1 cannot collide with one. The same object is in every list that
 * has a placeholder, so it must not be changed in place.
 */
const PLACEHOLDER = { label: '', value: -1 };

/**
 * The names between the bars have to match the labels in check exactly.
 */
const CRITERIA = { complianceCriteria: 'Yes|Not applicable', countList: 'Yes|No|Not applicable' };

export function question(
  formatType: number,
  questionContent: string,
  more: QuestionLog = {},
): QuestionLog {
  return {
    formatType,
    questionContent,
    shown: true,
    visible: true,
    critical: false,
    compliance: null,
    count: false,
    logAddlInfo: '',
    attachmentType: 0,
    attachmentList: [],
    subQuestionLogList: [],
    ...more,
  };
}

export function group(questionContent: string, subQuestionLogList: QuestionLog[]): QuestionLog {
  return question(Format.GROUP, questionContent, { subQuestionLogList });
}

/**
 * An option's value is its position among the labels, so reordering labels changes the meaning of
 * stored answers. A dropdown with "Today" and "Tomorrow" gets the values -1, 0 and 1.
 */
export function choice(
  formatType: number,
  questionContent: string,
  labels: string[],
  more: QuestionLog = {},
): QuestionLog {
  const options = labels.map((label, value) => ({ label, value }));
  const optionList = WITH_PLACEHOLDER.includes(formatType) ? [PLACEHOLDER, ...options] : options;
  // Several choices need a list, while the other formats hold one value, null until answered.
  const answer =
    formatType === Format.MULTIPLE_CHOICE ? { selectedValueArray: [] } : { selectedValueInt: null };
  return question(formatType, questionContent, { optionList, ...answer, ...more });
}

/** Yes, no or not applicable. A no is not compliant and must be explained. */
export function check(questionContent: string, more: QuestionLog = {}): QuestionLog {
  return choice(Format.RADIO, questionContent, ['Yes', 'No', 'Not applicable'], {
    critical: true,
    ...CRITERIA,
    questionAddlInfo: 'No',
    addlinfoType: '2#1#2',
    addlinfovalidation: '#1|5|200#',
    ...more,
  });
}

/**
 * A question that is answered by a temperature. A warm one must be explained, and an unsafe one starts another task.
 */
export function temperature(questionContent: string, more: QuestionLog = {}): QuestionLog {
  // The three ranges in formulaList follow the order of the labels: 40 fits the first, 43 the
  // second, and 46 or 32 the third. Changing one list means changing the other.
  return choice(Format.DROPDOWN, questionContent, ['In range', 'Too warm', 'Unsafe'], {
    critical: true,
    hasTemperatureByTypeValue: true,
    temperature: null,
    tempDate: '',
    tempDevice: '',
    formulaList: '>= 33 AND <= 41|> 41 AND <= 45|> 45 OR < 33',
    complianceCriteria: 'In range',
    countList: 'In range|Too warm|Unsafe',
    questionAddlInfo: 'Too warm|Unsafe',
    addlinfoType: '2#1#1',
    addlinfovalidation: '#1|5|200#1|5|200',
    ...more,
  });
}

export function typed(
  formatType: number,
  questionContent: string,
  more: QuestionLog = {},
): QuestionLog {
  return question(formatType, questionContent, { logValue: '', ...more });
}

/** Puts the questions under a root, with ids from `firstId` on and the numbers that the screen shows. */
export function questionTree(firstId: number, list: QuestionLog[]): QuestionLog {
  let id = firstId;
  const numbered = (questions: QuestionLog[], above: string): QuestionLog[] =>
    questions.map((entry, index) => {
      // The id is taken before going deeper, so a parent has a lower id than its children. From
      // 5000, two questions of which the first has one below it get 5001 "1.", 5002 "1.1." and
      // 5003 "2.". Grid cells draw on the same counter after the questions below.
      const questionId = ++id;
      const questionNo = `${above}${index + 1}.`;
      const below = numbered(entry.subQuestionLogList ?? [], questionNo);
      const { gridRowQuestionLogs: cells } = entry;
      return {
        ...entry,
        questionId,
        questionNo,
        subQuestionLogList: below,
        ...(cells && { gridRowQuestionLogs: numbered(cells, questionNo) }),
      };
    });
  // The root keeps firstId itself and has no number, so the questions at the top begin with "1.".
  return { questionId: firstId, formatType: Format.GROUP, subQuestionLogList: numbered(list, '') };
}

/**
 * Lists each question before those below it. The starting one is left out, and so are grid cells.
 */
export function everyQuestion({ subQuestionLogList }: QuestionLog): QuestionLog[] {
  return (subQuestionLogList ?? []).flatMap((entry) => [entry, ...everyQuestion(entry)]);
}
