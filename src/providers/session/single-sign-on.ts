import { inject, Injectable } from '@angular/core';
import { openWindow } from '@app/device/in-app-browser';
import { AppDataService } from '@app/providers/storage/app-data.service';

const POLL_MS = 1000;
const LOGOUT_PAGE_MS = 10_000;

export interface SignOn {
  /** Resolves with the user whom the page let in, and with null when the window was closed without one. */
  userName: Promise<string | null>;
}

/** The portal's own sign-on page, in a browser window over the app. */
@Injectable({ providedIn: 'root' })
export class SingleSignOn {
  private readonly appData = inject(AppDataService);

  /** Shows the page; nothing comes where the window cannot tell that a page has loaded. */
  async begin(): Promise<SignOn | undefined> {
    const page = await openWindow(this.appData.get('MOBILE_SAML_LOGIN_URL', ''), { cleared: true });
    if (!page.onLoaded) {
      page.close();
      return undefined;
    }
    const { onLoaded } = page;
    let poll: ReturnType<typeof setInterval> | undefined;
    let name: string | null = null;
    const userName = new Promise<string | null>((resolve) => {
      onLoaded(() => {
        clearInterval(poll);
        poll = setInterval(async () => {
          const found = await page.read('userName');
          if (found === null) return;
          name = found;
          page.close();
        }, POLL_MS);
      });
      // Only now is the window free for the logout page.
      page.onClosed(() => {
        clearInterval(poll);
        resolve(name);
      });
    });
    return { userName: userName.then((name) => this.signedOn(name)) };
  }

  /** Ends the sign-on page's own session at once: the app needs only the name from it. */
  private signedOn(name: string | null): string | null {
    if (name !== null) void this.logout();
    return name;
  }

  private async logout(): Promise<void> {
    const address = this.appData.get('MOBILE_SAML_LOGOUT_URL');
    if (!address) return;
    const page = await openWindow(address, { hidden: true, cleared: true });
    setTimeout(() => page.close(), LOGOUT_PAGE_MS);
  }
}
