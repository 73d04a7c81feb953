import { inject, Injectable } from '@angular/core';
import { Subscription } from 'rxjs';
import { appState } from '@app/common/app-state';
import { BuildConfig } from '@app/common/build-config';
import { launchUrl, onUrlOpen } from '@app/device/app';
import { readAppLink } from '@app/domain/navigation/app-link';
import { DeepLinkInfo } from '@app/domain/session/deep-link';
import { EventsService } from './events.service';

/** Links from outside that open the app on a subject. The newest one waits until a home screen takes it. */
@Injectable({ providedIn: 'root' })
export class DeepLinkService {
  private readonly events = inject(EventsService);
  private registered = false;

  /** Takes the link that started the app, and every one that is opened while it runs. */
  async register(): Promise<void> {
    if (this.registered || !appState.isNative) return;
    this.registered = true;
    this.handleUrl(await launchUrl());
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
   * Hands a home screen the link that waits, opened before the login perhaps, and each later one until the screen
   * ends the subscription.
   */
  follow(open: (link: DeepLinkInfo) => void): Subscription {
    const take = (): void => {
      const link = appState.LINK_URL_INFO;
      appState.LINK_URL_INFO = null;
      if (link) open(link);
    };
    take();
    return this.events.subscribe('deepLinkTriggered', take);
  }
}
