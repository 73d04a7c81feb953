import { Component, input } from '@angular/core';
import { ListEnd, type LongList } from '@app/components/controls/long-list/long-list';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** The end of a clipboard's list: draws more rows in time, and leaves the last one clear of the floating button. */
@Component({
  selector: 'app-list-foot',
  imports: [ListEnd, TranslatePipe],
  host: { style: 'display: block' },
  template: `
    <app-list-end [of]="of()" />
    @if (total()) {
      @let isAtEnd = of().shown().length >= total();
      <small class="rows-end">
        {{ (isAtEnd ? 'clipboard.NoMoreTasks' : 'clipboard.LoadingMore') | translate }}
      </small>
    }
  `,
})
export class ListFoot {
  readonly of = input.required<LongList<unknown>>();
  readonly total = input.required<number>();
}
