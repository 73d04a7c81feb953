/*
 * Shows a card on the home with a row for mail and, where permitted, rows for chat and report
 * cards. The unread figures come from the notification service, while the report cards are loaded
 * through the home. A single computed joins both sources into the rows, and each row carries the
 * function that opens its own page.
 */
import { Component, computed, inject } from '@angular/core';
import { hasPermission } from '@app/common/app-state';
import { text } from '@app/common/text';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { NotificationService } from '@app/providers/messages/notification.service';
import { Modules } from '@app/providers/navigation/modules.service';
import { Pages } from '@app/providers/navigation/pages';
import { ReportCards } from '@app/providers/reports/report-cards';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { Figure, FigureRows } from '@app/widgets/shared/figure-rows';
import { HomeContainer } from '../home-container';

/** How much is unread, and how many report cards there are. */
@Component({
  selector: 'app-communication-container',
  imports: [CardFrame, FigureRows, TranslatePipe],
  template: `
    <app-card-frame [heading]="'home.home.Community' | translate" [open]="openHub">
      <app-figure-rows [figures]="figures()" />
    </app-card-frame>
  `,
})
export class CommunicationContainer extends HomeContainer {
  private readonly modules = inject(Modules);
  private readonly notifications = inject(NotificationService);
  private readonly pages = inject(Pages);
  private readonly reportCards = inject(ReportCards);

  /**
   * Decided once, when the component is created. Without the permission nothing is requested, and
   * the undefined value later drops the row.
   */
  private readonly cards = hasPermission('MOBILE_REPORT_CARD')
    ? this.home.addData(() => this.reportCards.find())
    : undefined;

  protected readonly figures = computed((): Figure[] => {
    const mail = {
      figure: this.notifications.msgUnreadCount(),
      name: text('common.mail'),
      open: this.home.whenLoaded(() => this.modules.open('message-list')),
    };
    const chat = {
      figure: this.notifications.chatUnreadCount(),
      name: text('additionalTranslation.VudadAdir'),
      open: this.home.whenLoaded(() => this.modules.open('channel-list')),
    };
    // Shows the number of loaded cards: an empty list gives 0, while '-' means that there is no
    // list yet.
    const reports = this.cards && {
      figure: this.cards.data()?.length ?? '-',
      name: text('additionalTranslation.ReportCard'),
      open: () => this.pages.open('report-card-list'),
    };
    // Mail needs no permission here. A user with both permissions gets mail, chat and reports in
    // this order, a user with neither gets mail alone.
    return [
      mail,
      ...(hasPermission('MOBILE_COMMUNITY') ? [chat] : []),
      ...(reports ? [reports] : []),
    ];
  });
  protected readonly openHub = () => this.pages.open('communication');
}
