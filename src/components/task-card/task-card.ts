/*
 * Derives what a list row shows from a single task: its state, times, picture and mark, and
 * whether it can be pressed. The values are computed from the required input, so they follow when
 * the list passes another task object, but not when a field changes inside the same one.
 */
import { Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@ngx-translate/core';
import { addIcons } from 'ionicons';
import { notifications } from 'ionicons/icons';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import { canOpenTask, isInProgress, taskState } from '@app/domain/tasks/task-status';
import { shownTime, taskDueMoment, taskStartMoment } from '@app/domain/tasks/task-times';

/**
 * Without the `#`, which `icon` puts in front of this colour and the task's own alike.
 */
const ICON_COLOR = 'bd9721';

/** A task in a list: `<button [appTaskCard]="task" (click)="open(task)"></button>`. */
@Component({
  selector: 'button[appTaskCard]',
  imports: [IonIcon, TranslatePipe],
  host: {
    type: 'button',
    class: 'row',
    '[disabled]': '!canOpen()',
    '[style.--state]': 'state()?.color',
  },
  templateUrl: './task-card.html',
  styles: `
    small > span + span::before {
      content: '· ';
      font-weight: 400;
    }
    .today {
      color: var(--ion-text-color);
      font-weight: 500;
    }
    ion-icon {
      font-size: min(2rem, 26px);
    }
  `,
})
export class TaskCard {
  readonly appTaskCard = input.required<TaskListItem>();

  protected readonly canOpen = computed(() => canOpenTask(this.appTaskCard()));
  /**
   * May be undefined, in which case the host sets no `--state`.
   */
  protected readonly state = computed(() => taskState(this.appTaskCard()));
  protected readonly isInProgress = computed(() => isInProgress(this.appTaskCard()));
  protected readonly due = computed(() => shownTime(taskDueMoment(this.appTaskCard())));
  protected readonly start = computed(() => shownTime(taskStartMoment(this.appTaskCard())));
  /**
   * `Number` lets 1 and '1' both count, while null becomes 0 and undefined NaN, so neither does.
   */
  protected readonly isNotified = computed(() => Number(this.appTaskCard().notifiedFlag) === 1);
  /** The picture of the task's kind, where the portal has one. */
  protected readonly icon = computed(() => {
    const { questionTypeIcon, questionTypeIconColor } = this.appTaskCard();
    // Without this a task that names no picture would ask for `undefined.svg` or the like.
    if (!questionTypeIcon) return undefined;
    return {
      src: `assets/svg/v15/${questionTypeIcon}.svg`,
      color: `#${questionTypeIconColor || ICON_COLOR}`,
    };
  });

  constructor() {
    addIcons({ notifications });
  }
}
