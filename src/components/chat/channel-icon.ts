/*
 * Derives a picture and a color from a channel and sets the color on the host element, from which
 * the icon inherits it. Both are computed, so a changed channel redraws them without a call.
 */
import { Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { channelColor, channelIcon, type ChatChannel } from '@app/domain/chat/channel';

/** A channel's picture in its color, on white: the portal's colors are chosen for a light page. */
@Component({
  selector: 'app-channel-icon',
  imports: [IonIcon],
  host: { '[style.color]': 'color()' },
  template: `
    <ion-icon [src]="icon()" />
  `,
  styles: `
    :host {
      display: grid;
      flex: none;
      place-items: center;
      width: 44px;
      height: 44px;
      border: 1px solid var(--line);
      border-radius: 50%;
      background: #fff;
    }
  `,
})
export class ChannelIcon {
  readonly channel = input.required<ChatChannel>();
  /**
   * Optional, and handed on to `channelColor` together with the channel.
   */
  readonly fallbackColor = input<string>();

  protected readonly icon = computed(() => channelIcon(this.channel()));
  protected readonly color = computed(() => channelColor(this.channel(), this.fallbackColor()));
}
