/*
 * Packs task names into lines that fit the width of the host, and reports which chip was pressed
 * or that the rest is wanted. An observer turns the width into a number of letters, `room`, from
 * which `packed` works out the lines and the count of hidden tasks. Both are worked out again when
 * the tasks or the width change.
 */
import {
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  input,
  output,
  signal,
} from '@angular/core';
import { cloudUploadOutline } from 'ionicons/icons';
import { Glyph } from '@app/components/controls/glyph/glyph';
import { chipLines } from '@app/domain/tasks/chip-lines';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { WaitingTasks } from '@app/providers/tasks/waiting-tasks';

/** The width of an average letter, in rem. */
const LETTER = 0.75;

/** Tasks by their names alone, in at most three lines, and how many others there are. */
@Component({
  selector: 'app-task-chips',
  imports: [Glyph, TranslatePipe],
  host: { class: 'rows' },
  template: `
    @for (line of packed().lines; track $index) {
      <div>
        @for (chip of line; track chip.task.id ?? $index) {
          <button
            class="one-line"
            [disabled]="!canOpen()(chip.task)"
            (click)="chosen.emit(chip.task)"
          >
            @let state = waiting.labelOf(chip.task);
            @if (state) {
              <span [appGlyph]="cloudUploadOutline"></span>
            }
            {{ chip.label }}
            @if (state) {
              <span class="unseen">{{ state | translate }}</span>
            }
          </button>
        }
        @if ($last && packed().hiddenCount; as count) {
          <button class="more" (click)="more.emit()">+{{ count }}</button>
        }
      </div>
    }
  `,
  styles: `
    div {
      display: flex;
      gap: 8px;
      margin-top: 8px;
    }
    button {
      min-width: 44px;
      min-height: 44px;
      padding: 0 12px;
      border: 1px solid var(--edge);
      border-radius: 22px;
      background: var(--ion-item-background);
      font-size: 1.4rem;
      text-align: center;
    }
    .glyph {
      display: inline-block;
      font-size: 1.8rem;
      vertical-align: middle;
    }
    .more {
      flex: none;
      font-weight: var(--strong);
    }
  `,
})
export class TaskChips {
  readonly tasks = input.required<readonly TaskListItem[]>();
  /**
   * The value is itself a function, hence the double call `canOpen()(chip.task)` in the template.
   * Left out, it lets each chip be pressed.
   */
  readonly canOpen = input<(task: TaskListItem) => boolean>(() => true);
  readonly chosen = output<TaskListItem>();
  /** The user wants to see the others. */
  readonly more = output();

  protected readonly cloudUploadOutline = cloudUploadOutline;
  protected readonly waiting = inject(WaitingTasks);
  /** How many letters fit side by side, also after the device was turned. */
  private readonly room = signal(0);
  /**
   * A room of 0 means that nothing has been measured yet, so no lines are drawn. The last argument
   * marks the tasks with a waiting label, by the same test that gives a chip its cloud in the
   * template.
   */
  protected readonly packed = computed(() =>
    this.room()
      ? chipLines(this.tasks(), this.room(), (task) => !!this.waiting.labelOf(task))
      : { lines: [], hiddenCount: 0 },
  );

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const sizes = new ResizeObserver(() => {
      // Read at each resize, as the root font size can differ by then. At 10px per rem, a host
      // 360px wide has room for 360 / (0.75 × 10) = 48 letters. A width of 0 keeps the last room,
      // so the lines are still there when the page is uncovered.
      const rem = parseFloat(getComputedStyle(document.documentElement).fontSize);
      // A covered page has no size.
      if (host.clientWidth) this.room.set(Math.floor(host.clientWidth / (LETTER * rem)));
    });
    // Observing also reports the first size, so no separate measurement is needed at the start.
    sizes.observe(host);
    inject(DestroyRef).onDestroy(() => sizes.disconnect());
  }
}
