/* eslint-disable @angular-eslint/use-pipe-transform-interface -- the base class implements it */
import { Pipe, PipeTransform } from '@angular/core';
import { configurationText } from '@app/common/app-state';
import { DateValue, formatDateWithFormat } from '@app/common/dates/display';
import { applyMobileTimeMeridiem } from '@app/common/dates/meridiem';
import { readClockTime } from '@app/common/dates/reading';
import { getTimeOnlyFormat, hasLongMeridiem } from '@app/common/locale-formats';
import { DatePipe, Shown } from './date.pipe';

/** Each comment below shows what the pipe makes of 14:05, in American formats. */

/** 02:05 PM */
@Pipe({ name: 'timeonly' })
export class TimeOnlyFormatPipe extends DatePipe {
  protected readonly pattern = getTimeOnlyFormat;

  protected override read(text: string, pattern?: string): DateValue {
    return readClockTime(text, pattern);
  }
}

/** 14:05 */
@Pipe({ name: 'timeonly24' })
export class TimeOnly24FormatPipe extends DatePipe {
  protected readonly pattern = () => 'HH:mm';
  protected override readonly read = readClockTime;
}

/** 2:05p: how a time is shown wherever no other format is required. In code: `shortTime`. */
@Pipe({ name: 'apstr' })
export class APStrPipe extends TimeOnlyFormatPipe {
  override transform(value: Shown, pattern?: string): string {
    const time = super.transform(value, pattern);
    return applyMobileTimeMeridiem(time.replace(/^0/, '').replace(' ', ''));
  }
}

/** 9:00a - 5:30p, of a text such as "09:00 AM - 05:30 PM". */
@Pipe({ name: 'apstrwithrange' })
export class APStrWithRangePipe extends APStrPipe {
  override transform(value: Shown, pattern?: string): string {
    if (!value) return '';
    const [start, end = ''] = String(value).split('-');
    return `${super.transform(start, pattern)} - ${super.transform(end, pattern)}`;
  }
}

const TIME_ALONE = /^\d{1,2}:\d{2}(:\d{2})?(:\d{3})?\s*(AM|PM|am|pm|a|p)?$/;

/**
 * 02:05p, of a text that ends in a time. With a 24-hour clock, a time without other text becomes 14:05, and any other
 * text stays as it is. "compact" puts a space before the meridiem; any other argument replaces it.
 */
@Pipe({ name: 'ampmfortimeonly' })
export class AmPmForTimeOnlyPipe implements PipeTransform {
  transform(value: unknown, argument?: string): string {
    const text = String(value ?? '').trim();
    const pattern = configurationText('TIME_ONLY_FORMAT');
    if (pattern.includes('H')) {
      return (TIME_ALONE.test(text) && formatDateWithFormat(readClockTime(text), pattern)) || text;
    }
    if (argument && argument !== 'compact') return text.replace(/[AP]M$/, () => argument);
    const short = shortMeridiem(text);
    return argument ? short.replace(/ *([ap])m$/, ' $1') : short;
  }
}

@Pipe({ name: 'ampmstr' })
export class AmPmStrPipe extends AmPmForTimeOnlyPipe {}

/** 09:30, of a text such as "2024-01-05 09:30". */
@Pipe({ name: 'timeonlyforschedule' })
export class TimeOnlyForSchedulePipe implements PipeTransform {
  transform(value: string | null | undefined): string {
    return typeof value === 'string' ? value.slice('2024-01-05 '.length) : '';
  }
}

function shortMeridiem(text: string): string {
  const short = text.replace(/ ?([AP])M$/, (_, letter: string) => letter.toLowerCase());
  return hasLongMeridiem() ? short.replace(/[ap]$/, '$&m') : short;
}
