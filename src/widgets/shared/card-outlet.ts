import { NgComponentOutlet } from '@angular/common';
import { Component, computed, effect, inject, input } from '@angular/core';
import type { SollantWidgetConfig } from '@app/domain/home/widgets';
import { EventsService } from '@app/providers/navigation/events.service';
import { failedToDraw } from '@app/providers/ui/drawing-failures';
import { cardOf } from '../cards';
import { CardFrame } from './card-frame';
import { SollantWidgetDashboardContext } from './dashboard-context';
import { widgetTitle } from './widget-title';

/** Holds a card. If the card fails to draw its data, an error takes its place, and the other cards go on. */
@Component({
  selector: 'app-card-outlet',
  imports: [CardFrame, NgComponentOutlet],
  host: { style: 'display: contents' },
  template: `
    @if (hasFailed()) {
      <app-card-frame
        state="failed"
        [attr.data-size]="widget()?.size"
        [heading]="title()"
        (retry)="loadAgain()"
      />
    } @else {
      <ng-container *ngComponentOutlet="card(); inputs: { widget: widget(), widgetCode: code() }" />
    }
  `,
})
export class CardOutlet {
  private readonly events = inject(EventsService);
  private readonly home = inject(SollantWidgetDashboardContext).snapshot;

  readonly code = input.required<string>();
  readonly widget = input<SollantWidgetConfig | null>(null);

  protected readonly card = computed(() => cardOf(this.code()));
  protected readonly title = computed(() => widgetTitle(this.code()) || this.code());
  protected readonly hasFailed = failedToDraw();

  constructor() {
    effect(() => {
      this.home();
      this.hasFailed.set(false);
    });
  }

  protected loadAgain(): void {
    // A card with data of its own asks for it when it is created.
    this.hasFailed.set(false);
    this.events.publish('homeDashboardReload');
  }
}
