/*
 * Lets the user choose one option, mostly with a single tap. The tap goes to the draft, and the
 * sheet is done at once unless asksAddInfo() then holds, in which case a text field and a button
 * to finish appear. An option that a reading decides skips the draft and is confirmed directly.
 */
import { Component, computed, input } from '@angular/core';
import { isSameValue } from '@app/common/records';
import { OptionList } from '@app/components/controls/option-list/option-list';
import type { OptionItem } from '@app/components/controls/selector/selection';
import type { Place } from '@app/domain/perform/controls';
import { chosenOptions, offeredOptions } from '@app/domain/perform/options';
import { isDecidedByReading } from '@app/domain/perform/readings';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { AddInfoField } from './add-info-field';
import { AnswerSheet } from './answer-sheet';

/** A tap on an option answers at once, unless the option asks for additional information. */
@Component({
  selector: 'app-single-select',
  imports: [AddInfoField, OptionList, TranslatePipe],
  template: `
    <div>
      <h2>{{ title() }}</h2>
      <small>{{ 'task.nodeView.SelectOne' | translate }}</small>
    </div>
    <app-option-list
      kind="button"
      [items]="items()"
      [selection]="selection()"
      [label]="title()"
      (chosen)="selectSingleOption($event)"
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
      @if (asksAddInfo()) {
        <button type="button" class="btn primary" [disabled]="isBlocked()" (click)="done()">
          {{ 'common.Done' | translate }}
        </button>
      }
    </div>
  `,
  host: { class: 'answer-sheet' },
})
export class SingleSelectSheet extends AnswerSheet {
  readonly place = input<Place>();

  /**
   * Disabled options can be tapped only if the sheet was opened for a cell and the profile has
   * gridOffersDisabled. Without a place, a disabled option stays disabled whatever the profile
   * says.
   */
  protected readonly items = computed(() => {
    const offersAll = this.place() === 'cell' && this.profile().gridOffersDisabled;
    return offeredOptions(this.question()).map(({ label, value, disabled }) => ({
      label: label ?? '',
      value,
      disabled: disabled && !offersAll,
    }));
  });
  protected readonly selection = computed(
    () => new Set(chosenOptions(this.draft()).map(({ value }) => value)),
  );

  protected selectSingleOption({ value }: OptionItem): void {
    const { selectedValueInt, logAddlInfo } = this.question();
    // A reading will replace this choice, so it needs no explanation.
    if (isDecidedByReading(this.question(), value, this.profile()))
      return this.confirm({ ...this.question(), selectedValueInt: value });
    // A second tap on the chosen option keeps the draft and the text typed so far.
    if (!this.selection().has(value)) {
      this.draft.update((draft) => ({ ...draft, selectedValueInt: value }));
      // The stored text belongs to the stored option. With 2 stored along with "cold", a tap on 3
      // empties the field and a tap back on 2 brings "cold" back.
      this.addInfoInput.set(isSameValue(value, selectedValueInt) ? (logAddlInfo ?? '') : '');
    }
    // Asked after the draft has changed, so that the option just tapped counts and not the one
    // before.
    if (!this.asksAddInfo()) this.done();
  }
}
