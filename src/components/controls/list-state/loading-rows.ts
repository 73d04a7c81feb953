/*
 * Draws `count` empty rows as placeholders and gives them one label for screen readers, as the
 * rows themselves hold no text.
 */
import { Component, computed, input } from '@angular/core';
import { text } from '@app/common/text';

/** Stands where rows will be, while they are loading. */
@Component({
  selector: 'app-loading-rows',
  host: { class: 'rows', role: 'img', '[attr.aria-label]': 'label' },
  template: `
    @for (row of rows(); track row) {
      <div class="row loading">
        <b class="tag"></b>
        <span>
          <b></b>
          <small></small>
        </span>
      </div>
    }
  `,
})
export class LoadingRows {
  readonly count = input(2);

  protected readonly label = text('common.loading');
  protected readonly rows = computed(() => Array.from({ length: this.count() }, (_, row) => row));
}
