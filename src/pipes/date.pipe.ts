import { inject, Injector, PipeTransform } from '@angular/core';
import { DateValue, writeDate } from '@app/common/dates/display';
import { isValidDate, readDate } from '@app/common/dates/reading';
import { getTimeFormatLanguage, isDayFirstUser } from '@app/common/locale-formats';
import type { PipeErrorReport } from '@app/domain/session/operations';
import { AuthService } from '@app/providers/session/auth.service';

export type Shown = DateValue | null | undefined;

/**
 * Shows a date by the user's pattern. What is empty shows nothing; what cannot be read shows nothing either, and the
 * portal is told.
 */
export abstract class DatePipe implements PipeTransform {
  private readonly injector = inject(Injector);

  protected abstract pattern(date: DateValue): string;

  /** The date of a text. A caller's own pattern comes with a text in the standard form. */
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
