/*
 * Speaks one text at a time, as audio fetched from a service or with the browser's speech
 * synthesis. Both ways put a function into the shared stop variable that ends their own speech,
 * and speak calls the previous one before it starts anything new.
 */
import { BuildConfig } from '@app/common/build-config';
import type { SpeechSynthesisRequest } from '@app/domain/speech/spoken-text';

/** Stops the current speech. */
let stop: (() => void) | undefined;

/**
 * Speaks through the speech service that the build names, or else with the device's own voice. Resolves with false when
 * it was stopped before the end.
 */
export async function speak(request: SpeechSynthesisRequest): Promise<boolean> {
  stopSpeaking();
  return BuildConfig.speech_service_url ? playSpeech(request) : speakWithDeviceVoice(request);
}

export function stopSpeaking(): void {
  stop?.();
  stop = undefined;
}

async function playSpeech(request: SpeechSynthesisRequest): Promise<boolean> {
  const stopped = new AbortController();
  stop = () => stopped.abort();
  // While the request runs, a stop aborts it; once there is a sound, stop is replaced by a
  // function that pauses it.
  const response = await fetch(BuildConfig.speech_service_url, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', 'X-Api-Key': BuildConfig.speech_service_key },
    body: JSON.stringify(request),
    signal: stopped.signal,
  });
  // An HTTP error does not make fetch reject, so the status is checked here.
  if (!response.ok) throw new Error(`The speech service answers ${response.status}.`);
  const address = URL.createObjectURL(await response.blob());
  const sound = new Audio(address);
  const ended = new Promise<boolean>((resolve, reject) => {
    sound.onended = () => resolve(true);
    // A pause fires no ended event, so the promise is resolved here.
    stop = () => {
      sound.pause();
      resolve(false);
    };
    sound.play().catch(reject);
  });
  // The address keeps the audio in memory until it is revoked, whether the sound ended, was
  // stopped or failed.
  return ended.finally(() => URL.revokeObjectURL(address));
}

function speakWithDeviceVoice({ Text, LanguageCode }: SpeechSynthesisRequest): Promise<boolean> {
  const voice = window.speechSynthesis as SpeechSynthesis | undefined;
  if (!voice) return Promise.reject(new Error('The device has no voice.'));
  // Replaces markup with spaces, so that words stay apart: "one<break/>two" becomes "one two".
  const utterance = new SpeechSynthesisUtterance(Text.replace(/<[^>]*>/g, ' '));
  utterance.lang = LanguageCode;
  return new Promise((resolve, reject) => {
    utterance.onend = () => resolve(true);
    utterance.onerror = ({ error }) => reject(new Error(error));
    stop = () => {
      // Resolves before cancel, which can raise an error event: the first outcome counts, so a
      // stop does not become a failure.
      resolve(false);
      voice.cancel();
    };
    voice.speak(utterance);
  });
}
