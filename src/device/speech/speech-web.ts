/*
 * Wraps the browser's speech recognition so that callers can use it like the Capacitor plug-in.
 * Each `start` makes a new recognition object, whose callbacks become the events `listeningState`
 * and `partialResults`. What is heard reaches callers only through these events, as `start` itself
 * resolves with an empty object. `stop` acts on the object that the last successful `start` kept.
 */
import { WebPlugin } from '@capacitor/core';
import type { SpeechRecognitionStartOptions } from '@capgo/capacitor-speech-recognition';

/** The browser's own speech recognition; TypeScript has no types for it yet. */
interface BrowserRecognition {
  lang: string;
  continuous: boolean;
  interimResults: boolean;
  onstart: () => void;
  onend: () => void;
  onresult: (event: { results: SpeechRecognitionResultList }) => void;
  start(): void;
  stop(): void;
}

type Recognitions = Partial<
  Record<'SpeechRecognition' | 'webkitSpeechRecognition', new () => BrowserRecognition>
>;

/** Gives the browser's speech recognition the interface of the phone's plug-in. */
class BrowserSpeech extends WebPlugin {
  private recognition?: BrowserRecognition;

  async available() {
    return { available: !!recognitionClass() };
  }

  async checkPermissions() {
    // The answer is fixed, so a caller that checks first goes on to `requestPermissions`, which
    // finds out the real one.
    return { speechRecognition: 'prompt' as const };
  }

  /** The browser asks the user, or remembers their last answer. */
  async requestPermissions() {
    try {
      const microphone = await navigator.mediaDevices.getUserMedia({ audio: true });
      // Only the permission is wanted here; tracks left running would keep the microphone in use.
      microphone.getTracks().forEach((track) => track.stop());
      return { speechRecognition: 'granted' as const };
    } catch {
      return { speechRecognition: 'denied' as const };
    }
  }

  async start({ language = '' }: SpeechRecognitionStartOptions = {}) {
    const Recognition = recognitionClass();
    if (!Recognition) throw this.unavailable('This browser recognizes no speech.');
    const recognition = new Recognition();
    recognition.lang = language;
    recognition.continuous = true;
    recognition.interimResults = true;
    recognition.onstart = () => this.notifyListeners('listeningState', { status: 'started' });
    recognition.onend = () => this.notifyListeners('listeningState', { status: 'stopped' });
    recognition.onresult = ({ results }) => {
      // `results` covers the whole session, not just the latest words: 'good' and ' day' give
      // 'good day', which replaces the text sent before.
      const text = [...results].map(([likeliest]) => likeliest.transcript).join('');
      this.notifyListeners('partialResults', { matches: [text] });
    };
    recognition.start();
    this.recognition = recognition;
    return {};
  }

  async stop(): Promise<void> {
    this.recognition?.stop();
  }
}

function recognitionClass(): (new () => BrowserRecognition) | undefined {
  const { SpeechRecognition, webkitSpeechRecognition } = window as Recognitions;
  return SpeechRecognition ?? webkitSpeechRecognition;
}

export const SpeechRecognition = new BrowserSpeech();
