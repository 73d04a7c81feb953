/*
 * Hands typed words to the simulated speech device, shows whether it is listening and sets whether
 * the app may use the microphone.
 */
import { Component, signal } from '@angular/core';
import { TextField } from '@app/components/controls/form-field/text-field';

/** Speaks near the phone; the app decides whether it listens. */
@Component({
  selector: 'app-speech-section',
  imports: [TextField],
  template: `
    <app-text-field label="Words" [(value)]="words" />
    <button type="button" class="btn primary" (click)="speech?.say(words() ?? '')">Say it</button>
    <p>The phone {{ speech?.isListening ? 'listens' : 'does not listen' }}.</p>
    <label class="check">
      <input
        #microphone
        type="checkbox"
        [checked]="speech?.isAllowed"
        (change)="allow(microphone.checked)"
      />
      The app may use the microphone
    </label>
  `,
})
export class SpeechSection {
  /**
   * Undefined without a simulated device: the template then says that the phone does not listen.
   */
  protected readonly speech = window.kerovaDevice?.speech;
  protected readonly words = signal<string | undefined>('When is my next shift?');

  protected allow(isAllowed: boolean): void {
    // The check is needed because `?.` cannot stand on the left of an assignment.
    if (this.speech) this.speech.isAllowed = isAllowed;
  }
}
