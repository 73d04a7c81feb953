/*
 * Lets a developer type ZPL and see it drawn. The text field and the zplContent signal are bound
 * both ways, and the preview component takes its input from that signal. The Generate button calls
 * the preview directly through its template reference, while Clear empties the signal and with it
 * the field.
 */
import { Component, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { eyeOutline, trashOutline } from 'ionicons/icons';
import { TextField } from '@app/components/controls/form-field/text-field';
import { ZplPreview } from '@app/components/labels/zpl-preview/zpl-preview';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/**
 * A complete label between ^XA and ^XZ. The Code 128 bars start at 50 and are 100 dots high, so
 * they end at 150, and the digits at 160 follow 10 dots below. The digits are a field of their own
 * because ^BC is told to print none.
 */
const SAMPLE_LABEL = [
  '^XA',
  '  ^FO50,50^BY3^BCN,100,N,N,N^FD123456789012^FS',
  '  ^FO50,160^A0N,30,30^FD123456789012^FS',
  '  ^XZ',
].join('\n');

/** Draws any ZPL, for developers of labels. No menu leads to it. */
@Component({
  selector: 'app-price-change-label-view',
  imports: [IonContent, IonIcon, TextField, TranslatePipe, ZplPreview],
  template: `
    <ion-content>
      <div class="card">
        <app-text-field
          [label]="'ImsTask.LabelView.Code' | translate"
          [placeholder]="'ImsTask.LabelView.Placeholder' | translate"
          [rows]="8"
          [(value)]="zplContent"
        />
        <div class="choices">
          <button type="button" class="btn primary" (click)="preview.generatePreview()">
            <ion-icon name="eye-outline" />
            {{ 'ImsTask.LabelView.Generate' | translate }}
          </button>
          <button type="button" class="btn" (click)="zplContent.set('')">
            <ion-icon name="trash-outline" />
            {{ 'common.Clear' | translate }}
          </button>
        </div>
      </div>
      <section>
        <h2>{{ 'ImsTask.PriceChange.Review.Popup.Title' | translate }}</h2>
        <app-zpl-preview #preview [zplContent]="zplContent()" />
      </section>
    </ion-content>
  `,
  styles: `
    ion-content {
      --padding-top: calc(16px + var(--ion-safe-area-top));
    }
    :host ::ng-deep textarea {
      min-height: 8lh;
      field-sizing: content;
    }
  `,
})
export class PriceChangeLabelViewPage {
  protected readonly zplContent = signal(SAMPLE_LABEL);

  constructor() {
    // The template names icons in kebab case: eyeOutline is found as eye-outline.
    addIcons({ eyeOutline, trashOutline });
  }
}
