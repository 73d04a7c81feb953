import { inject, Injectable } from '@angular/core';
import { useSollant30Dashboard } from '@app/common/home-routes';
import { UserInfo } from '@app/domain/session/user-info';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { Portal } from '@app/providers/portal/portal';
import { SessionService } from '@app/providers/session/session.service';
import { UiTool } from '@app/providers/ui/ui-tool';

/** Takes the user into another role and on to its home screen. */
@Injectable({ providedIn: 'root' })
export class RoleSwitch {
  private readonly appData = inject(AppDataService);
  private readonly portal = inject(Portal);
  private readonly session = inject(SessionService);
  private readonly uiTool = inject(UiTool);

  /** Resolves when the switch is over, with false where the portal has refused it. */
  async run(request: () => Promise<UserInfo>, accept: (user: UserInfo) => void): Promise<boolean> {
    if (!(await this.session.confirmSessionEnd(document.body))) return false;
    const { reply } = await this.portal.call(async () => {
      const user = await request();
      if (user.successful) {
        accept(user);
        // The new home shows its own progress; the classic one loads under this overlay.
        if (useSollant30Dashboard(this.appData)) this.uiTool.hideLoading();
        await this.session.enterRole(user);
      }
      return user;
    });
    if (reply && !reply.successful) this.uiTool.showError(reply.message);
    return !!reply?.successful;
  }
}
