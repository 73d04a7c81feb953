/*
 * Draws the form for one cut and passes each input on to CutEntry, which holds the cut. The card
 * has no state of its own: the flags of the cut decide which fields can be edited, and Clear
 * appears when the UPC is locked.
 */
import { Component, inject, output } from '@angular/core';
import type { YieldCut } from '@app/domain/production/yield/record';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { CutEntry } from './cut-entry';
import { focusFirstGap } from './focus-first-gap';
import { YieldField } from './yield-field';

/** The cut that is being typed. */
@Component({
  selector: 'app-cut-card',
  imports: [TranslatePipe, YieldField],
  host: { class: 'card' },
  template: `
    @let cut = cuts.typed();
    <div class="row">
      <span>
        <app-yield-field
          label="supervisor.journal.UPC"
          kind="code"
          [value]="cut.upc"
          [editable]="cut.ifModifyUPC"
          (typed)="set({ upc: $event })"
          (left)="upcLeft.emit()"
        />
      </span>
      @if (!cut.ifModifyUPC) {
        <button type="button" class="btn" (click)="cuts.clear()">
          {{ 'common.Clear' | translate }}
        </button>
      }
    </div>
    <app-yield-field
      label="record.yield.productDescription"
      [value]="cut.name"
      [editable]="cut.ifModifyName"
      (typed)="set({ name: $event })"
    />
    <app-yield-field
      label="record.grind.trim.bin.weight.label"
      kind="weight"
      [value]="cut.weight"
      [editable]="cut.ifModifyWeight"
      (typed)="set({ weight: $event })"
    />
  `,
})
export class CutCard {
  protected readonly cuts = inject(CutEntry);

  /**
   * The card does not look the UPC up itself; it tells its parent that the user has left the
   * field.
   */
  readonly upcLeft = output();

  constructor() {
    focusFirstGap(() => this.cuts.typed().ifModifyUPC);
  }

  protected set(fields: Partial<YieldCut>): void {
    // Makes a new object for each input. CutEntry compares the typed cut with the shown one by
    // identity, and a change in place would not count as typed.
    this.cuts.typed.update((cut) => ({ ...cut, ...fields }));
  }
}
