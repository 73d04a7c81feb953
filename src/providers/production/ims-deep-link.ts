import { inject, Injectable } from '@angular/core';
import { minimize } from '@app/device/app';
import { openOtherApp } from '@app/device/in-app-browser';
import { AppDataService } from '@app/providers/storage/app-data.service';

/** Hands control back to the app that opened a production task by a link. */
@Injectable({ providedIn: 'root' })
export class ImsDeepLink {
  private readonly appData = inject(AppDataService);

  /** False when that failed: the page then stays. */
  async finishDeepLinkFlow(): Promise<boolean> {
    try {
      const address = this.appData.get('IMS_DEEP_LINK_RETURN_URL');
      if (address) openOtherApp(address);
      else await minimize();
      return true;
    } catch (error) {
      console.error('Error finishing deep link flow:', error);
      return false;
    }
  }
}
