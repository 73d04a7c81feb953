import type { SpeechRecognitionPlugin } from '@capgo/capacitor-speech-recognition';
import { appState } from '@app/common/app-state';
import { platform } from '@app/device/platform';

export interface Hearing {
  /** What was said so far, as the recogniser understands it by now, the likeliest text first. */
  onMatches(matches: string[]): void;
  /** The recogniser has stopped, by itself or as it was told. */
  onEnd(): void;
}

/** What the app needs of a recogniser. */
export type Recogniser = Pick<
  SpeechRecognitionPlugin,
  'available' | 'checkPermissions' | 'requestPermissions' | 'start' | 'stop' | 'addListener'
>;

const MAX_RESULTS = 5;
const LANGUAGES: Partial<Record<string, string>> = { 'en-UK': 'en-GB', 'es-MX': 'es-MX' };

let recogniser: Promise<{ SpeechRecognition: Recogniser }> | undefined;
let hearing: Hearing | undefined;
/** An earlier session can report its end when the next one is already asked for. */
let hasStarted = false;

/** The device's speech recogniser. It has one microphone: whoever starts last hears it. */
export const speech = {
  async isAvailable(): Promise<boolean> {
    try {
      const { SpeechRecognition } = await load();
      return (await SpeechRecognition.available()).available;
    } catch {
      return false;
    }
  },

  /** Asks the user where nobody has yet. */
  async isPermitted(): Promise<boolean> {
    const { SpeechRecognition } = await load();
    const { speechRecognition } = await SpeechRecognition.checkPermissions();
    if (speechRecognition === 'granted') return true;
    return (await SpeechRecognition.requestPermissions()).speechRecognition === 'granted';
  },

  /**
   * Listens. The system's own popup tells nothing before its end: then the matches come with the promise, which rejects
   * when the user has closed the popup.
   */
  async start(listener: Hearing, { popup = false } = {}): Promise<string[]> {
    const { SpeechRecognition } = await load();
    hearing = listener;
    hasStarted = false;
    const heard = await SpeechRecognition.start({
      language: LANGUAGES[appState.local] ?? 'en-US',
      maxResults: MAX_RESULTS,
      partialResults: true,
      popup,
    });
    return heard?.matches ?? [];
  },

  async stop(): Promise<void> {
    const { SpeechRecognition } = await load();
    await SpeechRecognition.stop();
  },
};

function load(): Promise<{ SpeechRecognition: Recogniser }> {
  return (recogniser ??= connect().catch((error: unknown) => {
    recogniser = undefined;
    throw error;
  }));
}

/** Gives the module, not the plug-in in it: that would answer to `then`. */
async function connect(): Promise<{ SpeechRecognition: Recogniser }> {
  const plugIn: { SpeechRecognition: Recogniser } = platform.isNative
    ? await import('@capgo/capacitor-speech-recognition')
    : await import('./speech-web');
  await Promise.all([
    plugIn.SpeechRecognition.addListener('partialResults', ({ matches }) => {
      if (matches?.length) hearing?.onMatches(matches);
    }),
    plugIn.SpeechRecognition.addListener('listeningState', ({ status }) => {
      if (status === 'started') hasStarted = true;
      else if (status === 'stopped' && hasStarted) hearing?.onEnd();
    }),
  ]);
  return plugIn;
}
