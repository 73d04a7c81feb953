import { Component, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';

/**
 * What every card of the home looks like around its own content: title and count, then its rows, or what stands for
 * them while they are on their way, where there are none, and where they did not come.
 */
@Component({
  selector: 'app-card-frame',
  imports: [TranslatePipe],
  host: { class: 'card', style: 'height: 100%', '[attr.aria-busy]': "state() === 'loading'" },
  template: `
    @if (heading()) {
      <header class="head">
        <h2>{{ heading() }}</h2>
        @if (count()) {
          <span class="count">{{ count() }}</span>
        }
      </header>
    }
    @switch (state()) {
      @case ('loading') {
        <div class="row loading" role="img" [attr.aria-label]="'common.loading' | translate">
          <b class="tag"></b>
          <span>
            <b></b>
            <small></small>
          </span>
        </div>
      }
      @case ('failed') {
        <small>{{ 'common.notLoaded' | translate }}</small>
        <button class="link" (click)="retry.emit()">
          {{ 'task.temperatureSetting.tryagin' | translate }}
        </button>
      }
      @case ('empty') {
        <small>{{ none() }}</small>
      }
      @default {
        <ng-content />
        @if (hiddenRows()) {
          <button class="link" (click)="more.emit()">
            {{ 'sollant.widgets.reports.seeMoreCount' | translate: { count: hiddenRows() } }}
          </button>
        }
      }
    }
  `,
})
export class CardFrame {
  /** A small card may do without. */
  readonly heading = input('');
  readonly count = input<number | string>(0);
  readonly state = input<'loading' | 'filled' | 'empty' | 'failed'>('filled');
  /** What an empty card says. */
  readonly none = input('');
  /** How many rows there are beyond those shown. */
  readonly hiddenRows = input(0);
  readonly more = output();
  readonly retry = output();
}
