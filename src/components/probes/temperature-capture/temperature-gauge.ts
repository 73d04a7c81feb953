/*
 * Draws a half-circle dial whose coloured bands, numbers and pointer share one scale, chosen by
 * the unit. The question and the unit give the bands, the unit alone gives the numbers, and the
 * temperature gives the angle of the pointer. These are computed signals, so a new reading turns
 * the pointer without working out the bands or numbers again. The temperature is not converted
 * here: it has to come in the unit that isCelsius names.
 */
import { Component, computed, input } from '@angular/core';
import { FormulaQuestion, gaugeBands } from '@app/domain/perform/formula';

/**
 * Both scales cover the same span, as -20 °C is -4 °F and 100 °C is 212 °F, so a temperature has
 * the same place on the dial in either unit.
 */
const SCALES = { celsius: { lowest: -20, highest: 100 }, fahrenheit: { lowest: -4, highest: 212 } };
const STEPS = [0, 1, 2, 3, 4, 5, 6];
const HALF_TURN = 180;

/** A dial in the colors of the question's verdicts, with a pointer at the reading. */
@Component({
  selector: 'app-temperature-gauge',
  template: `
    <svg viewBox="0 0 320 172" aria-hidden="true">
      @for (band of bands(); track $index) {
        <path
          d="M 40 160 A 120 120 0 0 1 280 160"
          pathLength="1"
          [style.stroke]="band.colour"
          [style.stroke-dasharray]="band.length + ' 2'"
          [style.stroke-dashoffset]="-band.start"
        />
      }
      @for (mark of marks(); track mark.text) {
        <text [attr.x]="mark.x" [attr.y]="mark.y">{{ mark.text }}</text>
      }
      @if (turn() !== null) {
        <line x1="25" y1="160" x2="55" y2="160" [style.rotate]="turn() + 'deg'" />
      }
    </svg>
    <div><ng-content /></div>
  `,
  styles: `
    :host {
      display: grid;
      max-width: 400px;
      margin: 0 auto;
    }
    :host > * {
      grid-area: 1 / 1;
    }
    path {
      fill: none;
      stroke-width: 18;
    }
    text {
      fill: var(--muted);
      font: var(--strong) 13px var(--ion-font-family);
      text-anchor: middle;
    }
    line {
      stroke: var(--ion-text-color);
      stroke-width: 5;
      stroke-linecap: round;
      transform-origin: 160px 160px;
      transition: rotate 0.3s;
    }
    div {
      display: grid;
      gap: 4px;
      justify-items: center;
      align-self: end;
    }
  `,
})
export class TemperatureGauge {
  readonly question = input.required<FormulaQuestion>();
  readonly isCelsius = input(false);
  readonly temperature = input<number | null>();

  private readonly scale = computed(() => SCALES[this.isCelsius() ? 'celsius' : 'fahrenheit']);
  /**
   * Each band begins where the one before it ends, so the bands must come in rising order. The
   * ends are parts of the whole arc, whose pathLength is 1: ends of 0.25 and 1 give a band from 0
   * with length 0.25 and one from 0.25 with length 0.75. The dash gap of 2 is longer than the arc,
   * so no band is drawn twice.
   */
  protected readonly bands = computed(() => {
    const { lowest, highest } = this.scale();
    const bands = gaugeBands(this.question(), lowest, highest);
    return bands.map(({ end, isCompliant }, index) => {
      const start = bands[index - 1]?.end ?? 0;
      return { start, length: end - start, colour: verdictColour(isCompliant) };
    });
  });
  protected readonly marks = computed(() => {
    const { lowest, highest } = this.scale();
    return STEPS.map((step) => {
      // The angle runs from the left end over the top to the right: step 0 lies at x 17, step 3 at
      // the top with x 160 and y 21, step 6 at x 303. In Celsius the marks are 20 apart, in
      // Fahrenheit 36.
      const angle = (step / 6) * Math.PI;
      return {
        text: lowest + (step / 6) * (highest - lowest),
        x: 160 - 143 * Math.cos(angle),
        y: 164 - 143 * Math.sin(angle),
      };
    });
  });
  /** A reading outside the scale stays at its end. */
  protected readonly turn = computed(() => {
    const temperature = this.temperature();
    // Both null and undefined hide the pointer, while a reading of 0 still shows it.
    if (temperature == null) return null;
    const { lowest, highest } = this.scale();
    const part = (temperature - lowest) / (highest - lowest);
    // 40 °C is 60 of 120 degrees up the scale, a part of 0.5, which turns the pointer by 90
    // degrees to the top.
    return HALF_TURN * Math.min(1, Math.max(0, part));
  });
}

/**
 * A null verdict gets the neutral line colour, so it must be told apart from false before the
 * choice between green and red.
 */
export function verdictColour(isCompliant: boolean | null): string {
  if (isCompliant === null) return 'var(--line)';
  return isCompliant ? 'var(--green)' : 'var(--red)';
}
