/*
 * Shows the camera's picture and waits for whichever comes first: a code in the picture, a scan
 * from a connected scanner, or the user's cancel. The scanner is listened to from construction,
 * the camera starts only after the first render, and both pass their result to `confirm`.
 * Destroying the component stops the listener and aborts the camera through one shared signal. A
 * camera that fails does not end the sheet, since the scanner can still deliver a code.
 */
import {
  afterNextRender,
  Component,
  DestroyRef,
  ElementRef,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { videocamOffOutline } from 'ionicons/icons';
import { pause } from '@app/common/pause';
import { text } from '@app/common/text';
import type { CameraScan } from '@app/device/scanners/camera-scanner';
import { readFromCamera } from '@app/device/scanners/browser-camera';
import { onKeyboardScan } from '@app/device/scanners/keyboard-wedge';
import { Sheet } from '@app/providers/ui/sheets';

/** The camera's picture in a browser, until it shows a code or a connected scanner has read one. */
@Component({
  selector: 'app-camera-scan',
  imports: [IonIcon],
  template: `
    <section>
      <h2>{{ text('common.scan') }}</h2>
      @if (hasNoPicture()) {
        <div class="row">
          <span class="tag"><ion-icon name="videocam-off-outline" /></span>
          <span>
            <b>{{ text('common.noCamera') }}</b>
            <small>{{ text('common.noCameraHint') }}</small>
          </span>
        </div>
      }
      <video #picture autoplay muted playsinline [hidden]="hasNoPicture()"></video>
      <button type="button" class="btn" (click)="cancel()">
        {{ text('common.cancel') }}
      </button>
    </section>
  `,
  styles: `
    video {
      width: 100%;
      aspect-ratio: 4 / 3;
      border-radius: 12px;
      background: var(--surface);
      object-fit: cover;
    }
    .btn {
      width: 100%;
    }
  `,
})
export class CameraScanSheet extends Sheet<CameraScan> {
  /** How long a code that was read stays on the screen, in milliseconds. */
  readonly duration = input(0);

  protected readonly text = text;
  /**
   * The template hides the video element but does not remove it, so this required query still
   * finds it when there is no picture.
   */
  private readonly picture = viewChild.required<ElementRef<HTMLVideoElement>>('picture');
  /**
   * Aborted once, on destruction. It tells the camera to stop and tells `read` that its result has
   * come too late.
   */
  private readonly closing = new AbortController();
  protected readonly hasNoPicture = signal(false);

  constructor() {
    super();
    addIcons({ videocamOffOutline });
    const stop = onKeyboardScan((scan) => this.confirm(scan));
    inject(DestroyRef).onDestroy(() => {
      stop();
      this.closing.abort();
    });
    // The video element does not exist during construction, and reading the required query then
    // would throw.
    afterNextRender(() => void this.read());
  }

  private async read(): Promise<void> {
    try {
      const code = await readFromCamera(this.picture().nativeElement, this.closing.signal);
      await pause(this.duration());
      // The sheet may have been closed during the pause, for example by a scanner. Without the
      // check on the signal, a code read 500 ms earlier could still be confirmed on a closed
      // sheet.
      if (code && !this.closing.signal.aborted) this.confirm(code);
    } catch (error) {
      console.warn('The camera does not read:', error);
      this.hasNoPicture.set(true);
    }
  }
}
