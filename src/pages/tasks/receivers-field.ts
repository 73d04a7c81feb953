import { Component, computed, input, signal } from '@angular/core';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import type { TaskReceiver } from '@app/domain/tasks/feedback';

/**
 * Selects the recipients of a message or request about a task. The selection is stored in their records, which are sent
 * to the portal.
 */
@Component({
  selector: 'app-receivers-field',
  imports: [ChoiceField],
  template: `
    <app-choice-field
      several
      [label]="label()"
      [requiredText]="requiredText()"
      [options]="options()"
      [value]="chosen()"
      (valueChange)="choose($event)"
    />
  `,
  styles: ':host { display: block; }',
})
export class ReceiversField {
  readonly label = input.required<string>();
  readonly requiredText = input.required<string>();
  readonly receivers = input.required<TaskReceiver[] | null | undefined>();

  protected readonly options = computed(() =>
    (this.receivers() ?? []).map(({ idString, name }) => ({ value: idString, label: name })),
  );
  /** The ids of the selected recipients. Initially there are none, even if the portal has selected some. */
  protected readonly chosen = signal<string[]>([]);

  protected choose(chosen: string[] = []): void {
    this.chosen.set(chosen);
    for (const receiver of this.receivers() ?? [])
      receiver.checked = chosen.includes(receiver.idString);
  }
}
