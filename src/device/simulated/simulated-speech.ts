/** How long the recognizer works on the last words after a stop. */
const BUSY_MS = 500;

/** Simulates the phone's speech recognition: while the app listens, it recognizes what `say` is given. */
export class SimulatedSpeech {
  isAvailable = true;
  /** Whether the app may use the microphone. */
  isAllowed = true;
  isListening = false;
  /** From a start until the recognizer reports that it has stopped. */
  private isBusy = false;
  /** Set while the system's own popup is open, which reports only its final result. */
  private popup?: { resolve(heard: { matches: string[] }): void; reject(error: Error): void };

  constructor(private readonly emit: (event: string, detail: unknown) => void) {}

  /** What the phone answers to the plug-in. */
  readonly answers = {
    available: () => ({ available: this.isAvailable }),
    checkPermissions: () => ({ speechRecognition: 'prompt' }),
    requestPermissions: () => ({ speechRecognition: this.isAllowed ? 'granted' : 'denied' }),
    start: (options: { popup: boolean }) => {
      if (this.isBusy) throw new Error('Speech recognition is already running.');
      this.isListening = this.isBusy = true;
      this.emit('listeningState', { status: 'started' });
      if (!options.popup) return {};
      return new Promise((resolve, reject) => (this.popup = { resolve, reject }));
    },
    stop: () => this.end(),
  };

  /** Simulates speech near the phone, which recognizes one word after another. */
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
    setTimeout(() => {
      this.isBusy = false;
      this.emit('listeningState', { status: 'stopped' });
    }, BUSY_MS);
  }
}
