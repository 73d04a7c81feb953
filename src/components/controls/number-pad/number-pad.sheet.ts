/*
 * Shows a keypad in a sheet and answers with the typed text and the question it belongs to. Taps
 * and key presses anywhere in the document both end in `enterNum`, which builds the next text from
 * the last one with `typeKey`. The `inputData` signal holds that text; the shown figure, the state
 * of Done and the unsaved check all follow from it.
 */
import { Component, computed, input, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { backspaceOutline } from 'ionicons/icons';
import { plainText } from '@app/common/plain-text';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { Sheet } from '@app/providers/ui/sheets';
import { buttonsArray, keyOf, NumberPadKey, signKey, typeKey } from './keys';

/** What the pad needs of a question. */
export interface NumberPadQuestion {
  /** It can hold markup. */
  questionContent?: string | null;
}

export interface NumberPadResult {
  /** The question that was handed in. */
  questionData: NumberPadQuestion;
  /** As typed: it may hold leading zeros or several points. */
  inputData: string;
}

/** Asks for the numeric answer of a question. */
@Component({
  selector: 'app-number-pad',
  imports: [IonIcon, TranslatePipe],
  host: { '(document:keydown)': 'typeOnKeyboard($event)' },
  template: `
    <!-- A tap leaves the focus where it is: Enter then means Done, not the same key again. -->
    <section (mousedown)="$event.preventDefault()">
      <h2>{{ title() }}</h2>
      <div class="entry">
        <button
          type="button"
          class="icon"
          [attr.aria-label]="'task.taskQuestionList.changeSign' | translate"
          (click)="enterNum(signKey)"
        >
          <b class="figure">+/−</b>
        </button>
        <output>
          @if (inputData()) {
            <b class="figure">{{ inputData() }}</b>
          } @else {
            <em>{{ 'task.taskQuestionList.enterValue' | translate }}</em>
          }
        </output>
      </div>
      <div class="keys">
        @for (key of buttonsArray; track key.number) {
          <button
            type="button"
            class="btn figure"
            [attr.aria-label]="key.icon ? ('common.delete' | translate) : null"
            (click)="enterNum(key)"
          >
            @if (key.icon) {
              <ion-icon [name]="key.icon" />
            } @else {
              {{ key.number === 'point' ? '.' : key.number }}
            }
          </button>
        }
      </div>
      <div class="choices">
        <button type="button" class="btn" (click)="cancel()">
          {{ 'common.cancel' | translate }}
        </button>
        <button type="button" class="btn primary" [disabled]="!canConfirm()" (click)="ok()">
          {{ 'common.Done' | translate }}
        </button>
      </div>
    </section>
  `,
  styles: `
    .entry {
      background: var(--surface);
    }
    output {
      flex: 1;
      /* As wide as the key before it, so that the number stands in the middle. */
      margin-inline-end: 44px;
      color: var(--hint);
      text-align: center;
    }
    output > .figure {
      color: var(--ion-text-color);
      font-size: min(2.8rem, 36px);
      overflow-wrap: anywhere;
      white-space: normal;
    }
  `,
})
export class NumberPadSheet extends Sheet<NumberPadResult> {
  readonly questionData = input.required<NumberPadQuestion>();

  /**
   * The template interpolates this as text, so tags left in it would show up as characters.
   */
  protected readonly title = computed(() => plainText(this.questionData().questionContent));
  /**
   * Text and not a number, so that steps on the way to one, such as '-' or '3.', can be held.
   */
  protected readonly inputData = signal('');
  /** A sign alone is no answer yet. */
  protected readonly canConfirm = computed(() => !['', '-'].includes(this.inputData()));
  /**
   * A template reaches only members of its class, hence these two copies of imported constants.
   */
  protected readonly buttonsArray = buttonsArray;
  protected readonly signKey = signKey;

  constructor() {
    super();
    // Passed as a function, so each call reads the current text. A lone '-' counts as unsaved too,
    // although it cannot be confirmed.
    holdsUnsaved(() => !!this.inputData());
    addIcons({ backspaceOutline });
  }

  protected enterNum(key: NumberPadKey): void {
    this.inputData.update((text) => typeKey(text, key));
  }

  /**
   * Keys without a counterpart on the pad, such as Tab or Enter, give undefined and type nothing.
   */
  protected typeOnKeyboard(event: KeyboardEvent): void {
    const pressed = keyOf(event.key);
    if (pressed) this.enterNum(pressed);
    // A focused button turns Enter into its own click. Without this check, Enter on Cancel would
    // confirm as well.
    const isOnButton = event.target instanceof HTMLButtonElement;
    // The disabled Done button stops only clicks, so the keyboard path has to ask `canConfirm`
    // itself.
    if (event.key === 'Enter' && !isOnButton && this.canConfirm()) this.ok();
  }

  /**
   * Does not check the text: both ways in, the button and Enter, depend on `canConfirm` first.
   */
  protected ok(): void {
    this.confirm({ questionData: this.questionData(), inputData: this.inputData() });
  }
}
