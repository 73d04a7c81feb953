import { isBlank } from '@app/common/blank';
import { isNullOrEmpty } from '@app/common/records';
import {
  type QuestionFormat,
  QuestionFormatType as Format,
  type QuestionLog,
  type QuestionOption,
} from '@app/domain/tasks/question-log';
import { isSingleOptionCheckbox, offeredOptions } from './options';
import { formatOf, hasFormat } from './question-tree';
import { awaitsEvaluation, isNumericPerformFormat } from './readings';
import { isDateQuestion, type RuleProfile, TASK_RULES } from './rule-profile';

/** The position of a question, which changes some details of its control. */
export type Place = 'main' | 'sub' | 'product' | 'cell';

export type Control =
  'select' | 'radios' | 'checkbox' | 'multiSelect' | 'date' | 'typed' | 'information';

type ControlRule = (
  question: QuestionLog,
  place: Place,
  profile: RuleProfile,
) => Control | undefined;

const NO_CONTROL: ControlRule = () => undefined;
const TYPED: ControlRule = () => 'typed';
const RADIOS: ControlRule = () => 'radios';

const SCANNED_OR_CHOSEN: ControlRule = (question, place, { offersList = offersOptions }) =>
  place !== 'cell' && offersList(question, place) ? 'select' : undefined;

const CONTROLS: Record<QuestionFormat, ControlRule> = {
  [Format.GROUP]: NO_CONTROL,
  [Format.BARCODE_GROUP]: NO_CONTROL,
  [Format.DROPDOWN]: (question, place, { offersList = offersOptions }) =>
    place === 'cell' || place === 'product' || offersList(question, place) ? 'select' : undefined,
  [Format.UPC]: SCANNED_OR_CHOSEN,
  [Format.DROPDOWN_TEMPLATE]: SCANNED_OR_CHOSEN,
  [Format.RADIO]: RADIOS,
  [Format.SINGLE_CHOICE]: RADIOS,
  [Format.MULTIPLE_CHOICE]: (question, _, { hasMultiSelectSheet }) =>
    isSingleOptionCheckbox(question) || !hasMultiSelectSheet ? 'checkbox' : 'multiSelect',
  [Format.INPUT]: (question, _, profile) => (isDateQuestion(question, profile) ? 'date' : 'typed'),
  [Format.VALUE]: TYPED,
  [Format.LONG_TEXT]: TYPED,
  [Format.INFORMATION]: ({ valueList, triggerValuePhotoUrlList }) =>
    isBlank(valueList) && !triggerValuePhotoUrlList?.length ? undefined : 'information',
};

/** The control for the answer. A button for a reading or a scan may be shown in addition. */
export function controlOf(
  question: QuestionLog,
  place: Place,
  profile = TASK_RULES,
): Control | undefined {
  const format = formatOf(question);
  return format && CONTROLS[format](question, place, profile);
}

/** Whether the answer is measured by a probe or entered on the number pad; undefined for neither. */
export function readingOf(
  question: QuestionLog,
  profile = TASK_RULES,
): 'temperature' | 'number' | undefined {
  if (hasFormat(question, Format.GROUP, Format.BARCODE_GROUP, Format.VALUE)) return undefined;
  if (question.hasTemperatureByTypeValue) return 'temperature';
  return profile.hasNumberPad && isNumericPerformFormat(question) ? 'number' : undefined;
}

/** The measured or entered number, if there is one. */
export function readingFigure(question: QuestionLog, profile = TASK_RULES): string | undefined {
  const figures = {
    temperature: question.temperature,
    number:
      question.showReEnter || awaitsEvaluation(question) ? question.numericAttachmentValue : null,
  };
  const kind = readingOf(question, profile);
  return kind && !isNullOrEmpty(figures[kind]) ? String(figures[kind]) : undefined;
}

/** The options of a radio list. The placeholder is included only if it has a label. */
export function radioOptions(question: QuestionLog): QuestionOption[] {
  const offered = offeredOptions(question);
  return (question.optionList ?? []).filter((one) => offered.includes(one) || !isBlank(one.label));
}

/**
 * Whether the question shows its list of options. By default a question with a reading has none, because the reading
 * selects the option.
 */
function offersOptions(question: QuestionLog): boolean {
  if (question.completed) return false;
  return question.showOptions ?? (!readingOf(question) && offeredOptions(question).length > 0);
}
