/*
 * Draws a finished ZPL string at the size its layout gives. The sheet computes nothing itself: the
 * opener passes in both values, and the result type never means that it closes without an answer.
 */
import { Component, input } from '@angular/core';
import { ZplPreview } from '@app/components/labels/zpl-preview/zpl-preview';
import type { PriceChangePrintConfig } from '@app/domain/labels/price-change/print-config';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheet } from '@app/providers/ui/sheets';

/** The label as it will be printed. */
@Component({
  selector: 'app-label-preview',
  imports: [TranslatePipe, ZplPreview],
  template: `
    <section>
      <h2>{{ 'ImsTask.PriceChange.Review.Popup.Title' | translate }}</h2>
      <app-zpl-preview
        [zplContent]="zpl()"
        [width]="layout().labelWidth"
        [height]="layout().labelHeight"
      />
      <div class="choices">
        <button type="button" class="btn" (click)="cancel()">
          {{ 'common.close' | translate }}
        </button>
      </div>
    </section>
  `,
})
export class LabelPreviewSheet extends Sheet<never> {
  /**
   * Has to be generated from the same layout that is passed below, or the drawing area will not
   * match the label.
   */
  readonly zpl = input.required<string>();
  readonly layout = input.required<PriceChangePrintConfig>();
}
