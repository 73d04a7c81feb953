/*
 * Draws the quantities of one item as a chart, with a button that switches between lines and bars
 * and a coloured chip for each source. Chart, chips and spoken description are all derived from
 * the same input, so they change together when another item is passed in.
 */
import { Component, computed, input, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { barChartOutline } from 'ionicons/icons';
import { Chart } from '@app/components/controls/chart/chart';
import {
  quantityOption,
  quantitySeries,
  type UpcQuantities,
} from '@app/domain/analytics/upc-quantities';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** How much of one item was sold, day by day. */
@Component({
  selector: 'app-quantity-chart',
  imports: [Chart, IonIcon, TranslatePipe],
  host: { class: 'rows' },
  template: `
    <div class="head">
      <h3>{{ quantities().upcDesc }}</h3>
      <button
        class="icon end"
        [attr.aria-label]="'dashboard.sales.bars' | translate"
        [attr.aria-pressed]="showsBars()"
        (click)="showsBars.set(!showsBars())"
      >
        <ion-icon name="bar-chart-outline" />
      </button>
    </div>
    <app-chart [option]="option()" [description]="description()" />
    @for (line of series(); track line.source) {
      <small class="chip" [style.--state]="line.color">{{ line.source }}</small>
    }
  `,
})
export class QuantityChart {
  readonly quantities = input.required<UpcQuantities>();

  protected readonly showsBars = signal(false);
  protected readonly series = computed(() => quantitySeries(this.quantities()));
  /**
   * Depends on the switch as well as on the item, so a tap on the button rebuilds the option but
   * not the series.
   */
  protected readonly option = computed(() =>
    quantityOption(this.quantities(), this.showsBars() ? 'bar' : 'line'),
  );
  /**
   * Puts the values into words, since a drawn chart cannot be read aloud. Two sources with two
   * days each give 'A: 3, 5. B: 2, 4'.
   */
  protected readonly description = computed(() =>
    this.series()
      .map(({ source, values }) => `${source}: ${values.join(', ')}`)
      .join('. '),
  );

  constructor() {
    // The template names the icon by its string, which ionicons can resolve only after it has been
    // registered.
    addIcons({ barChartOutline });
  }
}
