import { Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@ngx-translate/core';
import { shippedPicture } from '@app/common/shipped-picture';
import { addIcons } from 'ionicons';
import { notifications } from 'ionicons/icons';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import {
  canOpenTask,
  isInProgress,
  itemStatusIdV20,
  taskState,
  TaskStatusIdV20,
} from '@app/domain/tasks/task-status';
import { shownTime, taskDueMoment, taskStartMoment } from '@app/domain/tasks/task-times';

const ICON_COLOR = 'bd9721';

/** A task in a list: `<button [appTaskCard]="task" (click)="open(task)"></button>`. */
@Component({
  selector: 'button[appTaskCard]',
  imports: [IonIcon, TranslatePipe],
  host: {
    type: 'button',
    class: 'row',
    '[class.future]': 'isFuture()',
    '[disabled]': '!canOpen()',
    '[style.--state]': 'state()?.color',
  },
  templateUrl: './task-card.html',
  styles: `
    :host(.future) {
      --ion-text-color: var(--muted);
    }
    /* Between two facts stands a dot; the one before the first fact of a line is cut off. */
    span > small {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      margin-inline-start: -12px;
      clip-path: inset(0 0 0 12px);
    }
    small > * {
      margin-inline-start: 12px;
    }
    [role='img'] {
      display: flex;
    }
    span:not([role]) + span::before {
      float: inline-start;
      width: 12px;
      margin-inline-start: -12px;
      content: '·';
      color: var(--muted);
      font-weight: 400;
      text-align: center;
    }
    .today {
      color: var(--ion-text-color);
      font-weight: var(--strong);
    }
    ion-icon {
      margin-inline-end: -8px;
      font-size: 1.8rem;
    }
  `,
})
export class TaskCard {
  readonly appTaskCard = input.required<TaskListItem>();

  protected readonly canOpen = computed(() => canOpenTask(this.appTaskCard()));
  protected readonly isFuture = computed(
    () => itemStatusIdV20(this.appTaskCard()) === TaskStatusIdV20.FUTURE,
  );
  protected readonly state = computed(() => taskState(this.appTaskCard()));
  protected readonly isInProgress = computed(() => isInProgress(this.appTaskCard()));
  protected readonly due = computed(() => shownTime(taskDueMoment(this.appTaskCard())));
  protected readonly start = computed(() => shownTime(taskStartMoment(this.appTaskCard())));
  protected readonly isNotified = computed(() => Number(this.appTaskCard().notifiedFlag) === 1);
  /** The picture of the task's kind, where the portal has one. */
  protected readonly icon = computed(() => {
    const { questionTypeIcon, questionTypeIconColor } = this.appTaskCard();
    if (!questionTypeIcon) return undefined;
    return {
      src: shippedPicture(`assets/svg/v15/${questionTypeIcon}.svg`),
      color: this.isFuture() ? undefined : `#${questionTypeIconColor || ICON_COLOR}`,
    };
  });

  constructor() {
    addIcons({ notifications });
  }
}
