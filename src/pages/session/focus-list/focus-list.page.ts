/*
 * Lists the stores and roles from the user's session and switches to a tapped one by logging in
 * again with the stored access token. The session data in appState is the source, and
 * refreshFocusState() copies it into the signals when the page is shown and after a switch.
 * RoleSwitch runs the login and then the callback that puts the new user into the session. A
 * second way leads to the reduce page, whose first options are loaded before it opens.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { peopleOutline, storefrontOutline } from 'ionicons/icons';
import { AppDataKeys } from '@app/common/app-data-keys';
import { appState, hasPermission } from '@app/common/app-state';
import { requestCredential, stampCredential } from '@app/common/credential';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { focusKey, isAllRoles, isCurrentFocus } from '@app/domain/session/focus';
import { FocusEntry, UserInfo } from '@app/domain/session/user-info';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { whileShown } from '@app/providers/navigation/page-lifecycle';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { AuthService } from '@app/providers/session/auth.service';
import { Pages } from '@app/providers/navigation/pages';
import { SessionService } from '@app/providers/session/session.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { RoleSwitch } from '../role-switch';

/** The user's stores and roles. Tapping one switches to it. */
@Component({
  selector: 'app-focus-list',
  imports: [CommonHeader, IonContent, PageFooter, PageHeader, IonIcon, TranslatePipe],
  templateUrl: './focus-list.page.html',
})
export class FocusListPage {
  private readonly appData = inject(AppDataService);
  private readonly auth = inject(AuthService);
  private readonly pages = inject(Pages);
  private readonly roleSwitch = inject(RoleSwitch);
  private readonly session = inject(SessionService);
  private readonly uiTool = inject(UiTool);

  protected readonly focusKey = focusKey;
  protected readonly isAllRoles = isAllRoles;
  protected readonly focusList = signal<readonly FocusEntry[]>([]);
  protected readonly showReduceRole = signal(false);
  protected readonly selectedFocusKey = signal('');
  /**
   * Set from the start of a switch until it is over, so that a second tap in between is ignored.
   */
  private switching = false;

  constructor() {
    addIcons({ peopleOutline, storefrontOutline });
    whileShown(() => this.refreshFocusState());
  }

  /**
   * Does nothing for an entry without an id or for the current one. A missing user name is
   * reported before anything changes, so the selection stays as it was.
   */
  protected async switchFocus(entry: FocusEntry): Promise<void> {
    if (this.switching || !entry.id || this.isCurrent(entry)) return;
    const userName = this.resolveLoginUsername();
    if (!userName) return this.uiTool.warn('settings.loginFaild');

    this.switching = true;
    // Marks the tapped entry before the portal has answered. The refresh at the end reads the
    // session again, so after a failed switch the mark returns to the entry that is really
    // current.
    this.selectedFocusKey.set(focusKey(entry));
    const allRole = isAllRoles(entry);
    await this.roleSwitch.run(
      () => {
        const token = this.appData.get(AppDataKeys.ACCESS_TOKEN, '');
        // The entry for all roles is requested with null in place of an id.
        return this.auth.loginHttpPostEncode(userName, allRole ? null : entry.id, token);
      },
      (user: UserInfo) => {
        // Set before the next two calls, so that both the stamping and the resumed session get a
        // credential that already carries the choice.
        user.credential.allRole = allRole;
        stampCredential(user.credential);
        this.session.resume(user, userName);
      },
    );
    this.switching = false;
    this.refreshFocusState();
  }

  protected async goToReduceRole(): Promise<void> {
    // The loaded options become the initData parameter, which the reduce page reads when it is
    // created.
    await this.pages.loadAndOpen(
      'reduce',
      () => this.auth.fetchAvailableOrgs(requestCredential()),
      (initData) => ({ initData }),
    );
  }

  /**
   * Without a user, or with a focusList that is not an array, the list is empty. If no entry is
   * current, as in a reduced role, the selected key is cleared.
   */
  private refreshFocusState(): void {
    const { focusList } = appState.userInfo ?? {};
    const entries = Array.isArray(focusList) ? focusList : [];
    const current = entries.find((entry) => this.isCurrent(entry));
    this.showReduceRole.set(hasPermission('EEM_REDUCE_ROLE'));
    this.focusList.set(entries);
    this.selectedFocusKey.set(current ? focusKey(current) : '');
  }

  /**
   * Whether this is the user's current store or role. In a reduced role there is none: every entry, even the same
   * store, leads back to the user's own role.
   */
  private isCurrent(entry: FocusEntry): boolean {
    return !appState.inReduceRoleStatus && isCurrentFocus(entry, appState.userInfo);
  }

  /** The user name for a login with a token. If the app's storage was cleared, the session still has it. */
  private resolveLoginUsername(): string {
    // The || also passes over a stored empty name, not just a missing one. If the session has none
    // either, the result is '', which switchFocus() answers with a warning.
    return this.appData.get(AppDataKeys.USER_NAME) || (sessionStorage.getItem('user_name') ?? '');
  }
}
