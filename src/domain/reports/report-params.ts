import { formatIonDate, parseIonDate } from '@app/common/dates/control-texts';
import { formatDate } from '@app/common/dates/display';
import { parseDate } from '@app/common/dates/reading';
import { getItemsByIds } from '@app/common/records';
import type { Choice } from '@app/domain/session/choice';
import type { QueryReportParam } from './report';

export type ParamControl = 'readOnly' | 'text' | 'date' | 'one' | 'several';

/** What a control holds: a typed text, a control text of a day, or the values of chosen items. */
export type ParamValue = Choice['value'] | Choice['value'][];

/** Where a kind of report keeps the values of its parameters. */
export interface ParamFields {
  read(param: QueryReportParam): ParamValue;
  /** A copy for sending, with what the form shows. */
  write(param: QueryReportParam, value: ParamValue): QueryReportParam;
}

const DATE = 1;
/** By the parameter's type. */
const CONTROLS: ParamControl[] = ['text', 'date', 'text', 'one', 'several', 'readOnly', 'readOnly'];

/** None for a type that the app does not know. */
export function paramControl({ userInput, type }: QueryReportParam): ParamControl | undefined {
  return userInput ? CONTROLS[Number(type ?? NaN)] : 'readOnly';
}

/** Query reports have one text for every kind of value. */
export const QUERY_FIELDS: ParamFields = {
  read(param) {
    const value = String(param.value ?? '');
    const control = paramControl(param);
    if (control === 'date') return dayOf(param);
    return control === 'several' ? value.split(',').filter(Boolean) : value;
  },
  write(param, value) {
    switch (paramControl(param)) {
      case 'text':
        return { ...param, value: String(value) };
      case 'date':
        return { ...param, value: displayDay(value) };
      case 'one':
      case 'several':
        return { ...param, value: offered(param, value).join(',') };
      default:
        return param;
    }
  },
};

/** Reports on time and attendance have fields of their own. */
export const TA_FIELDS: ParamFields = {
  read(param) {
    if (Number(param.type) === DATE) return dayOf(param);
    if (paramControl(param) !== 'several') return param.taParamValue ?? '';
    return (param.isNumeric ? param.generalLongList : param.generalStringList) ?? [];
  },
  write(param, value) {
    if (Number(param.type) === DATE) {
      const isChanged = value !== dayOf(param);
      return {
        ...param,
        taParamValue: String(value),
        ...(isChanged && { value: displayDay(value) }),
      };
    }
    switch (paramControl(param)) {
      case 'text':
        return { ...param, taParamValue: String(value) };
      case 'one':
        return { ...param, taParamValue: offered(param, value).join() };
      case 'several':
        return param.isNumeric
          ? { ...param, generalLongList: offered(param, value).map(Number) }
          : { ...param, generalStringList: offered(param, value) };
      default:
        return param;
    }
  },
};

/** Today where the parameter names none. */
function dayOf({ value }: QueryReportParam): string {
  return formatIonDate(parseDate(value));
}

function displayDay(day: ParamValue): string {
  return formatDate(parseIonDate(String(day)));
}

/** A value that the items lack is not shown, so it is not sent. */
function offered({ items }: QueryReportParam, chosen: ParamValue): string[] {
  return getItemsByIds(items, chosen)
    .map(({ value }) => String(value))
    .filter(Boolean);
}
