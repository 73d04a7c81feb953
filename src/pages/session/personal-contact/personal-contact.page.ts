/*
 * Shows the e-mail address, phone number and postal address that the page was opened with, one row
 * each. The list is built once when the page is created, and nothing here can be edited.
 */
import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { callOutline, homeOutline, mailOutline } from 'ionicons/icons';
import { PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';

/** The user's own contact details. */
@Component({
  selector: 'app-personal-contact',
  imports: [CommonHeader, IonContent, PageHeader, IonIcon, TranslatePipe],
  template: `
    <ion-header>
      <app-common-header [title]="'updateInfo.info.personalContact' | translate" />
    </ion-header>
    <ion-content>
      @for (way of ways; track way.label) {
        <div class="row">
          <span class="tag"><ion-icon [name]="way.icon" /></span>
          <span>
            <b>{{ way.text }}</b>
            <small>{{ way.label | translate }}</small>
          </span>
        </div>
      } @empty {
        <p>{{ 'schedule.availability.NoData' | translate }}</p>
      }
    </ion-content>
  `,
})
export class PersonalContactPage {
  private readonly contact = currentPage('personal-contact').parameters.contact;
  /**
   * Entries without text are dropped, be they missing or empty: with only a phone number there is
   * one row, and with nothing at all the template shows its "no data" text. The template tracks
   * rows by label, so each label must stay unique.
   */
  protected readonly ways = [
    { icon: 'mail-outline', label: 'updateInfo.contact.EmailTip', text: this.contact.email },
    { icon: 'call-outline', label: 'updateInfo.contact.PhoneTip', text: this.contact.phone },
    { icon: 'home-outline', label: 'updateInfo.contact.AddressTip', text: this.contact.address },
  ].filter(({ text }) => text);

  constructor() {
    // The rows name their icons as text, so each one has to be registered here: callOutline
    // becomes 'call-outline'. A new kind of row needs its icon added too.
    addIcons({ callOutline, homeOutline, mailOutline });
  }
}
