import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronForward } from 'ionicons/icons';
import { LoadingRows } from '@app/components/controls/list-state/loading-rows';
import { TryAgain } from '@app/components/controls/list-state/try-again';
import type { SliceName } from '@app/domain/home/dashboard-state';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { LoadErrors } from '@app/providers/home/load-errors';
import { EventsService } from '@app/providers/navigation/events.service';
import { SollantWidgetDashboardContext } from './dashboard-context';

declare module '@app/providers/navigation/events.service' {
  interface AppEvents {
    /** A card could not show this slice: the home page loads it again. */
    retryHomeSlice: SliceName;
  }
}

/**
 * The frame of every card: title and count, then the card's rows, or in their place the loading, empty or failed state.
 */
@Component({
  selector: 'app-card-frame',
  imports: [IonIcon, LoadingRows, NgTemplateOutlet, TranslatePipe, TryAgain],
  host: {
    class: 'card',
    style: 'height: 100%',
    '[attr.aria-busy]': "shownState() === 'loading'",
    '(click)': 'openFromSurface($event)',
  },
  template: `
    <ng-template #title>
      <h2>{{ heading() }}</h2>
      @if (count()) {
        <span class="count">{{ count() }}</span>
      }
    </ng-template>
    @if (open(); as open) {
      <button class="head" (click)="open()">
        <ng-container [ngTemplateOutlet]="title" />
        <ion-icon name="chevron-forward" />
      </button>
    } @else if (heading()) {
      <div class="head"><ng-container [ngTemplateOutlet]="title" /></div>
    }
    @switch (shownState()) {
      @case ('loading') {
        <!-- As many as a large card usually has, so that the home does not move when they come. -->
        <app-loading-rows [count]="7" />
      }
      @case ('failed') {
        <small>{{ reason() || failure()?.reason || ('common.notLoaded' | translate) }}</small>
        <!-- When the user returns, the home loads its slices by itself. -->
        <button appTryAgain class="link" [manual]="!!slice()" (retry)="loadAgain()"></button>
      }
      @case ('empty') {
        <small>{{ none() }}</small>
      }
      @default {
        <ng-content />
        @if (hiddenRows()) {
          <button class="link" (click)="more.emit()">
            {{ moreLabel() | translate: { count: hiddenRows() } }}
          </button>
        }
      }
    }
  `,
})
export class CardFrame {
  /** Optional on a small card. */
  readonly heading = input('');
  /** What a tap on the heading or between the controls does; without it neither can be tapped. */
  readonly open = input<() => unknown>();
  readonly count = input<number | string>(0);
  readonly state = input<'loading' | 'filled' | 'empty' | 'failed'>('filled');
  /** The slice of the home's data that the card shows. If it could not be loaded, the frame shows that itself. */
  readonly slice = input<SliceName>();
  /** What an empty card says. */
  readonly none = input('');
  /** What a failed card says, where the portal gave a reason. */
  readonly reason = input('');
  /** How many rows there are beyond those shown. */
  readonly hiddenRows = input(0);
  /** The key of the button that leads to them. */
  readonly moreLabel = input('sollant.widgets.reports.seeMoreCount');
  readonly more = output();
  readonly retry = output();

  private readonly context = inject(SollantWidgetDashboardContext);
  private readonly errors = inject(LoadErrors);
  private readonly events = inject(EventsService);

  protected readonly failure = computed(() => {
    const slice = this.slice();
    const loaded = slice && this.context.snapshot()?.[slice];
    return loaded?.hasFailed ? loaded : undefined;
  });
  protected readonly shownState = computed(() => (this.failure() ? 'failed' : this.state()));

  constructor() {
    addIcons({ chevronForward });
  }

  protected loadAgain(): void {
    // Whoever tries again reads again why it fails, or is asked again to log in.
    this.errors.nextLoad();
    const slice = this.slice();
    if (slice) this.events.publish('retryHomeSlice', slice);
    else this.retry.emit();
  }

  protected openFromSurface({ target }: Event): void {
    if (!(target as Element).closest('a, button, label, [role=radiogroup]')) this.open()?.();
  }
}

/** The state of a card that lists something. */
export function cardState(isReady: boolean | undefined, rows: readonly unknown[]) {
  if (!isReady) return 'loading';
  return rows.length ? 'filled' : 'empty';
}
