import {
  inject,
  Injectable,
  Injector,
  PipeTransform,
  runInInjectionContext,
  Type,
} from '@angular/core';
import * as dates from './date-pipes';
import { HtmlPipe } from './html.pipe';
import * as texts from './text-pipes';
import * as times from './time-pipes';

/** A pipe by its name, with the arguments that follow the value. */
export interface NamedPipe {
  name: string;
  args?: readonly unknown[];
}

const PIPES: Record<string, Type<PipeTransform>> = {
  dateonly: dates.DateOnlyPipe,
  datewithweek: dates.DateWithWeekPipe,
  datetime: dates.DateTimeFormatPipe,
  timeonly: times.TimeOnlyFormatPipe,
  timeonly24: times.TimeOnly24FormatPipe,
  weekonly: dates.WeekOnlyPipe,
  monthday: dates.MonthDayPipe,
  yearonly: dates.YearOnlyPipe,
  datewithmonth: dates.DateWithMonthPipe,
  ampmstr: times.AmPmStrPipe,
  monthdaywithoutyear: dates.MonthDayWithoutYearPipe,
  datetimewithoutyear: dates.DateTimeWithoutYearPipe,
  datetimewithweek: dates.DateTimeWithWeekPipe,
  dateweekwithoutyear: dates.DateWeekWithoutYearPipe,
  dateonlyyearshort: dates.DateOnlyYearShortPipe,
  dateweekwithoutyearshort: dates.DateWeekWithoutYearShortPipe,
  monthdaywithline: dates.MonthDayWithLinPipe,
  html: HtmlPipe,
  striptags: texts.StripTagsPipe,
  nameabbreviations: texts.NameAbbreviationsPipe,
  nameabbreviationsblank: texts.NameAbbreviationsBlankPipe,
  datetimewithoutyearusetime: dates.DateTimeWithoutYearUseTimePipe,
  timeonlyforschedule: times.TimeOnlyForSchedulePipe,
  monthnamefull: dates.MonthNameFullPipe,
  monthnameshort: dates.MonthNameShortPipe,
  temformat: texts.TemFormatPipe,
  chattime: dates.ChatTimeFormatPipe,
  apstr: times.APStrPipe,
  daystr: texts.DayStrPipe,
  apstrwithrange: times.APStrWithRangePipe,
  timestrabbreviate: texts.TimeStrAbbreviatePipe,
  hoursabbreviate: texts.HoursAbbreviatePipe,
};

/** Applies display pipes that are chosen by name while the app runs. */
@Injectable({ providedIn: 'root' })
export class PipeManagerService {
  private readonly injector = inject(Injector);
  private readonly pipes = new Map<string, PipeTransform>();

  transform(value: unknown, name: string, ...args: unknown[]): unknown {
    const pipe = this.pipeOf(name.toLowerCase());
    if (pipe) return pipe.transform(value, ...args);
    console.warn(`Pipe not found: ${name}`);
    return value;
  }

  /** Applies one pipe after the other, each to the result of the one before. */
  applyPipes(value: unknown, pipes: readonly NamedPipe[]): unknown {
    return pipes.reduce(
      (shown, { name, args = [] }) => this.transform(shown, name, ...args),
      value,
    );
  }

  /** Creates a pipe when it is first used: all of them together would delay the first page with a date. */
  private pipeOf(name: string): PipeTransform | undefined {
    if (!this.pipes.has(name) && Object.hasOwn(PIPES, name))
      this.pipes.set(
        name,
        runInInjectionContext(this.injector, () => new PIPES[name]()),
      );
    return this.pipes.get(name);
  }
}
