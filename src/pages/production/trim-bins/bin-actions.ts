/*
 * Asks the user to confirm leaving the trim bins or deleting a bin, and then does it. Each action
 * runs only after a yes; the exit leads to the home dashboard, while a deletion goes to the server
 * and reports back whether it worked.
 */
import { inject, Injectable } from '@angular/core';
import { text } from '@app/common/text';
import type { TrimBin } from '@app/domain/production/grind/envelopes';
import { HomeNavigation } from '@app/providers/navigation/home-navigation';
import { Portal } from '@app/providers/portal/portal';
import { TrimBinsService } from '@app/providers/production/trim-bins.service';
import { UiTool } from '@app/providers/ui/ui-tool';

/** Questions and actions that the pages of the trim bins share. They stay in the app, also after a deep link. */
@Injectable({ providedIn: 'root' })
export class BinActions {
  private readonly bins = inject(TrimBinsService);
  private readonly home = inject(HomeNavigation);
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);

  /**
   * Only asks, without leaving. With 3 unsent cases it shows the unsaved text as a danger; with 0
   * it shows the plain question.
   */
  confirmExit(unsentCases: number): Promise<boolean> {
    return this.uiTool.confirm(
      unsentCases ? 'manage.trim.bins.modal.exit.unsaved.msg' : 'manage.trim.bins.modal.exit.msg',
      { title: 'manage.trim.bins.modal.exit.title', danger: unsentCases > 0 },
    );
  }

  async askAndExit(unsentCases = 0): Promise<void> {
    if (await this.confirmExit(unsentCases)) await this.home.navigateToHomeDashboard();
  }

  /** True if the server has deleted the bin. */
  async askAndDelete({ id, name }: TrimBin): Promise<boolean> {
    const message = [
      text('manage.trim.bins.modal.del.msg1'),
      text('manage.trim.bins.modal.del.msg2'),
      `${text('manage.trim.bins.modal.del.msg3')} ${name}?`,
    ].join('<br />');
    const title = 'manage.trim.bins.modal.del.title';
    if (!(await this.uiTool.confirm(message, { title, yes: 'common.delete', danger: true })))
      return false;
    // False therefore means either that the user declined or that the call failed, and callers
    // can't tell which.
    return (await this.portal.call(() => this.bins.delOpenBin({ binId: id }))).ok;
  }
}
