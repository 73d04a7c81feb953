/** What the speech service is asked to say. */
export interface SpeechSynthesisRequest {
  OutputFormat: 'mp3';
  /** The text in the mark-up of speech, SSML. */
  Text: string;
  TextType: 'ssml';
  VoiceId: string;
  LanguageCode: string;
}

export interface Voices {
  english: string;
  spanish: string;
}

/** The texts that users are answered with may hold mark-up of their own. */
export function speechSynthesisRequest(
  text: string,
  locale: string,
  { english, spanish }: Voices,
): SpeechSynthesisRequest {
  const isSpanish = locale === 'es-MX';
  return {
    OutputFormat: 'mp3',
    Text: `<speak>${text}</speak>`,
    TextType: 'ssml',
    VoiceId: isSpanish ? spanish : english,
    LanguageCode: isSpanish ? 'es-US' : 'en-US',
  };
}
