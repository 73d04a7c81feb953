import { Component, computed, input, signal } from '@angular/core';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import type { TaskReceiver } from '@app/domain/tasks/feedback';

/** Who gets what is sent about a task. The receivers themselves carry the choice to the portal. */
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
  /** Nobody is chosen until the user chooses, whoever the portal has marked. */
  protected readonly chosen = signal<string[]>([]);

  protected choose(chosen: string[] = []): void {
    this.chosen.set(chosen);
    for (const receiver of this.receivers() ?? [])
      receiver.checked = chosen.includes(receiver.idString);
  }
}
