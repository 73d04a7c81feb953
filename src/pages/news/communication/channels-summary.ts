/*
 * Shows chat channels as a strip of at most ten tiles inside a card, with one more tile that opens
 * the full channel list. CardLoad fetches the channels, and signals derived from its data feed the
 * tiles, the unread count and the card's state, so a refresh updates them together. A tap on a
 * tile hands the channel to ChatPages, which also supplies the loader.
 */
import { Component, computed, inject } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { ellipsisHorizontal } from 'ionicons/icons';
import { ChannelIcon } from '@app/components/chat/channel-icon';
import {
  channelsOf,
  movePriorityChannelsToTop,
  sortByLastMessage,
  sortByUnReadMessageCount,
  unreadOf,
} from '@app/domain/chat/channel';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ChatPages } from '@app/providers/chat/chat-pages';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { CardLoad } from './card-load';

const MAX_SHOWN = 10;

/** The most important channels of the store chat, and the number of unread messages in all of them. */
@Component({
  selector: 'app-channels-summary',
  imports: [CardFrame, ChannelIcon, IonIcon, TranslatePipe],
  template: `
    <app-card-frame
      [heading]="'additionalTranslation.VudadAdir' | translate"
      [count]="unreadTotal()"
      [open]="openList"
      [state]="channels.stateWith(shown())"
      [none]="'home.hub.noChannels' | translate"
      (retry)="channels.refresh()"
    >
      <div class="strip">
        @for (channel of shown(); track channel.channelId) {
          <button class="tile" (click)="chat.openRoom(channel)">
            <app-channel-icon [channel]="channel" />
            {{ channel.channelName }}
            @if (unreadOf(channel)) {
              <span class="dot" role="img" [attr.aria-label]="'news.unread' | translate"></span>
            }
          </button>
        }
        <button class="tile" (click)="openList()">
          <span class="icon"><ion-icon name="ellipsis-horizontal" /></span>
          {{ 'quickLink.More' | translate }}
        </button>
      </div>
    </app-card-frame>
  `,
  styles: `
    .strip {
      gap: 4px;
    }
    .tile {
      position: relative;
      width: max(68px, 6.8rem);
      padding: 0;
    }
    .tile > .icon {
      width: 46px;
      height: 46px;
    }
    .dot {
      position: absolute;
      top: 0;
      left: calc(50% + 10px);
      width: 14px;
      height: 14px;
      border: 2px solid var(--surface);
      border-radius: 50%;
      background: var(--accent);
    }
  `,
})
export class ChannelsSummary {
  protected readonly chat = inject(ChatPages);
  /**
   * The setting is read once, when the card is created. A later change of it therefore shows only
   * in a newly created card.
   */
  private readonly sort = inject(AppDataService).getBoolean('STORE_TALK_SORT_RECENT')
    ? sortByLastMessage
    : sortByUnReadMessageCount;

  protected readonly channels = new CardLoad(() => this.chat.findChannels());
  private readonly all = computed(() => channelsOf(this.channels.data()));
  /**
   * The cut comes last, so that sorting and the move to the top work on the whole list. If it came
   * first, a priority channel sorted to place 12 of 14 would be lost before it could move up.
   */
  protected readonly shown = computed(() =>
    movePriorityChannelsToTop(this.sort(this.all())).slice(0, MAX_SHOWN),
  );
  /**
   * Sums over the whole list rather than the tiles: with 14 channels, the four without a tile
   * still count.
   */
  protected readonly unreadTotal = computed(() =>
    this.all().reduce((total, channel) => total + unreadOf(channel), 0),
  );
  protected readonly unreadOf = unreadOf;
  protected readonly openList = () => this.chat.openChannelList();

  constructor() {
    // The template refers to the icon by its name as text, so the icon has to be registered first.
    addIcons({ ellipsisHorizontal });
  }
}
