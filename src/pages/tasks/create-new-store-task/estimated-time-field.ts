/*
 * Shows a duration as hours and minutes and lets the user change it in a sheet. The minutes model
 * holds the value and passes changes to the parent, while the text on the button is only derived
 * from it.
 */
import { Component, computed, inject, model } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { timeOutline } from 'ionicons/icons';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheets } from '@app/providers/ui/sheets';
import { EstimatedTimeSheet } from './estimated-time.sheet';

/** The estimated time for the task, in minutes. */
@Component({
  selector: 'app-estimated-time-field',
  imports: [IonIcon, TranslatePipe],
  host: { class: 'field' },
  template: `
    <span id="store-task-estimate">
      {{ 'supervisor.createNewStoreTask.LaborTime' | translate }}
    </span>
    <button
      #button
      type="button"
      id="store-task-estimated"
      aria-labelledby="store-task-estimate store-task-estimated"
      (click)="ask()"
    >
      @if (minutes()) {
        <span>{{ shown() }}</span>
      } @else {
        <em>{{ 'supervisor.createNewStoreTask.EstimatedTimeRequired' | translate }}</em>
      }
      <ion-icon name="time-outline" />
    </button>
  `,
})
export class EstimatedTimeField {
  private readonly sheets = inject(Sheets);

  readonly minutes = model<number | null>();

  protected readonly shown = computed(() => {
    // For example, 95 minutes become the parts 1 and 35 and are shown as 01:35. The template shows
    // its prompt instead when the value is 0 or missing.
    const minutes = this.minutes() ?? 0;
    const parts = [Math.floor(minutes / 60), minutes % 60];
    return parts.map((part) => String(part).padStart(2, '0')).join(':');
  });

  constructor() {
    addIcons({ timeOutline });
  }

  protected async ask(): Promise<void> {
    const chosen = await this.sheets.open(EstimatedTimeSheet, { minutes: this.minutes() ?? 0 });
    // Compared with undefined rather than tested for truth, so that a chosen 0 is stored as well
    // and brings the prompt back.
    if (chosen !== undefined) this.minutes.set(chosen);
  }
}
