import { Component, input } from '@angular/core';
import type { TaskSubtitle } from '@app/domain/clipboard/task-lines';

/** A task or a report on a small card: its name, and one line on how it stands. */
@Component({
  selector: 'button[appCompactRow]',
  host: { type: 'button', class: 'stack' },
  template: `
    <b>{{ appCompactRow() }}</b>
    @if (subtitle(); as line) {
      <small>
        <span [class.chip]="line.color" [style.--state]="line.color">{{ line.text }}</span>
      </small>
    }
  `,
  styles: `
    b {
      font-weight: var(--strong);
      overflow-wrap: anywhere;
    }
  `,
})
export class CompactRow {
  readonly appCompactRow = input.required<string | null | undefined>();
  readonly subtitle = input<TaskSubtitle | null>(null);
}
