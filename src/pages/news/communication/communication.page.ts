/*
 * Stacks the summary cards for mail, chat, news and report cards, and ends with a card that has no
 * content of its own and just opens the list of managed news. The page passes no data to the
 * summaries. It decides by permission whether mail and chat are visible, and hides them with the
 * hidden attribute, so their components are created either way. The display rule in the styles
 * leaves out hidden elements, because a plain display: block would override that attribute.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { hasPermission } from '@app/common/app-state';
import { PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { CommonFooter } from '@app/components/shell/footer-bar/common-footer';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Modules } from '@app/providers/navigation/modules.service';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { ChannelsSummary } from './channels-summary';
import { MailSummary } from './mail-summary';
import { NewsSummary } from './news-summary';
import { ReportCardsSummary } from './report-cards-summary';

/**
 * An overview of mail, chat, news and report cards. Each card loads on its own, so one failure does not affect the
 * others.
 */
@Component({
  selector: 'app-communication',
  imports: [
    CardFrame,
    ChannelsSummary,
    CommonFooter,
    CommonHeader,
    IonContent,
    PageHeader,
    MailSummary,
    NewsSummary,
    ReportCardsSummary,
    TranslatePipe,
  ],
  template: `
    <ion-header>
      <app-common-header [title]="'home.home.Communication' | translate" />
    </ion-header>
    <ion-content>
      <app-mail-summary [hidden]="!showsMail" />
      <app-channels-summary [hidden]="!showsChat" />
      <app-news-summary />
      <app-report-cards-summary />
      <div><app-card-frame [heading]="'common.manageNews' | translate" [open]="manageNews" /></div>
    </ion-content>
    <app-common-footer />
  `,
  styles: `
    ion-content > :not([hidden]) {
      display: block;
    }
    app-card-frame {
      padding-bottom: 6px;
    }
  `,
})
export class CommunicationPage {
  private readonly modules = inject(Modules);

  /**
   * Both permissions are read once, when the page is created, and don't follow later changes.
   */
  protected readonly showsMail = hasPermission('MODULE_MESSAGE');
  protected readonly showsChat = hasPermission('MOBILE_COMMUNITY');
  /**
   * An arrow function, because the card receives it as an input and calls it without this page as
   * its receiver.
   */
  protected readonly manageNews = () => this.modules.open('manage-news-list');
}
