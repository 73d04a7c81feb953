/*
 * Lays out a picker around an alphabetical list and keeps the user's choice until it is confirmed
 * or cancelled. The entries come in with their initial selection, the letter picker changes a
 * local set of keys through a two-way binding, and only Confirm hands that set to the parent. The
 * entries themselves are not modified.
 */
import { Component, input, linkedSignal, output } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import {
  type LetterEntry,
  LetterPicker,
} from '@app/components/controls/letter-picker/letter-picker';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** The page layout of all recipient pickers, with the count, an alphabetical list, Cancel and Confirm. */
@Component({
  selector: 'app-picker-frame',
  imports: [
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    IonToolbar,
    LetterPicker,
    TranslatePipe,
  ],
  host: { class: 'ion-page' },
  template: `
    <ion-header>
      <app-common-header [title]="heading()" />
      <ion-toolbar>
        <p class="fact">
          <b class="figure">{{ chosen().size }}/{{ entries().length }}</b>
          <span>{{ counted() }}</span>
        </p>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      <app-letter-picker [entries]="entries()" [(chosen)]="chosen" />
    </ion-content>
    <ion-footer>
      <button class="btn" (click)="cancelled.emit()">{{ 'common.cancel' | translate }}</button>
      <button class="btn primary" (click)="confirmed.emit(chosen())">
        {{ 'common.confirm' | translate }}
      </button>
    </ion-footer>
  `,
})
export class PickerFrame {
  readonly heading = input.required<string>();
  /** The word for the counted entries. */
  readonly counted = input.required<string>();
  /**
   * An entry without `selected` starts out unselected.
   */
  readonly entries = input.required<readonly (LetterEntry & { selected?: boolean })[]>();
  /** Emits the keys of the selected entries. */
  readonly confirmed = output<ReadonlySet<string>>();
  /**
   * Carries no value, so the parent's own selection stands.
   */
  readonly cancelled = output();

  /**
   * Writable by the picker, but rebuilt from the `selected` flags when the entries change, which
   * discards unconfirmed choices. Two entries of which one is selected give a set of one key and
   * the count 1/2.
   */
  protected readonly chosen = linkedSignal<ReadonlySet<string>>(
    () => new Set(this.entries().flatMap(({ key, selected }) => (selected ? [key] : []))),
  );
}
