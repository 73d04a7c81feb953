import { Component, computed, input } from '@angular/core';

/** A percentage as a ring around its figure; a dash where there is none. It takes the place of a row's tag. */
@Component({
  selector: 'app-ring',
  host: { role: 'img', '[attr.aria-label]': "label() + ' ' + figure() + ' %'" },
  template: `
    <svg viewBox="0 0 48 48">
      <circle cx="24" cy="24" r="21.5" stroke="var(--line)" />
      <circle
        cx="24"
        cy="24"
        r="21.5"
        pathLength="100"
        [attr.stroke]="color()"
        [attr.stroke-dasharray]="filled() + ' 100'"
      />
    </svg>
    <b>{{ figure() }}</b>
  `,
  styles: `
    :host {
      display: grid;
      flex: none;
      place-items: center;
      font: 700 min(1.8rem, 22px) / 1 var(--figures);
    }
    :host > * {
      grid-area: 1 / 1;
    }
    svg {
      width: 2.7em;
      rotate: -90deg;
      fill: none;
      stroke-width: 5;
    }
  `,
})
export class Ring {
  /** From 0 to 100. */
  readonly percent = input.required<number | string | null | undefined>();
  /** What is measured, for screen readers. */
  readonly label = input.required<string>();
  readonly color = input('var(--accent)');

  private readonly value = computed(() => Math.round(parseFloat(String(this.percent()))));
  protected readonly figure = computed(() => (Number.isNaN(this.value()) ? '–' : this.value()));
  protected readonly filled = computed(() => Math.min(Math.max(this.value() || 0, 0), 100));
}
