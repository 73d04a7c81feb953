import { Component, computed, inject, signal } from '@angular/core';
import { hasPermission } from '@app/common/app-state';
import { widgetTimeLabel } from '@app/common/dates/widget-time-label';
import { ChannelRow } from '@app/components/chat/channel-row';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import {
  type ChannelListData,
  channelsOf,
  type ChatChannel,
  isPerUserChannel,
  sortByLastMessage,
} from '@app/domain/chat/channel';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ChatPages } from '@app/providers/chat/chat-pages';
import { onReturn } from '@app/providers/navigation/page-lifecycle';
import { UiTool } from '@app/providers/ui/ui-tool';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { onHomeChange } from '@app/widgets/shared/on-home-change';
import { SollantWidgetBase } from '@app/widgets/shared/widget-base';

const MOST_SHOWN = { '1x1': 2, '2x1': 2, '2x2': 4 };

/** The channels with the newest messages. */
@Component({
  selector: 'app-widget-sollant-store-talk',
  imports: [CardFrame, ChannelRow, TranslatePipe],
  host: { '[attr.data-size]': 'sizeVariant()' },
  template: `
    <app-card-frame
      [heading]="widgetDisplayTitle()"
      [open]="mayChat() ? openList : undefined"
      [state]="state()"
      [none]="'sollant.widgets.vudadAdir.empty' | translate"
      (retry)="refresh()"
    >
      @for (channel of shown(); track channel.channelId) {
        <button
          fallbackColor="#0a68db"
          [class.narrow]="sizeVariant() === '1x1'"
          [appChannelRow]="channel"
          [time]="timeOf(channel)"
          (click)="chatPages.openRoom(channel)"
        ></button>
      }
      @if (sizeVariant() === '2x2' && channels().length > shown().length) {
        <button class="link" (click)="openList()">
          {{ 'sollant.widget.seeMore' | translate }}
        </button>
      } @else if (sizeVariant() === '2x2' && shown().length < mostShown()) {
        <small>{{ 'sollant.widget.noMoreChannel' | translate }}</small>
      }
    </app-card-frame>
  `,
})
export class StoreTalkCard extends SollantWidgetBase {
  protected readonly chatPages = inject(ChatPages);
  private readonly uiTool = inject(UiTool);

  protected readonly mayChat = computed(() => hasPermission('MOBILE_COMMUNITY'));
  private readonly load = new ListLoad();
  private readonly data = signal<ChannelListData | undefined>(undefined);
  private isFetching = false;

  protected readonly channels = computed(() =>
    sortByLastMessage(channelsOf(this.data()).filter((channel) => !isPerUserChannel(channel))),
  );
  protected readonly mostShown = computed(() => MOST_SHOWN[this.sizeVariant()]);
  protected readonly shown = computed(() => this.channels().slice(0, this.mostShown()));
  protected readonly state = computed(() => {
    if (this.channels().length) return 'filled';
    const state = this.load.state();
    return state === 'loaded' || !this.mayChat() ? 'empty' : state;
  });
  protected readonly openList = () => this.chatPages.openChannelList(this.data());

  constructor() {
    super();
    onHomeChange(() => this.refresh());
    onReturn(() => this.refresh());
  }

  protected async refresh(): Promise<void> {
    if (!this.mayChat() || this.isFetching) return;
    this.isFetching = true;
    const { reply, error } = await this.load.call(() => this.chatPages.findChannels(), {
      silent: true,
    });
    this.isFetching = false;
    if (reply) this.data.set(reply);
    // That the portal is out of reach, the home says once for all its cards.
    else if (typeof error === 'string') this.uiTool.showError(error);
  }

  protected timeOf(channel: ChatChannel): string {
    const { lastMsgDateTime: last, lastMsgDate, lastReadedMsgDate, channelCreateDate } = channel;
    const sent = last || lastMsgDate || lastReadedMsgDate || channelCreateDate;
    return widgetTimeLabel(typeof sent === 'number' ? new Date(sent) : sent);
  }
}
