/** Plays the phone's speech recogniser: it hears what `say` is given, while the app listens. */
export class SimulatedSpeech {
  isAvailable = true;
  /** Whether the app may use the microphone. */
  isAllowed = true;
  isListening = false;
  /** The system's own popup tells the app nothing before its end. */
  private popup?: { resolve(heard: { matches: string[] }): void; reject(error: Error): void };

  constructor(private readonly emit: (event: string, detail: unknown) => void) {}

  /** What the phone answers to the plug-in. */
  readonly answers = {
    available: () => ({ available: this.isAvailable }),
    checkPermissions: () => ({ speechRecognition: 'prompt' }),
    requestPermissions: () => ({ speechRecognition: this.isAllowed ? 'granted' : 'denied' }),
    start: (options: { popup: boolean }) => {
      this.isListening = true;
      this.emit('listeningState', { status: 'started' });
      if (!options.popup) return {};
      return new Promise((resolve, reject) => (this.popup = { resolve, reject }));
    },
    stop: () => this.end(),
  };

  /** Somebody speaks near the phone. It understands the words one after the other. */
  say(text: string): void {
    if (!this.isListening) return;
    if (this.popup) {
      this.popup.resolve({ matches: [text] });
      this.end();
      return;
    }
    const words = text.split(' ');
    words.forEach((_word, index) =>
      this.emit('partialResults', { matches: [words.slice(0, index + 1).join(' ')] }),
    );
  }

  private end(): void {
    if (!this.isListening) return;
    this.isListening = false;
    this.popup?.reject(new Error('Nothing was said.'));
    this.popup = undefined;
    this.emit('listeningState', { status: 'stopped' });
  }
}
