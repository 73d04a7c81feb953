/*
 * Edits a cut's weight as text in a sheet and closes with that text once it is valid. The typed
 * value lives in a local signal and the cut is never written here, so cancelling needs no undo;
 * the caller applies the result.
 */
import { Component, ElementRef, inject, input, linkedSignal } from '@angular/core';
import { text } from '@app/common/text';
import { isWeight, type YieldCut } from '@app/domain/production/yield/record';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheet } from '@app/providers/ui/sheets';
import { UiTool } from '@app/providers/ui/ui-tool';
import { YieldField } from './yield-field';

/** Asks for the right weight of a cut. */
@Component({
  selector: 'app-yield-modify',
  imports: [TranslatePipe, YieldField],
  host: { '(document:ionModalDidPresent)': 'selectWeight()' },
  template: `
    <section>
      <h2>{{ item().name }}</h2>
      <app-yield-field
        label="record.grind.trim.bin.weight.label"
        kind="weight"
        [editable]="true"
        [value]="weight()"
        (typed)="weight.set($event)"
        (keydown.enter)="accept()"
      />
      <div class="choices">
        <button type="button" class="btn" (click)="cancel()">
          {{ 'common.cancel' | translate }}
        </button>
        <button type="button" class="btn primary" (click)="accept()">
          {{ 'common.ok' | translate }}
        </button>
      </div>
    </section>
  `,
})
export class WeightSheet extends Sheet<string> {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly uiTool = inject(UiTool);

  readonly item = input.required<YieldCut>();

  /**
   * Starts from the cut's weight and follows another `item`, yet can be overwritten by typing. A
   * weight of 0 or none gives an empty input instead of "0".
   */
  protected readonly weight = linkedSignal(() => String(this.item().weight || ''));

  /**
   * Runs once the modal has been presented, and selects the old weight so that typing replaces it.
   */
  protected selectWeight(): void {
    const field = this.host.querySelector('input');
    field?.focus();
    field?.select();
  }

  protected accept(): void {
    // An invalid weight keeps the sheet open, with the text selected for another try.
    if (isWeight(this.weight())) return this.confirm(this.weight());
    void this.uiTool.showToast(text('record.yield.invalid.newWeight'), undefined, 'top');
    this.selectWeight();
  }
}
