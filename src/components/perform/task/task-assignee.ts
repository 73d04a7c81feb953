/*
 * Shows the assignment of the open task as text and as the tooltip of the element, with a button
 * that starts the reassignment. The text is derived from the task signal of OpenTask, so it
 * follows when that task changes. Whether the button shows is decided by the parent alone.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { createOutline } from 'ionicons/icons';
import { s30TaskDetailsAssigned } from '@app/domain/perform/task-details';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { OpenTask } from '@app/providers/perform/open-task';
import { TaskActions } from '@app/providers/perform/task-actions';

/** Who has the task, and the way to give it to somebody else. */
@Component({
  selector: 'app-task-assignee',
  imports: [IonIcon, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { '[title]': 'assigned()' },
  template: `
    {{ assigned() }}
    @if (canReassign()) {
      <button
        class="icon"
        [attr.aria-label]="'task.taskQuestionList.EditAssignee' | translate"
        (click)="actions.reassign()"
      >
        <ion-icon name="create-outline" />
      </button>
    }
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      justify-content: space-between;
    }
    .icon {
      margin-inline-end: -12px;
    }
  `,
})
export class TaskAssignee {
  private readonly task = inject(OpenTask).task;
  protected readonly actions = inject(TaskActions);

  readonly canReassign = input.required<boolean>();

  protected readonly assigned = computed(() => s30TaskDetailsAssigned(this.task()));

  constructor() {
    // Registers the icon under its name in kebab case, which is how the template finds
    // "create-outline". Without it the button would be drawn without its icon.
    addIcons({ createOutline });
  }
}
