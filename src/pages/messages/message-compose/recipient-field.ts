/*
 * Presents the recipients held by the injected Recipients as chips, an error text and a line that
 * names the other type. No copy is kept here: the computed values follow the shared state, so two
 * fields of different type stay in step. The lists in names feed both the error and that line, and
 * type decides which of them is which.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { listOutline, peopleOutline } from 'ionicons/icons';
import { text } from '@app/common/text';
import { TextField } from '@app/components/controls/form-field/text-field';
import { NameChips } from '@app/components/controls/name-chips/name-chips';
import { type ReceiverType, recipientKey } from '@app/domain/messages/recipients';
import { NameAbbreviationsPipe } from '@app/pipes/text-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Recipients } from './recipients';

/** The field "To" for one type of recipient, with chips, a search and a button for the picker. */
@Component({
  selector: 'app-recipient-field',
  imports: [IonIcon, NameAbbreviationsPipe, NameChips, TextField, TranslatePipe],
  templateUrl: './recipient-field.html',
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: 8px;
      overflow-wrap: anywhere;
    }
    .row > .avatar {
      background: var(--surface);
    }
  `,
})
export class RecipientField {
  readonly type = input.required<Exclude<ReceiverType, ''>>();

  protected readonly recipients = inject(Recipients);

  protected readonly contactChips = computed(() =>
    this.recipients
      .contacts()
      .map((contact) => ({ key: recipientKey(contact), title: contact.displayName, contact })),
  );
  /**
   * Chosen entries with the same mail address become one chip, because the map holds one value per
   * address: it keeps the place of the first entry and the name of the last. The keys are
   * therefore unique.
   */
  protected readonly addressChips = computed(() => {
    const chosen = this.recipients.chosenAddresses();
    const byAddress = new Map(chosen.map(({ mailAddress, name }) => [mailAddress, name]));
    return [...byAddress].map(([key, name]) => ({ key, title: key, name }));
  });
  private readonly names = computed(() => ({
    Contact: this.contactChips().map(({ title }) => title),
    'E-Mail': this.recipients.addresses(),
  }));
  /**
   * A typed but unchosen name comes first, even if there are contacts already: one contact plus a
   * leftover "Bo" still gives NameNotChosen.
   */
  protected readonly error = computed(() => {
    if (this.type() === 'Contact' && this.recipients.hasUnchosenName())
      return text('message.messageCompose.NameNotChosen');
    // Only the own type counts here, so a chosen address does not satisfy a field for contacts.
    return this.names()[this.type()].length ? '' : text('message.messageCompose.RecipientRequired');
  });
  /** The recipients of the other type, who get the mail too. */
  protected readonly others = computed(() =>
    this.names()[this.type() === 'Contact' ? 'E-Mail' : 'Contact'].join('; '),
  );

  constructor() {
    addIcons({ listOutline, peopleOutline });
  }

  /** Closes the keyboard on Enter, so that the search results are visible. */
  protected closeKeyboard(event: Event): void {
    if (!(event.target instanceof HTMLInputElement)) return;
    // Without this, Enter would also trigger its default action, such as submitting a surrounding
    // form.
    event.preventDefault();
    event.target.blur();
  }
}
