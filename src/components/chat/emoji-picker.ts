/*
 * Loads an emoji element on creation, puts it into the host and passes on what the user picks.
 * Disallowed emojis are stopped twice: a style sheet inside the element hides their buttons, and
 * the click handler drops them. If loading fails, a short message takes the element's place.
 */
import { Component, effect, ElementRef, inject, input, output, signal } from '@angular/core';
import type Picker from 'emoji-picker-element/picker';
import { getTimeFormatLanguage } from '@app/common/locale-formats';
import { baseEmoji } from '@app/domain/chat/outgoing-text';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** The emojis to choose from. Its code and its data, which the app serves itself, are loaded when it first shows. */
@Component({
  selector: 'app-emoji-picker',
  imports: [TranslatePipe],
  template: `
    @if (hasFailed()) {
      <small>{{ 'common.notLoaded' | translate }}</small>
    }
  `,
  styles: `
    :host {
      display: block;
      height: min(320px, 42vh);
    }
    :host ::ng-deep emoji-picker {
      --background: transparent;
      --border-size: 0;
      --category-font-size: 1.4rem;
      --emoji-padding: 8px;
      --emoji-size: 28px;
      --category-emoji-padding: 6px;
      --category-emoji-size: 22px;
      --indicator-color: var(--accent);
      --input-border-color: var(--edge);
      --input-border-radius: 8px;
      --input-font-size: 1.6rem;
      --input-padding: 10px 12px;
      --num-columns: 7;
      --outline-color: var(--accent);
      width: 100%;
      height: 100%;
    }
  `,
})
export class EmojiPicker {
  /** Emojis that are not offered, in any skin tone. */
  readonly disallowed = input<readonly string[]>([]);
  readonly picked = output<string>();

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  /** The picker cannot leave emojis out, but it names each button after its emoji. */
  private readonly hiding = document.createElement('style');
  protected readonly hasFailed = signal(false);

  constructor() {
    // Runs again when the list changes. The style element stays the same one, so a picker that is
    // already shown follows.
    effect(() => {
      const bases = this.disallowed().map(baseEmoji);
      // Buttons may be named with or without the variation selector U+FE0F, so the rules cover
      // each emoji as given, its base, and its base with the selector.
      const forms = [...this.disallowed(), ...bases, ...bases.map((emoji) => `${emoji}\uFE0F`)];
      this.hiding.textContent = forms
        .map((emoji) => `button[id$="-${CSS.escape(emoji)}"] { display: none }`)
        .join('\n');
    });
    // The type import above is erased when compiled, so the picker's code is fetched here and not
    // with the app's start.
    createPicker().then(
      (picker) => this.show(picker),
      () => this.hasFailed.set(true),
    );
  }

  private show(picker: Picker): void {
    picker.classList.add(document.documentElement.classList.contains('night') ? 'dark' : 'light');
    picker.addEventListener('emoji-click', ({ detail: { unicode } }) => {
      // Compares base forms on both sides, so a skin tone chosen inside the picker does not get a
      // disallowed emoji through.
      if (unicode && !this.disallowed().map(baseEmoji).includes(baseEmoji(unicode)))
        this.picked.emit(unicode);
    });
    // Must go into the shadow root, as styles from outside do not reach the buttons there.
    picker.shadowRoot?.append(this.hiding);
    this.host.append(picker);
  }
}

async function createPicker(): Promise<Picker> {
  const locale = getTimeFormatLanguage();
  // The code and the Spanish texts load side by side. For other languages no texts are passed, and
  // the element keeps its own defaults.
  const [{ default: EmojiElement }, texts] = await Promise.all([
    import('emoji-picker-element/picker'),
    locale === 'es' ? import('emoji-picker-element/i18n/es') : undefined,
  ]);
  const dataSource = `assets/emoji/${locale}/cldr/data.json`;
  return new EmojiElement({ locale, dataSource, ...(texts && { i18n: texts.default }) });
}
