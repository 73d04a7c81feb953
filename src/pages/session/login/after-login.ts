/*
 * Starts the guidance service and plans a request for a store review once a user has logged in to
 * the native app. begin() starts both tasks and returns without waiting, so the login page can go
 * on at once. Failures of the guidance setup and of the review log are written to the console and
 * go no further.
 */
import { inject, Injectable } from '@angular/core';
import { AppDataKeys } from '@app/common/app-data-keys';
import { appState } from '@app/common/app-state';
import { BuildConfig } from '@app/common/build-config';
import { appInfo } from '@app/device/device-info';
import { WalkMe } from '@app/device/guidance';
import { platform } from '@app/device/platform';
import { askForReview } from '@app/device/store-review';
import { UserInfo } from '@app/domain/session/user-info';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { AuthService } from '@app/providers/session/auth.service';

/** Background tasks after a login on a phone. Nothing waits for them or depends on them. */
@Injectable({ providedIn: 'root' })
export class AfterLogin {
  private readonly appData = inject(AppDataService);
  private readonly auth = inject(AuthService);

  begin(user: UserInfo, userName: string): void {
    if (!appState.isNative) return;
    void this.setWalkmeAttributes(user, userName);
    this.appReview(user, userName);
  }

  /** The guidance service shows its hints by customer and position. */
  private async setWalkmeAttributes(user: UserInfo, userId: string): Promise<void> {
    try {
      // If the app's details can't be read, empty texts take their place, so the guidance still
      // starts.
      const app = await appInfo().catch(() => ({ name: '', version: '' }));
      const ownId = this.appData.get('WALKME_SYSTEM_GUID', '').trim();
      // Awaited before the variables are set, since they belong to the started service. A stored
      // id of blanks only is trimmed to nothing and gives way to the id from the build.
      await WalkMe.start({ systemGuid: ownId || BuildConfig.guidance_system_id, userId });
      const variables = {
        CustomerURL: this.appData.get(AppDataKeys.PORTAL_URL, ''),
        UniqueID: userId,
        UserPosition: user.currentPosition?.name ?? '',
        AppName: app.name,
        AppVersion: app.version,
        Platform: appState.isIOS ? 'iOS' : appState.isAndroid ? 'Android' : platform.name,
      };
      const entries = Object.entries(variables);
      await Promise.all(entries.map(([key, value]) => WalkMe.setVariable({ key, value })));
    } catch (error) {
      console.log('WalkMe setUserAttributes failed', error);
    }
  }

  /**
   * Both the user's data and the setting for the platform must allow the review; any platform
   * other than iOS uses the Android key. String() accepts true as a boolean and as text. Without a
   * stored delay it is 1 minute, so the timer gets 1 * 60,000 ms.
   */
  private appReview(user: UserInfo, loginId: string): void {
    const key = appState.isIOS ? 'APP_REVIEW_IOS_ENANBLE' : 'APP_REVIEW_ANDROID_ENANBLE';
    if (String(user.showAppReview) !== 'true' || !this.appData.getBoolean(key)) return;
    const minutes = this.appData.getNumber('APP_REVIEW_ALERT_AFTER_LOGIN_MINUTES', 1);
    setTimeout(() => {
      void askForReview();
      // Sent without waiting for askForReview(), so it records that the request was made, not how
      // it ended. The device values are read when the timer fires, the login id at the login.
      const log = {
        loginId,
        deviceId: appState.device_id,
        appPackage: appState.app_package_name,
        appVersion: appState.app_version,
        deviceName: appState.device_name,
      };
      this.auth.saveAppReviewLog(log).then(
        (reply) => console.log('Review logged', reply.message),
        (error: unknown) => console.log('Review not logged', error),
      );
    }, minutes * 60_000);
  }
}
