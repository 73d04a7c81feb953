import { formatIonDate, parseIonDate } from '@app/common/dates/control-texts';
import { formatDate } from '@app/common/dates/display';
import { parseDate } from '@app/common/dates/reading';
import { getItemsByIds } from '@app/common/records';
import type { Choice } from '@app/domain/session/choice';
import type { QueryReportParam } from './report';

export type ParamControl = 'readOnly' | 'text' | 'date' | 'one' | 'several';

/** The value of a control: typed text, a day as text of the date control, or the selected values. */
export type ParamValue = Choice['value'] | Choice['value'][];

/** Reads and writes the values of a report's parameters. Each kind of report stores them in other fields. */
export interface ParamFields {
  read(param: QueryReportParam): ParamValue;
  /** Returns a copy to send, with the form's value. */
  write(param: QueryReportParam, value: ParamValue): QueryReportParam;
}

const DATE = 1;
/** The control for each parameter type. */
const CONTROLS: ParamControl[] = ['text', 'date', 'text', 'one', 'several', 'readOnly', 'readOnly'];

/** The control of a parameter; undefined for an unknown type. */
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

/** The parameters of time and attendance reports, which have a field for each kind of value. */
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

/** The selected values that the list still has. Others are not shown, so they must not be sent. */
function offered({ items }: QueryReportParam, chosen: ParamValue): string[] {
  return getItemsByIds(items, chosen)
    .map(({ value }) => String(value))
    .filter(Boolean);
}
