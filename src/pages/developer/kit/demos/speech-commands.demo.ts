import { Component, inject } from '@angular/core';
import { TesuService } from '@app/providers/speech/speech-commands.service';

/** Listens for "home", "back", "calendar", "messages" or a question; a second tap ends it. */
@Component({
  selector: 'app-speech-commands-demo',
  template: `
    <button class="btn" (click)="tesuservice.startRecognition()">Say a command</button>
  `,
})
export class SpeechCommandsDemo {
  protected readonly tesuservice = inject(TesuService);
}
