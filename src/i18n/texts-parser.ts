import { Injectable } from '@angular/core';
import { TranslateDefaultParser } from '@ngx-translate/core';
import { choosePlurals } from './plurals';

type Interpolation = Parameters<TranslateDefaultParser['interpolate']>;

/** Chooses singular or plural before the parameters go in, so that outside text is never read as a pattern. */
@Injectable()
export class TextsParser extends TranslateDefaultParser {
  override interpolate(...[text, parameters, context]: Interpolation): string | undefined {
    const chosen = typeof text === 'string' ? choosePlurals(text, parameters) : text;
    return super.interpolate(chosen, parameters, context);
  }
}
