import { inject, Injectable } from '@angular/core';
import { useSollant30Dashboard } from '@app/common/home-routes';
import { UserInfo } from '@app/domain/session/user-info';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { Portal } from '@app/providers/portal/portal';
import { SessionRenewal } from '@app/providers/portal/session-renewal';
import { SessionEnd } from '@app/providers/session/session-end';
import { SessionService } from '@app/providers/session/session.service';
import { UiTool } from '@app/providers/ui/ui-tool';

/** Switches the user to another role and opens its home page. */
@Injectable({ providedIn: 'root' })
export class RoleSwitch {
  private readonly appData = inject(AppDataService);
  private readonly portal = inject(Portal);
  private readonly renewal = inject(SessionRenewal);
  private readonly session = inject(SessionService);
  private readonly sessionEnd = inject(SessionEnd);
  private readonly uiTool = inject(UiTool);

  /** Resolves when the switch is over, with false where the portal has refused it. */
  async run(request: () => Promise<UserInfo>, accept: (user: UserInfo) => void): Promise<boolean> {
    if (!(await this.session.confirmSessionEnd(document.body))) return false;
    const { reply } = await this.portal.call(async () => {
      // The next role's session takes no answers to the tasks of this one.
      await this.sessionEnd.sendUnsaved();
      // The portal works in the role of the last login, which has to be this one.
      await this.renewal.renewing?.catch(() => undefined);
      const user = await this.changeRole(request, accept);
      if (user.successful) {
        this.renewal.noteRenewal();
        // The new home page has its own progress display. The classic one keeps this overlay while it loads.
        if (useSollant30Dashboard(this.appData)) this.uiTool.hideLoading();
        await this.session.enterRole(user);
      }
      return user;
    });
    if (reply && !reply.successful) this.uiTool.showError(reply.message);
    return !!reply?.successful;
  }

  private changeRole(
    request: () => Promise<UserInfo>,
    accept: (user: UserInfo) => void,
  ): Promise<UserInfo> {
    const change = request().then((user) => {
      if (user.successful) accept(user);
      return user;
    });
    this.renewal.roleChange = change.catch(() => undefined);
    return change;
  }
}
