/*
 * Puts Ionic's refresher around an asynchronous action that the parent supplies. The refresher is
 * drawn only once `afterNextFrame` has resolved; from then on a pull runs the action and ends the
 * spinner when it settles.
 */
import { Component, input, signal } from '@angular/core';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { afterNextFrame } from '@app/common/after-next-frame';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** The first element in a page's content: pulling the page down loads its data again. */
@Component({
  selector: 'app-pull-refresh',
  imports: [IonRefresher, IonRefresherContent, TranslatePipe],
  host: { slot: 'fixed', style: 'display: contents' },
  template: `
    @if (isReady()) {
      <ion-refresher #refresher slot="fixed" (ionRefresh)="run(refresher)">
        <ion-refresher-content
          [pullingText]="'common.next.pulltorefresh' | translate"
          [refreshingText]="'common.refresh' | translate"
        />
      </ion-refresher>
    }
  `,
})
export class PullRefresh {
  /** The refresh spinner stays until this resolves. */
  readonly action = input.required<() => Promise<unknown>>();
  protected readonly isReady = signal(false);

  constructor() {
    void afterNextFrame().then(() => this.isReady.set(true));
  }

  protected async run(refresher: Pick<IonRefresher, 'complete'>): Promise<void> {
    try {
      // The first call reads the input signal, the second runs the function that it holds.
      await this.action()();
    } finally {
      // Runs after a failed action too, or the spinner would stay; the error still rejects the
      // promise of `run`.
      await refresher.complete();
    }
  }
}
