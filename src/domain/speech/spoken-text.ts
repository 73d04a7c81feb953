/** A request to the text-to-speech service. */
export interface SpeechSynthesisRequest {
  OutputFormat: 'mp3';
  /** The text as SSML. */
  Text: string;
  TextType: 'ssml';
  VoiceId: string;
  LanguageCode: string;
}

export interface Voices {
  english: string;
  spanish: string;
}

/** The request to speak a text, which may contain markup. */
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
