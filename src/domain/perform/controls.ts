import { isBlank } from '@app/common/blank';
import { isNullOrEmpty } from '@app/common/records';
import {
  QuestionFormatType as Format,
  type QuestionLog,
  type QuestionOption,
} from '@app/domain/tasks/question-log';
import { isSingleOptionCheckbox, offeredOptions } from './options';
import { hasFormat } from './question-tree';
import { isNumericPerformFormat } from './readings';
import { isDateQuestion, TASK_RULES } from './rule-profile';

/** Where a question stands decides a few details of its control. */
export type Place = 'main' | 'sub' | 'product' | 'cell';

export type Control =
  'select' | 'radios' | 'checkbox' | 'multiSelect' | 'date' | 'typed' | 'information';

/** The control through which a question is answered, beside a reading or a scan. */
export function controlOf(
  question: QuestionLog,
  place: Place,
  profile = TASK_RULES,
): Control | undefined {
  const offersList = profile.offersList ?? offersOptions;
  switch (Number(question.formatType)) {
    case Format.DROPDOWN:
      return place === 'cell' || place === 'product' || offersList(question, place)
        ? 'select'
        : undefined;
    case Format.UPC:
    case Format.DROPDOWN_TEMPLATE:
      return place !== 'cell' && offersList(question, place) ? 'select' : undefined;
    case Format.RADIO:
    case Format.SINGLE_CHOICE:
      return 'radios';
    case Format.MULTIPLE_CHOICE:
      return isSingleOptionCheckbox(question) || !profile.hasMultiSelectSheet
        ? 'checkbox'
        : 'multiSelect';
    case Format.INPUT:
      return isDateQuestion(question, profile) ? 'date' : 'typed';
    case Format.VALUE:
    case Format.LONG_TEXT:
      return 'typed';
    case Format.INFORMATION:
      return isBlank(question.valueList) && !question.triggerValuePhotoUrlList?.length
        ? undefined
        : 'information';
    default:
      return undefined;
  }
}

/** Whether the answer comes from a probe or from the number pad. */
export function readingOf(
  question: QuestionLog,
  profile = TASK_RULES,
): 'temperature' | 'number' | undefined {
  if (hasFormat(question, Format.GROUP, Format.BARCODE_GROUP, Format.VALUE)) return undefined;
  if (question.hasTemperatureByTypeValue) return 'temperature';
  return profile.hasNumberPad && isNumericPerformFormat(question) ? 'number' : undefined;
}

/** The figure that was measured or typed; nothing before there is one. */
export function readingFigure(question: QuestionLog, profile = TASK_RULES): string | undefined {
  const figures = {
    temperature: question.temperature,
    number: question.showReEnter ? question.numericAttachmentValue : null,
  };
  const kind = readingOf(question, profile);
  return kind && !isNullOrEmpty(figures[kind]) ? String(figures[kind]) : undefined;
}

/** A placeholder without a label would be a button that says nothing. */
export function radioOptions(question: QuestionLog): QuestionOption[] {
  const offered = offeredOptions(question);
  return (question.optionList ?? []).filter((one) => offered.includes(one) || !isBlank(one.label));
}

/** Where the portal does not say, a measured question has no list: its reading chooses. */
function offersOptions(question: QuestionLog): boolean {
  if (question.completed) return false;
  return question.showOptions ?? (!readingOf(question) && offeredOptions(question).length > 0);
}
