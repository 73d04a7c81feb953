import {
  booleanAttribute,
  afterNextRender,
  afterRenderEffect,
  Component,
  DestroyRef,
  effect,
  ElementRef,
  inject,
  Injector,
  input,
  linkedSignal,
  type OnDestroy,
  output,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { add, backspaceOutline, checkmark, remove } from 'ionicons/icons';
import { replaceDecimalComma } from '@app/common/number-text';
import { SelectOnFocus } from '@app/components/controls/select-on-focus';
import type { Quantity } from '@app/domain/production/item';
import {
  backspace,
  calculateExpression,
  formatQuantity,
  type KeypadText,
  pressKey,
  stepped,
} from '@app/domain/production/keypad';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { UiTool } from '@app/providers/ui/ui-tool';

const KEYS = [...'+-*/123456789', '0', '.'];
const SIGNS: Partial<Record<string, string>> = { '-': '−', '*': '×', '/': '÷' };
let lastId = 0;

/** A quantity between minus and plus, with a calculator's keypad. While that is open, the value may be "12+". */
@Component({
  selector: 'app-quantity-input',
  imports: [IonIcon, SelectOnFocus, TranslatePipe],
  host: { class: 'field' },
  templateUrl: './quantity-input.html',
  styleUrl: './quantity-input.css',
})
export class QuantityInput implements OnDestroy {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly injector = inject(Injector);
  private readonly uiTool = inject(UiTool);

  readonly value = input<Quantity | null | undefined>('0');
  readonly unit = input<string | undefined>('');
  readonly leftLabel = input.required<string>();
  /** The device's keyboard in place of the keypad. */
  readonly useNativeKeyboard = input(false, { transform: booleanAttribute });
  /** The minus button stops here. */
  readonly min = input(0);
  readonly valueChange = output<string>();
  readonly keyboardStateChange = output<boolean>();

  protected readonly id = `quantity-${++lastId}`;
  protected readonly keys = KEYS;
  protected readonly signs = SIGNS;
  protected readonly text = linkedSignal(() => String(this.value() ?? ''));
  protected readonly isOpen = signal(false);
  private readonly field = viewChild.required<ElementRef<HTMLInputElement>>('field');
  /** Nothing has been typed since the tap on the field: the next digit replaces the number. */
  private isFresh = true;

  constructor() {
    addIcons({ add, backspaceOutline, checkmark, remove });
    // Before the tapped button acts: it may delete the item or reset its quantity, which would come back.
    const close = (tap: Event) => this.closeOnOutsideTap(tap);
    document.addEventListener('click', close, true);
    inject(DestroyRef).onDestroy(() => document.removeEventListener('click', close, true));
    // The page may learn only after the keypad has opened that this device cannot use it.
    effect(() => {
      if (this.useNativeKeyboard() && untracked(this.isOpen)) this.show(false);
    });
    // The page can put another number there after the tap, and the first digit would be added to it.
    afterRenderEffect(() => {
      this.text();
      const field = this.field().nativeElement;
      const isEntered = this.useNativeKeyboard() && document.activeElement === field;
      if (isEntered && this.isFresh) field.select();
    });
  }

  /** Unlike a `DestroyRef` callback, this runs while the outputs still deliver. */
  ngOnDestroy(): void {
    if (this.isOpen()) this.show(false);
  }

  protected enter(): void {
    if (this.isOpen()) return;
    this.isFresh = true;
    if (this.useNativeKeyboard()) return;
    this.show(true);
    afterNextRender(() => this.host.scrollIntoView?.({ behavior: 'smooth', block: 'center' }), {
      injector: this.injector,
    });
  }

  protected press(key: string): void {
    this.edit((typed) => pressKey(typed, key));
  }

  protected erase(): void {
    this.edit(backspace);
  }

  protected step(step: 1 | -1): void {
    const text = stepped(this.text(), step);
    if (text === undefined) this.uiTool.warn('ImsTask.Keypad.CannotCalculate');
    else this.write(Number(text) < this.min() ? String(this.min()) : text);
  }

  protected close(): void {
    const { value, error } = calculateExpression(this.text());
    if (error !== undefined) return this.uiTool.toast(error);
    this.write(formatQuantity(value));
    this.show(false);
  }

  private closeOnOutsideTap(tap: Event): void {
    if (this.isOpen() && !tap.composedPath().includes(this.host)) this.close();
  }

  protected type(field: HTMLInputElement): void {
    // The keypad types without events; there, one comes from a scan whose characters were taken out again.
    if (this.useNativeKeyboard()) this.isFresh = false;
    replaceDecimalComma(field);
    this.write(field.value);
  }

  protected write(text: string): void {
    this.text.set(text);
    this.valueChange.emit(text);
  }

  private edit(change: (typed: KeypadText) => KeypadText): void {
    const { text, isFresh } = change({ text: this.text(), isFresh: this.isFresh });
    this.isFresh = isFresh;
    this.write(text);
  }

  private show(isOpen: boolean): void {
    this.isOpen.set(isOpen);
    this.keyboardStateChange.emit(isOpen);
  }
}
