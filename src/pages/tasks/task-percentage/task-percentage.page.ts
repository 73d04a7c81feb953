/*
 * Turns a typed text into a percentage and answers the opener with a copy of the task that carries
 * it. The text is the one piece of state: the percentage and the check for unsaved input are both
 * derived from it.
 */
import { Component, computed, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { TextField } from '@app/components/controls/form-field/text-field';
import { readPercentage } from '@app/domain/perform/percentage';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';

/** Asks for the percentage that is done when a task is saved before completion. */
@Component({
  selector: 'app-task-percentage',
  imports: [
    AppForm,
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    IonToolbar,
    TextField,
    TranslatePipe,
  ],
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
  protected readonly page = currentPage('task-percentage');
  protected readonly task = this.page.parameters.taskData;
  /**
   * With ??, a percentage of 0 begins as '0', while a missing one begins as an empty text.
   */
  protected readonly typed = signal<string | undefined>(String(this.task.completePercentage ?? ''));
  protected readonly percentage = computed(() => readPercentage(this.typed() ?? ''));

  constructor() {
    // Read once as the measure. If the page began with '40', then '50' is unsaved and '40' typed
    // again is not.
    const begun = this.typed();
    holdsUnsaved(() => this.typed() !== begun);
  }

  protected submitTaskPercentage(): void {
    const completePercentage = this.percentage();
    // Compared with null, so that 0 is still accepted. Without a percentage the page stays open.
    if (completePercentage === null) return;
    void this.page.answer({ ...this.task, completePercentage, doneFlag: false });
  }
}
