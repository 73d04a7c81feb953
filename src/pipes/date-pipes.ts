/* eslint-disable @angular-eslint/use-pipe-transform-interface -- the base class implements it */
import { Pipe } from '@angular/core';
import { configurationText } from '@app/common/app-state';
import { isToday } from '@app/common/dates/calendar';
import { DateValue, formatDateWithFormat } from '@app/common/dates/display';
import { parseDateTime } from '@app/common/dates/reading';
import {
  datePattern,
  getTimeOnlyFormat,
  isDayFirstUser,
  monthAndDayPattern,
  monthDayPattern,
} from '@app/common/locale-formats';
import { DatePipe, Shown } from './date.pipe';

/** Each comment below shows what the pipe makes of Friday, January 5, 2024, 14:05, in American formats. */

const shortDay = (pattern: string): string => pattern.replace('dd', 'd');
/**
 * A day-first user gets the 12-hour clock regardless of the locale's own time format, so 14:05
 * reads 02:05 PM.
 */
const time = (): string => (isDayFirstUser() ? 'hh:mm a' : getTimeOnlyFormat());

/** 01/05/2024 */
@Pipe({ name: 'dateonly' })
export class DateOnlyPipe extends DatePipe {
  /**
   * Holds the function and not its result, so the pattern is looked up at each transform and a
   * change of locale or user takes effect on a pipe that already exists.
   */
  protected readonly pattern = datePattern;
}

/** 01/05/24 */
@Pipe({ name: 'dateonlyyearshort' })
export class DateOnlyYearShortPipe extends DatePipe {
  /**
   * 'MM/dd/yyyy' becomes 'MM/dd/yy', and a day-first 'dd/MM/yyyy' becomes 'dd/MM/yy'.
   */
  protected readonly pattern = () => datePattern().replace('yyyy', 'yy');
}

/** Fri, 01/05/2024 */
@Pipe({ name: 'datewithweek' })
export class DateWithWeekPipe extends DatePipe {
  protected readonly pattern = () => `EEE, ${datePattern()}`;
}

/** Jan 05,2024 */
@Pipe({ name: 'datewithmonth' })
export class DateWithMonthPipe extends DatePipe {
  protected readonly pattern = () => `${monthDayPattern()},yyyy`;
}

/** Jan 05 */
@Pipe({ name: 'monthday' })
export class MonthDayPipe extends DatePipe {
  protected readonly pattern = monthDayPattern;
}

/** Jan 5 */
@Pipe({ name: 'monthdaywithoutyear' })
export class MonthDayWithoutYearPipe extends DatePipe {
  /**
   * 'MMM dd' becomes 'MMM d', which drops the leading zero: Jan 05 turns into Jan 5. From the 10th
   * on the two look the same.
   */
  protected readonly pattern = () => shortDay(monthDayPattern());
}

/** 01/05 */
@Pipe({ name: 'monthdaywithline' })
export class MonthDayWithLinPipe extends DatePipe {
  protected readonly pattern = monthAndDayPattern;
}

/** Fri, 01/05 */
@Pipe({ name: 'dateweekwithoutyearshort' })
export class DateWeekWithoutYearShortPipe extends DatePipe {
  protected readonly pattern = () => `EEE, ${monthAndDayPattern()}`;
}

/** 2024 */
@Pipe({ name: 'yearonly' })
export class YearOnlyPipe extends DatePipe {
  protected readonly pattern = () => 'yyyy';
}

/** Fri */
@Pipe({ name: 'weekonly' })
export class WeekOnlyPipe extends DatePipe {
  protected readonly pattern = () => 'EEE';
}

/** For pipes whose texts include a time. */
abstract class DateTimePipe extends DatePipe {
  /**
   * A text that comes with a pattern is passed on unread, as in the base class. Otherwise
   * parseDateTime takes the place of readDate, because the time in the text is needed too.
   */
  protected override read(text: string, pattern?: string): DateValue {
    return pattern ? text : parseDateTime(text);
  }
}

/** Fri, Jan 5 */
@Pipe({ name: 'dateweekwithoutyear' })
export class DateWeekWithoutYearPipe extends DateTimePipe {
  /**
   * Shows no time itself, but its texts are still read as date and time.
   */
  protected readonly pattern = () => `EEE, ${shortDay(monthDayPattern())}`;
}

/** 01/05/2024 02:05 PM */
@Pipe({ name: 'datetime' })
export class DateTimeFormatPipe extends DateTimePipe {
  protected readonly pattern = () => `${datePattern()} ${time()}`;
}

/** Jan 5, 02:05 PM */
@Pipe({ name: 'datetimewithoutyear' })
export class DateTimeWithoutYearPipe extends DateTimePipe {
  protected readonly pattern = () => `${shortDay(monthDayPattern())}, ${time()}`;
}

/** 01/05, 02:05 PM */
@Pipe({ name: 'datetimewithoutyearusetime' })
export class DateTimeWithoutYearUseTimePipe extends DateTimePipe {
  protected readonly pattern = () => `${monthAndDayPattern()}, ${time()}`;
}

/** Fri, Jan 5 02:05 PM. The locale's formats take precedence over the user's day-first setting. */
@Pipe({ name: 'datetimewithweek' })
export class DateTimeWithWeekPipe extends DateTimePipe {
  protected readonly pattern = () => {
    // An empty setting counts as missing, hence || and not ??. Only then does monthDayPattern
    // decide, which puts the day first for users who want that.
    const day = configurationText('MONTH_DAY_FORMAT') || monthDayPattern();
    return `EEE, ${shortDay(day)} ${configurationText('TIME_ONLY_FORMAT') || time()}`;
  };
}

/** 02:05 PM today, 01/05 02:05 PM on any other day. */
@Pipe({ name: 'chattime' })
export class ChatTimeFormatPipe extends DatePipe {
  /**
   * The one pattern here that depends on the date, which the base class passes in after reading
   * it. Today is judged at the moment of the call, so a text already drawn does not change at
   * midnight by itself.
   */
  protected readonly pattern = (date: DateValue) =>
    isToday(new Date(date), new Date()) ? getTimeOnlyFormat() : `${monthAndDayPattern()} ${time()}`;

  /**
   * Takes dates and numbers only. A text gives an empty result even if it is a readable date such
   * as 01/05/2024, and nothing is reported.
   */
  override transform(value: Shown, pattern?: string): string {
    return typeof value === 'string' ? '' : super.transform(value, pattern);
  }
}

/** January */
@Pipe({ name: 'monthnamefull' })
export class MonthNameFullPipe {
  /**
   * Stands outside DatePipe, so its check for empty values, its error report and a caller's
   * pattern do not apply here. What a missing date gives is up to formatDateWithFormat.
   */
  transform(date: Shown): string {
    return capitalized(formatDateWithFormat(date, 'MMMM'));
  }
}

/** Jan */
@Pipe({ name: 'monthnameshort' })
export class MonthNameShortPipe {
  transform(date: Shown): string {
    return capitalized(formatDateWithFormat(date, 'MMM'));
  }
}

/** Spanish month names are in lower case. */
function capitalized(name: string): string {
  // 'enero' becomes 'Enero'. An empty name stays empty, since charAt and slice both accept it.
  return name.charAt(0).toUpperCase() + name.slice(1);
}
