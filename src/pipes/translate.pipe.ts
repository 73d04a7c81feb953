import { Pipe, PipeTransform } from '@angular/core';
import { text, TextParams } from '@app/common/text';

/**
 * `{{ 'common.save' | translate }}`. The pipe of ngx-translate makes a signal for each text, which a page with a
 * hundred of them pays for when it opens. Like it, this one is impure: the view follows a change of language.
 */
@Pipe({ name: 'translate', pure: false })
export class TranslatePipe implements PipeTransform {
  transform(key: string, params?: TextParams): string {
    return text(key, params);
  }
}
