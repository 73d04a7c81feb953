import { Component, computed, input, linkedSignal } from '@angular/core';
import { text } from '@app/common/text';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import type { SelectableAssociate } from '@app/domain/tasks/reassign';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** Groups by the first letter of the last name. */
const GROUPS = [
  { value: 'abcd', label: 'task.taskEscalate.AD' },
  { value: 'efgh', label: 'task.taskEscalate.EH' },
  { value: 'ijklm', label: 'task.taskEscalate.IM' },
  { value: 'nopqrs', label: 'task.taskEscalate.NS' },
  { value: 'tuvwxyz', label: 'task.taskEscalate.TZ' },
];

/** The people who will get a reassigned task. The checkboxes only help the user to keep track, and are not sent. */
@Component({
  selector: 'app-matching-associates',
  imports: [ChoiceBar, TranslatePipe],
  template: `
    <app-choice-bar
      [label]="'task.taskEscalate.Reassign' | translate"
      [choices]="groups()"
      [(value)]="letters"
    />
    <label class="check">
      <input type="checkbox" [checked]="isAllTicked()" (change)="tickAll()" />
      <b>{{ 'task.taskEscalate.All' | translate }}</b>
    </label>
    @for (associate of shown(); track associate) {
      <label class="check">
        <input type="checkbox" [checked]="ticked().has(associate)" (change)="tick(associate)" />
        {{ associate.displayName }}
      </label>
    } @empty {
      <p>{{ 'common.noResults' | translate }}</p>
    }
  `,
  styles: ':host { display: block; }',
})
export class MatchingAssociates {
  readonly associates = input.required<readonly SelectableAssociate[]>();

  protected readonly groups = computed(() =>
    GROUPS.map(({ value, label }) => ({
      value,
      label: text(label),
      figure: this.inGroup(value).length,
    })),
  );
  protected readonly letters = linkedSignal({
    source: this.associates,
    computation: () => GROUPS[0].value,
  });
  protected readonly ticked = linkedSignal<ReadonlySet<SelectableAssociate>>(
    () => new Set(this.associates().filter(({ selected }) => selected)),
  );
  protected readonly isAllTicked = computed(() => this.ticked().size === this.associates().length);
  protected readonly shown = computed(() => this.inGroup(this.letters()));

  protected tickAll(): void {
    this.ticked.set(new Set(this.isAllTicked() ? [] : this.associates()));
  }

  protected tick(associate: SelectableAssociate): void {
    const ticked = new Set(this.ticked());
    if (!ticked.delete(associate)) ticked.add(associate);
    this.ticked.set(ticked);
  }

  private inGroup(letters: string): SelectableAssociate[] {
    return this.associates().filter((associate) => isInGroup(letters, associate));
  }
}

/**
 * Whether the person is in a group. People without a last name are in the first one, those with an empty one in all of
 * them.
 */
export function isInGroup(letters: string, { lastName }: Partial<SelectableAssociate>): boolean {
  return letters.includes((lastName ?? 'a').charAt(0).toLowerCase());
}
