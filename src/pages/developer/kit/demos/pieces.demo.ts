/*
 * Holds the few values that the template of the demo binds to: the options of a choice, the chosen
 * one and a text.
 */
import { Component, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import {
  alertCircleOutline,
  cameraOutline,
  close,
  cloudOfflineOutline,
  createOutline,
} from 'ionicons/icons';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { TextField } from '@app/components/controls/form-field/text-field';

/** What screens build with the classes of the style sheet alone. */
@Component({
  selector: 'app-pieces-demo',
  imports: [ChoiceBar, IonIcon, TextField],
  templateUrl: './pieces.demo.html',
})
export class PiecesDemo {
  /**
   * The value 'none' is an answer of its own, shown as N/A. It is not the same as undefined, which
   * `answer` may also hold.
   */
  protected readonly answers = [
    { value: 'yes', label: 'Yes' },
    { value: 'no', label: 'No' },
    { value: 'none', label: 'N/A' },
  ];
  protected readonly answer = signal<string | undefined>('yes');
  protected readonly text = signal<string | undefined>('Cooler 3');

  constructor() {
    // `ion-icon` finds icons by name only after they are registered, so this runs before the
    // template is drawn.
    addIcons({ alertCircleOutline, cameraOutline, close, cloudOfflineOutline, createOutline });
  }
}
