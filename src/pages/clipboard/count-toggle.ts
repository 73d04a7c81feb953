import { Component, input } from '@angular/core';

/** A toggle for one condition, with the number of matching tasks. Place it in `.choices.toggles`. */
@Component({
  selector: 'button[appCountToggle]',
  host: { type: 'button', class: 'btn', '[attr.aria-pressed]': 'pressed()' },
  template: `
    <b class="figure">{{ appCountToggle() }}</b>
    <span [class.chip]="color()" [style.--state]="color()"><ng-content /></span>
  `,
  styles: `
    :host {
      padding-block: 4px;
    }
    b {
      display: block;
    }
    .chip {
      color: inherit;
    }
  `,
})
export class CountToggle {
  readonly appCountToggle = input.required<number>();
  readonly pressed = input.required<boolean>();
  /** The color of the status that it filters by. */
  readonly color = input<string>();
}
