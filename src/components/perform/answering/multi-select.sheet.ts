/*
 * Lets the user tick several options and confirm them together. Each tap changes the draft, the
 * ticks are computed from that draft, and the question itself is not written to here. The button
 * at the end calls done() and is disabled as long as isBlocked() holds.
 */
import { Component, computed } from '@angular/core';
import { OptionList } from '@app/components/controls/option-list/option-list';
import type { OptionItem } from '@app/components/controls/selector/selection';
import { chosenOptions, offeredOptions, toggledValues } from '@app/domain/perform/options';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { AddInfoField } from './add-info-field';
import { AnswerSheet } from './answer-sheet';

@Component({
  selector: 'app-multi-select',
  imports: [AddInfoField, OptionList, TranslatePipe],
  template: `
    <div>
      <h2>{{ title() }}</h2>
      <small>{{ 'task.nodeView.SelectAllThatApply' | translate }}</small>
    </div>
    <app-option-list
      [items]="items()"
      [selection]="selection()"
      [label]="title()"
      (chosen)="toggleMultiSelectOption($event)"
    />
    @if (asksAddInfo()) {
      <app-add-info-field
        [rule]="rule()"
        [placeholder]="captions().enterAddInfo"
        [(text)]="addInfoInput"
      />
    }
    <div class="choices">
      <button type="button" class="btn" (click)="cancel()">
        {{ 'common.cancel' | translate }}
      </button>
      <button type="button" class="btn primary" [disabled]="isBlocked()" (click)="done()">
        {{ captions().confirmSeveral | translate }}
      </button>
    </div>
  `,
  host: { class: 'answer-sheet' },
})
export class MultiSelectSheet extends AnswerSheet {
  protected readonly items = computed(() =>
    offeredOptions(this.question()).map(({ label, value }) => ({ label: label ?? '', value })),
  );
  protected readonly selection = computed(
    () => new Set(chosenOptions(this.draft()).map(({ value }) => value)),
  );

  protected toggleMultiSelectOption({ value }: OptionItem): void {
    // Drops null and undefined only; an option with the value 0 or an empty string can still be
    // ticked.
    if (value == null) return;
    // Builds a new object, since a signal that gets the same reference back tells nobody, and the
    // ticks would stay as they were.
    this.draft.update((draft) => ({ ...draft, selectedValueArray: toggledValues(draft, value) }));
  }
}
