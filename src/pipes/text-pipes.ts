import { Pipe, PipeTransform } from '@angular/core';
import { plainText } from '@app/common/plain-text';
import { text } from '@app/common/text';

type Text = string | null | undefined;

/** JS, of "Smith, John (Store 12)". */
@Pipe({ name: 'nameabbreviations' })
export class NameAbbreviationsPipe implements PipeTransform {
  transform(name: Text): string {
    const letters = textOf(name)
      .replace(/\([^)]*\)/g, '')
      .replace(/\b\d\w*/g, '')
      // Separates accents from their letters, so that "Álvarez" keeps its A.
      .normalize('NFD')
      .replace(/[^A-Za-z,]/g, '');
    return initials(letters.split(',')).toUpperCase();
  }
}

/** SJ, of "John Smith". */
@Pipe({ name: 'nameabbreviationsblank' })
export class NameAbbreviationsBlankPipe implements PipeTransform {
  transform(name: Text): string {
    return initials(textOf(name).split(' '));
  }
}

/** "7h 30m ", of 7.5. */
@Pipe({ name: 'hoursabbreviate' })
export class HoursAbbreviatePipe implements PipeTransform {
  transform(hours: number | Text): string {
    const total = Math.round(Number(hours ?? 0) * 60) || 0;
    const minutes = total % 60;
    return `${Math.trunc(total / 60)}h ${minutes > 0 ? `${minutes}m ` : ''}`;
  }
}

/** "2d 3h 15m", of "2 Days 3 Hours 15 Minutes". An argument drops line breaks and tabs too. */
@Pipe({ name: 'timestrabbreviate' })
export class TimeStrAbbreviatePipe implements PipeTransform {
  transform(duration: Text, anySpace?: unknown): string {
    return textOf(duration)
      .replace(anySpace ? /\s/g : / /g, '')
      .replace(/D(ay|ía)s?/g, 'd ')
      .replace(/Ho(ur|ra)s?/g, 'h ')
      .replace(/Minut[eo]s?/g, 'm');
  }
}

/** The text with its first "Day" in the user's language. */
@Pipe({ name: 'daystr' })
export class DayStrPipe implements PipeTransform {
  transform(value: Text, replacement?: string): string {
    const day = replacement ?? text('schedule.timeoff.Day');
    return textOf(value).replace('Day', () => day);
  }
}

/** 36.3, of 36.25. A sensor without a reading shows none: zero degrees would be one. */
@Pipe({ name: 'temformat' })
export class TemFormatPipe implements PipeTransform {
  transform(temperature: number | Text): string {
    const isMissing =
      temperature === null || temperature === '' || Number.isNaN(Number(temperature));
    return isMissing ? '' : Number(temperature).toFixed(1);
  }
}

/** Removes all tags except those whose names begin with one of the given names. */
@Pipe({ name: 'stripTags' })
export class StripTagsPipe implements PipeTransform {
  transform(text: Text, ...kept: string[]): string {
    return textOf(text).replace(/<\/?([^>]*)>/g, (tag, name: string) =>
      kept.some((start) => name.startsWith(start)) ? tag : '',
    );
  }
}

/** The text that the portal's markup shows. */
@Pipe({ name: 'plainText' })
export class PlainTextPipe implements PipeTransform {
  transform(markup: Text): string {
    return plainText(markup);
  }
}

/** Pipes that are chosen by name can get a value of any type. */
function textOf(value: unknown): string {
  return typeof value === 'string' ? value : '';
}

/** The first letter of each word, the last word's first. */
function initials(words: string[]): string {
  return words
    .map((word) => word.trim().charAt(0))
    .reverse()
    .join('');
}
