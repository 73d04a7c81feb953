import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import { appState } from '@app/common/app-state';
import { translateCommonLabels } from '@app/common/common-label';
import { updateLanguage } from '@app/common/option-lists';
import { text } from '@app/common/text';

const DEFAULT_FILE = 'en-US';

/** The texts on the screen: the translation file in use, and what the portal says in words of its own. */
@Injectable({ providedIn: 'root' })
export class LanguageService {
  private readonly translate = inject(TranslateService);
  private readonly portalTexts = new Map<string, Record<string, string>>();

  /** Switches to a translation file; resolves when its texts can be shown. */
  async use(file: string | undefined): Promise<void> {
    const supported = file && appState.supportMobileFiles.includes(file);
    if (file && !supported) console.log(`${file} is not supported.`);
    const chosen = supported ? file : DEFAULT_FILE;
    try {
      await firstValueFrom(this.translate.use(chosen));
      this.addPortalTexts(chosen);
    } catch (error) {
      console.error(`No texts for ${chosen}:`, error);
    }
    document.documentElement.lang = chosen.replace('UK', 'GB');
  }

  /** Lays the portal's own texts over those of a file, now or when it is loaded. */
  override(file: string, texts: Record<string, string>): void {
    this.portalTexts.set(file, { ...this.portalTexts.get(file), ...texts });
    this.addPortalTexts(file);
  }

  /** Takes the fixed texts of `CommonLabel` and the option lists from the language in use. */
  updateLabels(language: string): void {
    translateCommonLabels(text);
    updateLanguage(language || 'en');
  }

  private addPortalTexts(file: string): void {
    const texts = this.portalTexts.get(file);
    // A file that is not loaded yet takes them when it is: with some texts in place it would count as loaded.
    if (texts && this.translate.getTranslations(file))
      this.translate.setTranslation(file, texts, true);
  }
}
