import { Injectable } from '@angular/core';
import { TranslateLoader, TranslationObject } from '@ngx-translate/core';
import { from, Observable } from 'rxjs';

/** Reads the texts of a language as the build wrote them: one flat record, from whole key to text. */
@Injectable()
export class TextsLoader implements TranslateLoader {
  getTranslation(language: string): Observable<TranslationObject> {
    return from(this.load(language));
  }

  private async load(language: string): Promise<TranslationObject> {
    const response = await fetch(new URL(`assets/i18n/${language}.json`, document.baseURI));
    if (!response.ok) throw new Error(`No texts for ${language}: ${response.status}`);
    return (await response.json()) as TranslationObject;
  }
}
