import { QuestionFormatType as Format, type QuestionLog } from '@app/domain/tasks/question-log';

const WITHOUT_PLACEHOLDER: number[] = [Format.RADIO, Format.MULTIPLE_CHOICE];

export function aQuestion(formatType: number, more: QuestionLog = {}): QuestionLog {
  return {
    formatType,
    shown: true,
    visible: true,
    questionNo: '1.',
    questionContent: 'Door',
    ...more,
  };
}

export function aGroup(subQuestionLogList: QuestionLog[], more: QuestionLog = {}): QuestionLog {
  return aQuestion(Format.GROUP, { subQuestionLogList, ...more });
}

/** With the options Yes (0), No (1) and "Yes, partly" (2), after a placeholder where the format has one. */
export function aChoice(formatType: number, more: QuestionLog = {}): QuestionLog {
  const options = ['Yes', 'No', 'Yes, partly'].map((label, value) => ({ label, value }));
  const placeholder = WITHOUT_PLACEHOLDER.includes(formatType) ? [] : [{ label: '', value: -1 }];
  return aQuestion(formatType, { optionList: [...placeholder, ...options], ...more });
}

/** Yes up to 41, No from 45; the third option has no formula. */
export function aProbeQuestion(more: QuestionLog = {}): QuestionLog {
  return aChoice(Format.DROPDOWN, {
    hasTemperatureByTypeValue: true,
    formulaList: '<= 41|>= 45|',
    complianceCriteria: 'Yes',
    ...more,
  });
}
