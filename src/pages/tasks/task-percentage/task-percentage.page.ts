import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { TranslatePipe } from '@ngx-translate/core';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { TextField } from '@app/components/controls/form-field/text-field';
import { readPercentage } from '@app/domain/perform/percentage';
import type { TaskData } from '@app/domain/tasks/task-data';
import { pageParameters, Pages } from '@app/providers/navigation/pages';

/** Asks how far a task is done that is saved before its end. */
@Component({
  selector: 'app-task-percentage',
  imports: [CommonHeader, IonContent, IonFooter, IonHeader, IonToolbar, TextField, TranslatePipe],
  templateUrl: './task-percentage.page.html',
  styles: `
    .slider {
      display: flex;
      gap: 12px;
      align-items: center;
    }
    [type='range'] {
      flex: 1;
      min-width: 0;
      height: 44px;
      accent-color: var(--accent);
    }
  `,
})
export class TaskPercentagePage {
  protected readonly pages = inject(Pages);

  protected readonly task = pageParameters<{ taskData: TaskData }>().taskData ?? {};
  protected readonly typed = signal<string | undefined>(String(this.task.completePercentage ?? ''));
  protected readonly percentage = computed(() => readPercentage(this.typed() ?? ''));
  /** The user has tried to submit. */
  private readonly dirty = signal(false);
  protected readonly error = computed(() => {
    if (!this.dirty() || this.percentage() !== null) return '';
    return this.typed()?.trim()
      ? 'task.TaskPercentage.outOfRange'
      : 'task.taskAbandon.Completeisrequired';
  });

  protected submitTaskPercentage(): void {
    this.dirty.set(true);
    const completePercentage = this.percentage();
    if (completePercentage === null) return;
    void this.pages.answer('callbackToSave', { ...this.task, completePercentage, doneFlag: false });
  }
}
