import { computed, DestroyRef, inject, Injectable, signal } from '@angular/core';
import { appState } from '@app/common/app-state';
import { pause } from '@app/common/pause';
import { speech } from '@app/device/speech/speech';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { UiTool } from '@app/providers/ui/ui-tool';

/** How long to wait for the speech recognizer, in milliseconds. */
interface Timeouts {
  /** Silence after which the user has finished. */
  pause: number;
  /** The longest time to listen. */
  longest: number;
  /** For a last correction, after the recognizer has stopped by itself. */
  afterEnd: number;
  /** For a last correction, after it was stopped because the user paused. */
  afterPause: number;
  /** For a first word, after the user has stopped it. The text is checked after each of these pauses. */
  afterStop: readonly number[];
}

const USUAL: Timeouts = {
  pause: 1000,
  longest: 10_000,
  afterEnd: 0,
  afterPause: 500,
  afterStop: [400],
};
const SYSTEM_POPUP: Timeouts = { ...USUAL, longest: 30_000 };
/** Android's recognizer needs time between the parts of a sentence. */
const ANDROID: Timeouts = {
  pause: 5000,
  longest: 10_000,
  afterEnd: 500,
  afterPause: 5000,
  afterStop: [1500, 1500],
};

/** How long to wait for the recognizer to stop, since it can hang. */
const MAX_STOP_MS = 1000;
const BEFORE_RESTART_MS = 300;
const NOTHING_HEARD_MS = 1000;

const UNAVAILABLE = 'community.chat.speechRecognitionNotAvailable';
const UNAVAILABLE_ON_ANDROID = 'community.chat.speechRecognitionNotAvailableAndroid';

const STATUS = {
  idle: '',
  listening: 'community.chat.listening',
  recognizing: 'community.chat.recognizing',
  nothingHeard: 'community.chat.noSpeech',
};

interface Run {
  timeouts: Timeouts;
  onRecognized(text: string): void;
}

/**
 * Turns speech into one text at a time. Provide it in the component that listens, so that it ends with that component.
 */
@Injectable()
export class Dictation {
  private readonly appData = inject(AppDataService);
  private readonly uiTool = inject(UiTool);

  private readonly phase = signal<keyof typeof STATUS>('idle');
  readonly isListening = computed(() => this.phase() !== 'idle');
  /** Whether the screen shows what is going on; the system's popup does it for itself. */
  readonly showCustomPopup = computed(() => this.isListening() && !this.usesSystemPopup());
  readonly voiceStatusMessage = computed(() => STATUS[this.phase()]);
  /** What was recognized so far. */
  readonly voiceText = signal('');
  private readonly usesSystemPopup = signal(false);

  /** The present run. Events of an earlier one are ignored. */
  private run?: Run;
  private timer?: ReturnType<typeof setTimeout>;
  private limit?: ReturnType<typeof setTimeout>;

  constructor() {
    inject(DestroyRef).onDestroy(() => this.cancelVoiceRecognition());
  }

  /** Listens until the user pauses or stops it, and then passes on the text, unless it is empty. */
  async voiceToText(onRecognized: (text: string) => void): Promise<void> {
    if (this.isListening()) {
      await this.stopVoiceToText();
      await pause(BEFORE_RESTART_MS);
      this.cancelVoiceRecognition();
    }
    const popup = appState.isAndroid && !this.appData.getBoolean('ENABLE_COMMON_VOICE_POPUP', true);
    const timeouts = popup ? SYSTEM_POPUP : appState.isAndroid ? ANDROID : USUAL;
    const run = (this.run = { timeouts, onRecognized });
    try {
      if (!(await this.mayListen()) || this.run !== run) return;
      this.usesSystemPopup.set(popup);
      this.voiceText.set('');
      this.phase.set('listening');
      this.limit = setTimeout(() => void this.stopAfterPause(run), timeouts.longest);
      await (popup ? this.listenInPopup(run) : this.listen(run));
    } catch (error) {
      console.log('The recogniser did not start:', error);
      if (this.run === run) this.cancelVoiceRecognition();
    }
  }

  /** Ends listening at the user's request, and passes on what was heard. */
  async stopVoiceToText(): Promise<void> {
    const { run } = this;
    if (!run || this.phase() !== 'listening') return;
    if (this.hasText()) return this.finish();
    this.phase.set('recognizing');
    await stopRecogniser();
    for (const ms of run.timeouts.afterStop) {
      await pause(ms);
      if (this.run !== run) return;
      if (this.hasText()) return this.finish();
    }
    this.phase.set('nothingHeard');
    await pause(NOTHING_HEARD_MS);
    if (this.run === run) this.cancelVoiceRecognition();
  }

  /** Ends listening and drops what was heard. */
  cancelVoiceRecognition(): void {
    if (!this.run) return;
    this.run = undefined;
    clearTimeout(this.timer);
    clearTimeout(this.limit);
    if (this.isListening()) void stopRecogniser();
    this.phase.set('idle');
    this.voiceText.set('');
  }

  private async mayListen(): Promise<boolean> {
    const refuse = (key: string): false => {
      this.uiTool.toast(key);
      return false;
    };
    if (!(await speech.isAvailable())) {
      return refuse(appState.isAndroid ? UNAVAILABLE_ON_ANDROID : UNAVAILABLE);
    }
    return (await speech.isPermitted()) || refuse('community.chat.voicePermissionDenied');
  }

  private async listenInPopup(run: Run): Promise<void> {
    const [text = ''] = await speech.start(
      { onMatches: () => undefined, onEnd: () => undefined },
      { popup: true },
    );
    if (this.run !== run) return;
    this.voiceText.set(text);
    this.finish();
  }

  private async listen(run: Run): Promise<void> {
    const { pause, afterEnd } = run.timeouts;
    const wait = (ms: number, then: () => void) => {
      clearTimeout(this.timer);
      this.timer = setTimeout(then, ms);
    };
    await speech.start({
      onMatches: ([text]) => {
        if (this.run !== run) return;
        this.voiceText.set(text);
        wait(pause, () => void this.stopAfterPause(run));
      },
      // After a stop by the user, `stopVoiceToText` looks for the text itself, and allows it more time.
      onEnd: () => {
        if (this.run === run && this.phase() === 'listening') wait(afterEnd, () => this.finish());
      },
    });
    // Cancelled while the recognizer was still starting.
    if (!this.run) await stopRecogniser();
  }

  private async stopAfterPause(run: Run): Promise<void> {
    await stopRecogniser();
    await pause(run.timeouts.afterPause);
    if (this.run === run) this.finish();
  }

  private finish(): void {
    const text = this.voiceText().trim();
    const { run } = this;
    this.cancelVoiceRecognition();
    if (text) run?.onRecognized(text);
  }

  private hasText(): boolean {
    return !!this.voiceText().trim();
  }
}

function stopRecogniser(): Promise<unknown> {
  return Promise.race([speech.stop().catch(() => undefined), pause(MAX_STOP_MS)]);
}
