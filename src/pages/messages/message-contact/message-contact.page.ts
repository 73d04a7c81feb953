/*
 * Shows the contacts that came with the draft in a picker frame and answers with the same
 * contacts, newly marked. The recipient key links an entry to its contact in both directions.
 * Cancelling closes the page without an answer.
 */
import { Component } from '@angular/core';
import { addressedTo, isSameRecipient, recipientKey } from '@app/domain/messages/recipients';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';
import { PickerFrame } from '../picker-frame';

/** Selects recipients from the people in the chosen organizations. */
@Component({
  selector: 'app-message-contact',
  imports: [PickerFrame, TranslatePipe],
  template: `
    <app-picker-frame
      [heading]="'common.contactList' | translate"
      [counted]="'additionalTranslation.Contacts' | translate"
      [entries]="entries"
      (confirmed)="confirm($event)"
      (cancelled)="page.close()"
    />
  `,
})
export class MessageContactPage {
  protected readonly page = currentPage('message-contact');

  private readonly draft = this.page.parameters.messageData;
  private readonly contacts = this.draft.dto?.catactAssociateSelection ?? [];
  /**
   * A contact starts selected by its own flag or because the draft is already addressed to it.
   */
  protected readonly entries = this.contacts.map((contact) => ({
    key: recipientKey(contact),
    title: contact.displayName,
    detail: contact.roleName,
    selected:
      contact.selected || addressedTo(this.draft).some((one) => isSameRecipient(one, contact)),
  }));

  /**
   * Returns every contact, not just the selected ones, so the caller also learns who was
   * deselected.
   */
  protected confirm(keys: ReadonlySet<string>): Promise<void> {
    return this.page.answer(
      this.contacts.map((contact) => ({ ...contact, selected: keys.has(recipientKey(contact)) })),
    );
  }
}
