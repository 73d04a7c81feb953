/*
 * Registers for push messages and turns a delivered one into a toast, with a sound if the setting
 * asks for it. A token from the registration is kept in `appState` and starts the look at what was
 * delivered. Two fields of `appState` let this path and the push socket recognise a text they
 * share.
 */
import { inject, Injectable } from '@angular/core';
import { appState } from '@app/common/app-state';
import { deliveredNotifications, register } from '@app/device/push';
import * as sound from '@app/device/sound';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { UiTool } from '@app/providers/ui/ui-tool';

const SOUND = 'notification';
const SHOWN_MS = 5000;

/** Registers the device for push messages and shows those that arrive while the app is open. */
@Injectable({ providedIn: 'root' })
export class PushNotifications {
  private readonly appData = inject(AppDataService);
  private readonly uiTool = inject(UiTool);

  async registerPush(): Promise<void> {
    const log = (what: string) => (event: unknown) => console.log(what, JSON.stringify(event));
    // Not awaited, so a missing sound neither delays nor stops the registration.
    sound.preload(SOUND, 'assets/audio/notification.wav').catch(log('No sound:'));
    await register({
      onToken: (token) => {
        appState.device_token = token;
        void this.listenForPush();
      },
      onError: log('Error on registration:'),
      onReceived: log('Push received:'),
      onAction: log('Push action performed:'),
    }).catch(log('Error on registration:'));
  }

  /** A text can arrive here and on the push socket; whichever comes second is dropped. */
  private async listenForPush(): Promise<void> {
    const notification = await deliveredNotifications();
    const text = notification?.tesu;
    if (!text || notification.wasTapped) return;
    // The mark is cleared once it has matched, so the same text sent again later is shown.
    if (appState.speakMsgPush === text) {
      appState.speakMsgPush = null;
      return;
    }
    void this.uiTool.showToast(text, SHOWN_MS, 'top');
    if (this.appData.getBoolean('AUDIBLE_DEVICE_NOTIFICATION')) {
      sound.play(SOUND).catch((error: unknown) => console.log('No sound:', error));
    }
    // Left for the other path to compare with.
    appState.speakMsgNotification = text;
  }
}
