import { Component, computed, inject, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { HomeActions } from '@app/providers/home-actions';
import { CardFrame } from '../shared/card-frame';
import { SollantWidgetBase } from '../shared/widget-base';

const GOAL_HOURS = 8;
/** What the first punch of a card shows. */
const SAMPLE_MINUTES = 332;

/** A half circle, by its radius and its length. */
const GAUGES = {
  small: { radius: 42, length: 131.95 },
  large: { radius: 56, length: 176 },
};

/**
 * A preview of punching: its buttons only change the card, and nothing reaches the portal. Real punches are made on
 * the web clock, which the card opens.
 */
@Component({
  selector: 'app-widget-sollant-time-punch',
  imports: [CardFrame, TranslatePipe],
  host: { '[attr.data-size]': 'sizeVariant()' },
  templateUrl: './time-punch-card.html',
  styleUrl: './time-punch-card.css',
})
export class TimePunchCard extends SollantWidgetBase {
  protected readonly actions = inject(HomeActions);

  protected readonly punchState = signal<'out' | 'in' | 'break'>('out');
  protected readonly elapsedMinutes = signal(0);

  protected readonly isSmallCard = computed(() => this.sizeVariant() === '1x1');
  protected readonly gauge = computed(() => {
    const { radius, length } = this.isSmallCard() ? GAUGES.small : GAUGES.large;
    const progress = Math.min(this.elapsedMinutes() / (GOAL_HOURS * 60), 1);
    return {
      length,
      offset: length * (1 - progress),
      arc: `M ${-radius} 0 A ${radius} ${radius} 0 0 1 ${radius} 0`,
      box: `${-radius - 5} ${-radius - 5} ${2 * radius + 10} ${radius + 10}`,
    };
  });
  protected readonly centerDurationLabel = computed(() => {
    const minutes = this.elapsedMinutes();
    const rest = String(minutes % 60).padStart(2, '0');
    return `${Math.floor(minutes / 60)}h ${rest}m / ${GOAL_HOURS}h`;
  });

  protected punchIn(): void {
    this.punchState.set('in');
    this.elapsedMinutes.update((minutes) => minutes || SAMPLE_MINUTES);
  }
}
