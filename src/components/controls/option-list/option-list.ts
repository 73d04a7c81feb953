import { Component, effect, ElementRef, inject, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { checkmark } from 'ionicons/icons';
import { ListEnd, longList } from '../long-list/long-list';
import type { OptionItem, Selection } from '@app/components/controls/selector/selection';
import { TranslatePipe } from '@app/pipes/translate.pipe';

let lists = 0;

/** The options of a choice sheet, however many there are. */
@Component({
  selector: 'app-option-list',
  imports: [IonIcon, ListEnd, TranslatePipe],
  host: {
    // The second class keeps a drag in the list from closing the sheet.
    class: 'options ion-content-scroll-host',
    '[attr.role]': "kind() === 'radio' || kind() === 'checkmark' ? 'radiogroup' : 'group'",
    '[attr.aria-label]': 'label()',
  },
  templateUrl: './option-list.html',
  styles: `
    button {
      width: 100%;
    }
    [aria-pressed='true'] > span {
      color: var(--accent);
      font-weight: var(--strong);
    }
  `,
})
export class OptionList {
  readonly items = input.required<readonly OptionItem[]>();
  readonly selection = input.required<Selection>();
  /** One of many is a radio button, or a check mark behind the chosen one; buttons are for lists that close at once. */
  readonly kind = input<'checkbox' | 'radio' | 'checkmark' | 'button'>('checkbox');
  readonly label = input('');
  readonly chosen = output<OptionItem>();

  protected readonly rows = longList(this.items, this.items);
  /** Radio buttons of one name exclude each other, in the whole document. */
  protected readonly name = `options-${++lists}`;

  constructor() {
    addIcons({ checkmark });
    const list = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    effect(() => {
      this.items();
      list.scrollTop = 0;
    });
  }

  /** Also true for an option without a value: selecting it would look like no selection. */
  protected isOff({ value, disabled }: OptionItem): boolean {
    return !!disabled || (value == null && this.kind() !== 'checkbox');
  }
}
