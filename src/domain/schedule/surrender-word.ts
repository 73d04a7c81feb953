/*
 * Picks the label for surrendering a shift: a configured word in the user's language, or else the
 * app's own text.
 */
import { configurationText } from '@app/common/app-state';
import { text } from '@app/common/text';

/** The company's word for surrendering a shift. */
export function surrenderWord(): string {
  return ownWord() || text('schedule.surrender');
}

function ownWord(): string | undefined {
  const language = configurationText('language');
  try {
    const words = JSON.parse(configurationText('MOBILE_SURRENDER_BUTTON_NAME'));
    return ['en', 'es'].includes(language) ? words[language] : undefined;
  } catch {
    // Malformed JSON and a JSON null both end here, so the caller falls back to the translation.
    return undefined;
  }
}
