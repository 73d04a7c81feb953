/*
 * Turns the addresses from the navigation parameters into entries for the shared picker and
 * answers with the same addresses, their selection updated.
 */
import { Component } from '@angular/core';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';
import { PickerFrame } from '../picker-frame';

/** Selects recipients from the e-mail addresses that the portal knows. */
@Component({
  selector: 'app-email-list-filter',
  imports: [PickerFrame, TranslatePipe],
  template: `
    <app-picker-frame
      [heading]="'common.emailList' | translate"
      [counted]="'additionalTranslation.Emails' | translate"
      [entries]="entries"
      (confirmed)="confirm($event)"
      (cancelled)="page.close()"
    />
  `,
})
export class EmailListFilterPage {
  protected readonly page = currentPage('email-list-filter');

  private readonly addresses = this.page.parameters.addresses;
  /**
   * The mail address is the key, so it must identify an entry: two entries with the same address
   * would be selected together.
   */
  protected readonly entries = this.addresses.map(({ mailAddress, name, selected }) => ({
    key: mailAddress,
    title: mailAddress,
    detail: name,
    name,
    selected,
  }));

  protected confirm(keys: ReadonlySet<string>): Promise<void> {
    // Returns the full list, not just the chosen part: an address whose key is absent comes back
    // with selected false, which also clears an earlier choice.
    return this.page.answer(
      this.addresses.map((entry) => ({ ...entry, selected: keys.has(entry.mailAddress) })),
    );
  }
}
