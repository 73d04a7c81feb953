import { computed, signal } from '@angular/core';
import type { CaseField } from '@app/domain/production/case-labels/case-fields';
import type { Gs1Extra } from '@app/domain/production/case-labels/label-data';
import { isCompleted } from '@app/domain/production/case-labels/two-labels';

/** The first label of the case on a form, while it waits for a second one. The user may type what it lacks instead. */
export class PendingFirstLabel<Label extends { extra: Gs1Extra }> {
  private readonly label = signal<Label | undefined>(undefined);
  private readonly typed = signal<ReadonlySet<CaseField>>(new Set());

  /** Undefined if no second label is needed. */
  readonly first = computed(() => {
    const label = this.label();
    return label && !isCompleted(label.extra, this.typed()) ? label : undefined;
  });

  /** Call this for each new case on the form. */
  begin(label?: Label): void {
    this.label.set(label);
    this.typed.set(new Set());
  }

  /** Call this when a label was joined to that of the case: `label` has the data of both, if something is missing. */
  join(label?: Label): void {
    this.label.set(label);
  }

  /** Whether a new label would replace a case for which the user has typed something. */
  losesTyped(verdict: { kind: string; isJoined?: boolean }): boolean {
    return this.typed().size > 0 && verdict.kind !== 'refused' && !verdict.isJoined;
  }

  type(field: CaseField, value: string): void {
    const others = [...this.typed()].filter((other) => other !== field);
    this.typed.set(new Set(value.trim() ? [...others, field] : others));
  }
}
