/*
 * Shows a task as a button row with an icon, its name and, where there is one, a line saying what
 * it waits for. Everything is computed from the task passed in, and the tap is left to the parent.
 */
import { Component, computed, inject, input } from '@angular/core';
import { clipboardOutline } from 'ionicons/icons';
import { Glyph } from '@app/components/controls/glyph/glyph';
import { taskIcon } from '@app/domain/tasks/task-icon';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { WaitingTasks } from '@app/providers/tasks/waiting-tasks';

/** A task without a time: the picture of its kind stands where the due time would. */
@Component({
  selector: 'button[appOnDemandRow]',
  imports: [Glyph, TranslatePipe],
  host: { type: 'button', class: 'row' },
  template: `
    <span [appGlyph]="icon()?.src ?? clipboardOutline" [style.color]="icon()?.color"></span>
    <span>
      <b>{{ appOnDemandRow().name }}</b>
      @if (waiting(); as waiting) {
        <small>{{ waiting | translate }}</small>
      }
    </span>
  `,
  styles: `
    :host {
      min-height: 56px;
    }
  `,
})
export class OnDemandRow {
  readonly appOnDemandRow = input.required<TaskListItem>();

  /**
   * Stands in when the task has no icon of its own; the color is then unset too.
   */
  protected readonly clipboardOutline = clipboardOutline;
  private readonly waitingTasks = inject(WaitingTasks);
  /**
   * Holds a translation key, which the template translates; without a label the second line is
   * left out.
   */
  protected readonly waiting = computed(() => this.waitingTasks.labelOf(this.appOnDemandRow()));
  protected readonly icon = computed(() => taskIcon(this.appOnDemandRow()));
}
