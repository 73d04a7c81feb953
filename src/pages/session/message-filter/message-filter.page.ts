/*
 * Lets the user choose the channels for each kind of message and saves the whole settings object
 * through Forms. The settings arrive as a page parameter, and a text copy made at the start shows
 * whether anything has changed.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { AuthService } from '@app/providers/session/auth.service';
import { Forms } from '@app/providers/portal/forms';
import { currentPage } from '@app/providers/navigation/pages';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';

/** The portal's own inbox comes first and needs no heading. */
const CHANNELS = [
  { flag: 'portal', title: 'updateInfo.messageFilter.Portal' },
  { flag: 'dashboard', title: 'dashboard.dashboardMain.Dashboard' },
  { flag: 'text', title: 'additionalTranslation.Text' },
  { flag: 'push', title: 'additionalTranslation.PushToDevice' },
  { flag: 'email', title: 'message.message.Email' },
  { flag: 'voice', title: 'updateInfo.messageFilter.Voice' },
] as const;

/** On which channels each kind of message reaches the user. */
@Component({
  selector: 'app-message-filter',
  imports: [AppForm, CommonHeader, IonContent, PageFooter, PageHeader, TranslatePipe],
  templateUrl: './message-filter.page.html',
})
export class MessageFilterPage {
  private readonly auth = inject(AuthService);
  private readonly forms = inject(Forms);

  /**
   * No copy is made here, so the page works on the object it was opened with, and save() sends
   * that same object.
   */
  protected readonly settings = currentPage('message-filter').parameters.messageFilter;
  /**
   * A text copy, because a second reference to the object would change along with it. It must stay
   * below settings, since field initializers run in order.
   */
  private readonly begun = JSON.stringify(this.settings);
  /**
   * Voice is offered only if the settings enable it. The rest keep the order of CHANNELS, with the
   * portal first.
   */
  protected readonly channels = CHANNELS.filter(
    ({ flag }) => flag !== 'voice' || this.settings.voiceNotificationEnabled,
  );

  constructor() {
    // Compares contents, so a choice that is changed and then changed back does not count as
    // unsaved.
    holdsUnsaved(() => JSON.stringify(this.settings) !== this.begun);
  }

  protected save(): Promise<boolean> {
    return this.forms.send(
      () => this.auth.saveMessageFilter(this.settings),
      'updateInfo.messageFilter.SaveSuccessfully',
    );
  }
}
