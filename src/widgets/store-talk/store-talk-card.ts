/*
 * Shows the chat channels with the newest messages and leads into a single room or the full list.
 * The loaded data passes through a chain of computed values: channels filters and sorts it, shown
 * cuts it to what the card's size allows, and state decides what the frame displays in its place.
 * The chat permission steers the loading, the empty state and whether the heading can be tapped.
 */
import { Component, computed, inject } from '@angular/core';
import { hasPermission } from '@app/common/app-state';
import { widgetTimeLabel } from '@app/common/dates/widget-time-label';
import { ChannelRow } from '@app/components/chat/channel-row';
import {
  channelsOf,
  type ChatChannel,
  isPerUserChannel,
  sortByLastMessage,
} from '@app/domain/chat/channel';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ChatPages } from '@app/providers/chat/chat-pages';
import { CardData } from '@app/widgets/shared/card-data';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { SollantWidgetBase } from '@app/widgets/shared/widget-base';

const MAX_SHOWN = { '1x1': 2, '2x1': 2, '2x2': 4 };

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
      [reason]="data.reason()"
      (retry)="data.refresh()"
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

  protected readonly mayChat = computed(() => hasPermission('MOBILE_COMMUNITY'));
  protected readonly data = new CardData(() => this.chatPages.findChannels(), this.mayChat);

  /**
   * Per-user channels are dropped before sorting and counting, so a reply that holds nothing else
   * leaves the card empty.
   */
  protected readonly channels = computed(() =>
    sortByLastMessage(channelsOf(this.data.data()).filter((channel) => !isPerUserChannel(channel))),
  );
  protected readonly mostShown = computed(() => MAX_SHOWN[this.sizeVariant()]);
  /**
   * On a 2x2 card, six channels show four and the link to the rest, and three show the line that
   * there are no more. Exactly four show neither, because both comparisons in the template are
   * strict.
   */
  protected readonly shown = computed(() => this.channels().slice(0, this.mostShown()));
  protected readonly state = computed(() => {
    // Before data has come, a user without the permission already gets the empty card instead of
    // one that waits. With the permission, CardData decides between its own states.
    const isEmpty = this.data.data() ? !this.channels().length : !this.mayChat();
    return isEmpty ? 'empty' : this.data.state();
  });
  /**
   * An arrow function, because the template hands it to the frame as a value and it must keep its
   * this.
   */
  protected readonly openList = () => this.chatPages.openChannelList(this.data.data());

  protected timeOf(channel: ChatChannel): string {
    const { lastMsgDateTime: last, lastMsgDate, lastReadedMsgDate, channelCreateDate } = channel;
    // The first date that is not empty wins, so a channel without messages falls back to the day
    // it was created. A zero counts as missing too.
    const sent = last || lastMsgDate || lastReadedMsgDate || channelCreateDate;
    return widgetTimeLabel(typeof sent === 'number' ? new Date(sent) : sent);
  }
}
