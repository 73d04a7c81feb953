import { inject, Injector, PipeTransform } from '@angular/core';
import { DateValue, writeDate } from '@app/common/dates/display';
import { isValidDate, readDate } from '@app/common/dates/reading';
import { getTimeFormatLanguage, isDayFirstUser } from '@app/common/locale-formats';
import type { PipeErrorReport } from '@app/domain/session/operations';
import { AuthService } from '@app/providers/session/auth.service';

export type Shown = DateValue | null | undefined;

/**
 * Formats a date by the user's pattern. Empty and unreadable values show nothing; unreadable ones are also reported to
 * the portal.
 */
export abstract class DatePipe implements PipeTransform {
  private readonly injector = inject(Injector);

  protected abstract pattern(date: DateValue): string;

  /** Reads a date text. Callers that give a pattern of their own also give the text in ISO format. */
  protected read(text: string, pattern?: string): DateValue {
    return pattern ? text : readDate(text);
  }

  transform(value: Shown, pattern?: string): string {
    if (isEmpty(value)) return '';
    let date = value;
    let format = pattern;
    try {
      if (typeof value === 'string') date = this.read(value, pattern);
      format ??= this.pattern(date);
      return writeDate(date, format);
    } catch (error) {
      this.report({
        inputValue: String(value),
        patternStr: pattern ?? null,
        transformedValue: null,
        enableValue: isDayFirstUser(),
        format: format ?? null,
        language: getTimeFormatLanguage(),
        parsedDateValue: String(date),
        errorMessage: describe(error),
      });
      return '';
    }
  }

  private report(failure: PipeErrorReport): void {
    console.error('A date could not be shown:', failure);
    this.injector.get(AuthService).logAppError(failure);
  }
}

function isEmpty(value: Shown): value is null | undefined {
  if (typeof value === 'string') return !value.trim();
  return !value || (value instanceof Date && !isValidDate(value));
}

function describe(error: unknown): string {
  const { message, stack = '' } = error instanceof Error ? error : new Error(String(error));
  return JSON.stringify(message) + stack;
}
