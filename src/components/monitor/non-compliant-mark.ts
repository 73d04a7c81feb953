/*
 * Shows a thumbs-down icon that is exposed to screen readers as one image with a translated label.
 */
import { Component } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { thumbsDown } from 'ionicons/icons';
import { text } from '@app/common/text';

@Component({
  selector: 'app-non-compliant-mark',
  imports: [IonIcon],
  host: {
    class: 'error',
    role: 'img',
    style: 'display: flex',
    '[attr.aria-label]': "text('additionalTranslation.NonCompliant')",
  },
  template: '<ion-icon name="thumbs-down" style="font-size: 2rem" />',
})
export class NonCompliantMark {
  /**
   * Host bindings reach only members of the class, so the imported function is made one.
   */
  protected readonly text = text;

  constructor() {
    addIcons({ thumbsDown });
  }
}
