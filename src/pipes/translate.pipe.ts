import { Pipe, PipeTransform } from '@angular/core';
import { text, TextParams } from '@app/common/text';

/**
 * `{{ 'common.save' | translate }}`. The pipe of ngx-translate creates a signal for each text, which slows down the
 * opening of a page with many texts. Like it, this one is impure, so that the view follows a change of language.
 */
@Pipe({ name: 'translate', pure: false })
export class TranslatePipe implements PipeTransform {
  transform(key: string, params?: TextParams): string {
    return text(key, params);
  }
}
