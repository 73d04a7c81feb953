import { inject, Injectable } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import type { FollowUp } from '@app/domain/production/grind/operations';
import { HomeNavigation } from '@app/providers/navigation/home-navigation';
import { Portal } from '@app/providers/portal/portal';
import { TaskOpener } from '@app/providers/tasks/task-opener';
import { TaskService } from '@app/providers/tasks/task.service';
import { UiTool } from '@app/providers/ui/ui-tool';

/** Leaves a task after a question, but not the app: only Back returns to another app that has linked here. */
@Injectable({ providedIn: 'root' })
export class ProductionTaskExit {
  private readonly home = inject(HomeNavigation);
  private readonly opener = inject(TaskOpener);
  private readonly portal = inject(Portal);
  private readonly tasks = inject(TaskService);
  private readonly uiTool = inject(UiTool);

  /** `yes` is the key of the button that leaves. */
  confirmExit(yes?: string): Promise<boolean> {
    return this.uiTool.confirm('manage.Grind.Request.modal.exit.msg', {
      title: 'manage.Grind.Request.modal.exit.title',
      yes,
    });
  }

  async askAndExit(yes?: string): Promise<void> {
    if (await this.confirmExit(yes)) await this.exit();
  }

  async exit(): Promise<void> {
    await this.home.navigateToHomeDashboard();
  }

  /** The page stays as it is when the server does not take the record. */
  async submitAndExit<Reply>(
    request: () => Promise<Reply>,
    toast = 'ImsTask.Submitted',
  ): Promise<Reply | undefined> {
    const { ok, reply } = await this.portal.call(request);
    if (!ok) return undefined;
    this.uiTool.toast(toast);
    await this.exit();
    return reply;
  }

  async openFollowUp({ paramLong1, focusId = 0 }: FollowUp): Promise<void> {
    const queryData = requestCredential({ paramLong1, paramLong2: '' });
    if (focusId > 0) queryData.focusId = focusId;
    const taskData = await this.opener.find(() => this.tasks.findTask(queryData), {
      slowServerWarning: true,
    });
    if (taskData) await this.opener.perform({ taskData, queryData });
  }
}
