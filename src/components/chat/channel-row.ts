/*
 * Lays out one channel as the content of a button, which the parent supplies along with the time
 * and the number of flags. The unread badge and the preview are computed from the channel, so the
 * row keeps no state of its own. Taps are left to whoever places the button.
 */
import { Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { flag } from 'ionicons/icons';
import { channelPreviewText, channelUnreadBadge, type ChatChannel } from '@app/domain/chat/channel';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ChannelIcon } from './channel-icon';

/** A channel in a list: icon, name, time, last message, and what is unread or flagged. */
@Component({
  selector: 'button[appChannelRow]',
  imports: [ChannelIcon, IonIcon, TranslatePipe],
  host: { class: 'row', '[class.unread]': 'badge()' },
  template: `
    <app-channel-icon [channel]="channel()" [fallbackColor]="fallbackColor()" />
    <span>
      <span class="line">
        <b class="one-line">{{ channel().channelName }}</b>
        <small>{{ time() }}</small>
      </span>
      <span class="line">
        <small class="one-line">{{ preview() }}</small>
        @if (flags()) {
          <small class="error flags">
            <ion-icon name="flag" />
            {{ flags() }}
            <span class="unseen">{{ 'community.channelList.flagged' | translate }}</span>
          </small>
        }
        @if (badge()) {
          <span class="count primary">{{ badge() }}</span>
          <span class="unseen">{{ 'additionalTranslation.unread' | translate }}</span>
        }
      </span>
    </span>
  `,
  styles: `
    :host.row.row::after {
      content: none;
    }
    /* Half a phone has no room for the icon. */
    :host(.narrow) app-channel-icon {
      display: none;
    }
    .line {
      position: relative;
      display: flex;
      gap: 0 8px;
      align-items: baseline;
    }
    .line:first-child {
      flex-wrap: wrap;
    }
    .line > * {
      flex: none;
    }
    .line > .one-line {
      flex: 1 1 7rem;
    }
    b {
      font-weight: 400;
    }
    :host(.unread) .one-line {
      color: inherit;
    }
    :host(.unread) b {
      font-weight: 700;
    }
    .count {
      background: var(--accent);
    }
    .flags > ion-icon {
      font-size: 1.4rem;
      vertical-align: -2px;
    }
  `,
})
export class ChannelRow {
  /**
   * The alias lets one attribute both select the component and pass the channel.
   */
  readonly channel = input.required<ChatChannel>({ alias: 'appChannelRow' });
  /**
   * Shown as it is, so the caller formats it.
   */
  readonly time = input('');
  /**
   * At 0 the flag, its number and the hidden text for screen readers are all left out.
   */
  readonly flags = input(0);
  readonly fallbackColor = input<string>();

  /**
   * One value drives two things: the count in the row and the host's unread class, which makes the
   * name bold. A falsy badge drops both.
   */
  protected readonly badge = computed(() => channelUnreadBadge(this.channel()));
  protected readonly preview = computed(() => channelPreviewText(this.channel()));

  constructor() {
    // Registers the icon under its name, which the template uses to refer to it.
    addIcons({ flag });
  }
}
