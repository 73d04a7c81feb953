/*
 * Binds the rich text editor to the body of the shared draft and, on a phone, scrolls the page as
 * the keyboard opens and closes. Opening centres the focused editor in the space above the
 * keyboard after a short delay; closing scrolls back to the top.
 */
import { Component, inject, input, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { appState } from '@app/common/app-state';
import { CustomField } from '@app/components/controls/form-field/custom-field';
import { RichTextEditor } from '@app/components/controls/rich-text-editor/rich-text-editor';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { whileShown } from '@app/providers/navigation/page-lifecycle';
import { DraftContent } from './draft-content';

import * as keyboard from '@app/device/keyboard';

/** By then the keyboard has opened and the page has its new height. */
const KEYBOARD_DELAY_MS = 100;
const SCROLL_MS = 300;

/** The editor of a mail's body, which stays in view above a phone's keyboard. */
@Component({
  selector: 'app-body-field',
  imports: [CustomField, RichTextEditor, TranslatePipe],
  template: `
    @let label = 'message.message.title' | translate;
    <app-custom-field [label]="label" [requiredText]="requiredText()" [value]="draft.body()">
      <app-rich-text [label]="label" [formControlItem]="draft.bodyControl" />
    </app-custom-field>
  `,
  styles: `
    :host {
      display: block;
    }
    /* A letter is written in lines as wide as the phone. */
    :host ::ng-deep [contenteditable] {
      white-space: normal;
    }
    /* The grey of a quotation is lost on the field at night. */
    :host ::ng-deep [style*='153, 153, 153'] {
      color: var(--hint) !important;
    }
  `,
})
export class BodyField {
  readonly requiredText = input('');

  /**
   * Provided by the page around this field, so the editor writes into the same draft that the page
   * sends.
   */
  protected readonly draft = inject(DraftContent);
  private readonly content = inject(IonContent);
  private readonly richText = viewChild.required(RichTextEditor);

  constructor() {
    if (appState.isNative) whileShown(() => this.followKeyboard());
  }

  focus(): void {
    this.richText().editor.focus();
  }

  /**
   * Starts both listeners and returns the function that undoes them, which also cancels a scroll
   * that is still waiting.
   */
  private followKeyboard(): () => void {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const stops = [
      keyboard.onWillShow((height) => {
        // Remembered so that leaving within the delay does not scroll a page that is no longer
        // shown.
        timer = setTimeout(() => this.centre(height), KEYBOARD_DELAY_MS);
      }),
      keyboard.onWillHide(() => void this.content.scrollToTop(SCROLL_MS)),
    ];
    return () => {
      clearTimeout(timer);
      for (const stop of stops) stop();
    };
  }

  private centre(keyboardHeight: number): void {
    const { editor } = this.richText();
    // The keyboard may have opened for another field, such as the subject; the page then stays
    // where it is.
    if (document.activeElement !== editor) return;
    const { top, height } = editor.getBoundingClientRect();
    // The middle of the editor minus the middle of the free space. With top 500, height 200, a
    // window of 800 and a keyboard of 300, it is 600 - 250 = 350, so the page scrolls down by 350.
    // A negative result scrolls up.
    const distance = top + height / 2 - (innerHeight - keyboardHeight) / 2;
    void this.content.scrollByPoint(0, distance, SCROLL_MS);
  }
}
