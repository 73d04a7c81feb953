import { Component, computed, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { clipboardOutline } from 'ionicons/icons';
import { taskIcon } from '@app/domain/tasks/task-icon';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { WaitingTasks } from '@app/providers/tasks/waiting-tasks';

/** A task without a time: the picture of its kind stands where the due time would. */
@Component({
  selector: 'button[appOnDemandRow]',
  imports: [IonIcon, TranslatePipe],
  host: { type: 'button', class: 'row' },
  template: `
    @if (icon(); as icon) {
      <ion-icon [src]="icon.src" [style.color]="icon.color" />
    } @else {
      <ion-icon name="clipboard-outline" />
    }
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

  private readonly waitingTasks = inject(WaitingTasks);
  protected readonly waiting = computed(() => this.waitingTasks.labelOf(this.appOnDemandRow()));
  protected readonly icon = computed(() => taskIcon(this.appOnDemandRow()));

  constructor() {
    addIcons({ clipboardOutline });
  }
}
