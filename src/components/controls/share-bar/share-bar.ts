import { Component, computed, input } from '@angular/core';
import { sumOfValues } from '@app/common/percent';

export interface Share {
  value: number;
  color: string;
}

/** Shares side by side in one bar; what they leave of the total stays gray. The figures belong in a legend beside it. */
@Component({
  selector: 'app-share-bar',
  host: { 'aria-hidden': 'true' },
  template: `
    @for (share of shown(); track $index) {
      <i [style.flex-grow]="share.value" [style.background]="share.color"></i>
    }
    @if (rest() > 0) {
      <i [style.flex-grow]="rest()"></i>
    }
  `,
  styles: `
    :host {
      display: flex;
      gap: 2px;
      height: 10px;
      margin: 6px 0;
      overflow: hidden;
      border-radius: 5px;
      background: var(--line);
    }
  `,
})
export class ShareBar {
  readonly shares = input.required<readonly Share[]>();
  /** Only where it is more than the sum of the shares. */
  readonly total = input(0);

  protected readonly shown = computed(() => this.shares().filter(({ value }) => value > 0));
  protected readonly rest = computed(() => this.total() - sumOfValues(this.shown()));
}
