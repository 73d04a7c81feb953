import { inject, Injectable } from '@angular/core';
import { appState } from '@app/common/app-state';
import { speak, stopSpeaking } from '@app/device/speech/speech-output';
import { speechSynthesisRequest, Voices } from '@app/domain/speech/spoken-text';
import { onSessionEnd } from '@app/providers/session/session-end';
import { AppDataService } from '@app/providers/storage/app-data.service';

const REPEATABLE_MS = 30_000;

/** Speaks to the user, and says it again when asked soon enough. */
@Injectable({ providedIn: 'root' })
export class AwsService {
  private readonly appData = inject(AppDataService);
  private voices?: Voices;
  private lastSpeech = '';
  private repeatTime = -Infinity;

  constructor() {
    // The next user must not have the last text repeated.
    onSessionEnd(() => (this.repeatTime = -Infinity));
  }

  /** Resolves when the text has been spoken; false when it was not, or not to its end. */
  async speakText(text: string): Promise<boolean> {
    this.voices ??= {
      english: this.appData.get('VANTRY_VOICE_ID_EN', 'Salli'),
      spanish: this.appData.get('VANTRY_VOICE_ID_ES', 'Penelope'),
    };
    this.lastSpeech = text;
    this.repeatTime = Date.now();
    try {
      return await speak(speechSynthesisRequest(text, appState.local, this.voices));
    } catch (error) {
      console.log('Not spoken:', error);
      return false;
    }
  }

  stopSpeak(): void {
    stopSpeaking();
  }

  repeat(): Promise<boolean> {
    const isRecent = Date.now() - this.repeatTime < REPEATABLE_MS;
    return this.speakText(isRecent ? this.lastSpeech : 'Sorry, there is nothing to repeat.');
  }
}
