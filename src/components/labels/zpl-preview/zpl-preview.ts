import { Component, effect, inject, input, signal, untracked } from '@angular/core';
import { CommonLabel } from '@app/common/common-label';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Load } from '@app/providers/portal/portal';
import { ZplPreviewService } from './zpl-preview.service';

/** Shows what a label will look like before it is printed. */
@Component({
  selector: 'app-zpl-preview',
  imports: [TranslatePipe],
  host: { class: 'card', 'aria-live': 'polite' },
  template: `
    @if (isLoading()) {
      <p>{{ 'common.loading' | translate }}...</p>
    }
    @if (error(); as text) {
      <p class="error">{{ text }}</p>
    }
    @if (previewUrl(); as url) {
      <img
        alt="ZPL Preview"
        (error)="refusePicture()"
        [src]="url"
        [style.max-width]="maxWidth() && 'min(100%, ' + maxWidth() + 'px)'"
        [style.max-height.px]="maxHeight()"
        [style.object-fit]="objectFit()"
      />
    }
  `,
  styles: `
    img {
      display: block;
      max-width: 100%;
      margin-inline: auto;
      background: #fff;
    }
  `,
})
export class ZplPreview {
  private readonly service = inject(ZplPreviewService);
  private readonly load = new Load();

  readonly zplContent = input('');
  /** Dots per millimeter. */
  readonly dpi = input(8);
  /** In inches, as the height. */
  readonly width = input(5);
  readonly height = input(5);
  /** The largest size of the picture on the screen, in pixels. */
  readonly maxWidth = input<number>();
  readonly maxHeight = input<number>();
  readonly objectFit = input('contain');

  protected readonly previewUrl = signal<string | undefined>(undefined);
  protected readonly isLoading = signal(false);
  protected readonly error = signal<string | undefined>(undefined);

  constructor() {
    effect(() => {
      if (this.zplContent()) untracked(() => void this.generatePreview());
    });
  }

  /** The service has answered with something else, such as a proxy's login page. */
  protected refusePicture(): void {
    this.previewUrl.set(undefined);
    this.error.set(CommonLabel.UNKNOWN_ERROR);
  }

  /** A picture that is there stays until the next one has come. */
  async generatePreview(): Promise<void> {
    const isNewest = this.load.begin();
    this.isLoading.set(true);
    this.error.set(undefined);
    const drawn = this.service.getZplPreview(
      this.zplContent(),
      this.dpi(),
      this.width(),
      this.height(),
    );
    const [preview, error] = await drawn.then(
      (url) => [url, undefined],
      (failure: Error) => [undefined, failure.message || 'Preview generation failed'],
    );
    if (!isNewest()) return;
    if (preview) this.previewUrl.set(preview);
    this.error.set(error);
    this.isLoading.set(false);
  }
}
