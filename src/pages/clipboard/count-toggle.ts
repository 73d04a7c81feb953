import { Component, input } from '@angular/core';

/** A condition that is on or off, with the number of tasks that it leaves. It stands in `.choices.toggles`. */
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
  /** Of the status that it stands for. */
  readonly color = input<string>();
}
