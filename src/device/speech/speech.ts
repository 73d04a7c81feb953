import type { SpeechRecognitionPlugin } from '@capgo/capacitor-speech-recognition';
import { BehaviorSubject, filter, firstValueFrom } from 'rxjs';
import { appState } from '@app/common/app-state';
import { platform } from '@app/device/platform';

export interface SpeechListener {
  /** The possible texts of what was said so far, the likeliest first. */
  onMatches(matches: string[]): void;
  /** Recognition has ended, by itself or after `stop`. */
  onEnd(): void;
}

/** The part of the plug-in that the app uses. */
export type Recognizer = Pick<
  SpeechRecognitionPlugin,
  'available' | 'checkPermissions' | 'requestPermissions' | 'start' | 'stop' | 'addListener'
>;

const MAX_RESULTS = 5;
const LANGUAGES: Partial<Record<string, string>> = { 'en-UK': 'en-GB', 'es-MX': 'es-MX' };

let recognizer: Promise<{ SpeechRecognition: Recognizer }> | undefined;
let currentListener: SpeechListener | undefined;
/** Who waits for the recognizer, until a newer listener or a stop ends that. */
let nextListener: SpeechListener | undefined;
/** Whether a session is open. It lasts for up to two seconds after a stop, and no other can start meanwhile. */
const isBusy = new BehaviorSubject(false);

/** The device's speech recognition. There is one microphone, so only the last listener gets what is said. */
export const speech = {
  async isAvailable(): Promise<boolean> {
    try {
      const { SpeechRecognition } = await load();
      return (await SpeechRecognition.available()).available;
    } catch {
      return false;
    }
  },

  /** Whether the app may use speech recognition. Asks the user where necessary. */
  async isPermitted(): Promise<boolean> {
    const { SpeechRecognition } = await load();
    const { speechRecognition } = await SpeechRecognition.checkPermissions();
    if (speechRecognition === 'granted') return true;
    return (await SpeechRecognition.requestPermissions()).speechRecognition === 'granted';
  },

  /**
   * Starts to listen. With the system's own popup, the promise brings the matches, and rejects when the user closes the
   * popup.
   */
  async start(listener: SpeechListener, { popup = false } = {}): Promise<string[]> {
    const { SpeechRecognition } = await load();
    nextListener = listener;
    await firstValueFrom(isBusy.pipe(filter((busy) => !busy)));
    if (nextListener !== listener) throw new Error('It was stopped before it could start.');
    currentListener = listener;
    const heard = await SpeechRecognition.start({
      language: LANGUAGES[appState.local] ?? 'en-US',
      maxResults: MAX_RESULTS,
      partialResults: true,
      popup,
    });
    return heard?.matches ?? [];
  },

  async stop(): Promise<void> {
    nextListener = undefined;
    const { SpeechRecognition } = await load();
    await SpeechRecognition.stop();
  },
};

function load(): Promise<{ SpeechRecognition: Recognizer }> {
  return (recognizer ??= connect().catch((error: unknown) => {
    recognizer = undefined;
    throw error;
  }));
}

/** Resolves with the module, not with its plug-in: a promise would call `then` on the plug-in. */
async function connect(): Promise<{ SpeechRecognition: Recognizer }> {
  const plugIn: { SpeechRecognition: Recognizer } = platform.isNative
    ? await import('@capgo/capacitor-speech-recognition')
    : await import('./speech-web');
  await Promise.all([
    plugIn.SpeechRecognition.addListener('partialResults', ({ matches }) => {
      if (matches?.[0]) currentListener?.onMatches(matches);
    }),
    plugIn.SpeechRecognition.addListener('listeningState', ({ status }) => {
      if (status === 'started') isBusy.next(true);
      // A start that was refused reports an end too.
      if (status !== 'stopped' || !isBusy.value) return;
      isBusy.next(false);
      currentListener?.onEnd();
    }),
  ]);
  return plugIn;
}
