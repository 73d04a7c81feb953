import { inject, Injectable } from '@angular/core';
import { Subscription } from 'rxjs';
import { appState } from '@app/common/app-state';
import { BuildConfig } from '@app/common/build-config';
import { onUrlOpen } from '@app/device/app';
import { readAppLink } from '@app/domain/navigation/app-link';
import { DeepLinkInfo } from '@app/domain/session/deep-link';
import { UiTool } from '@app/providers/ui/ui-tool';
import { EventsService } from './events.service';

/**
 * Links from outside the app that open one of its pages. Only the newest is kept, until a home screen opens it.
 */
@Injectable({ providedIn: 'root' })
export class DeepLinkService {
  private readonly events = inject(EventsService);
  private registered = false;

  /** Takes the link that started the app, and every one that is opened while it runs. */
  register(): void {
    if (this.registered || !appState.isNative) return;
    this.registered = true;
    onUrlOpen((url) => this.handleUrl(url));
  }

  handleUrl(url: string): void {
    const { url_scheme: scheme, deeplink_host: host } = BuildConfig;
    const link = readAppLink(url, { scheme, host });
    if (!link) return;
    console.log(JSON.stringify(link));
    appState.LINK_URL_INFO = link;
    this.events.publish('deepLinkTriggered');
  }

  /**
   * Calls `open` with the link that was opened before the home screen was there, if any, and with each later one until
   * the subscription ends.
   */
  follow(open: (link: DeepLinkInfo) => void): Subscription {
    const take = (): void => {
      // A shared phone may be about to log its user out: then the next login opens the link.
      if (UiTool.inBackgroundMode) return;
      const link = appState.LINK_URL_INFO;
      appState.LINK_URL_INFO = null;
      if (link) open(link);
    };
    take();
    return this.events.subscribe('deepLinkTriggered', take);
  }
}
