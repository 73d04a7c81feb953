import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { isMissing } from '@app/common/blank';
import { requestCredential } from '@app/common/credential';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { RequiredForm } from '@app/components/controls/form-field/required-form';
import type {
  SelectableAssociate,
  TaskEscalateData,
  TaskEscalateRequest,
} from '@app/domain/tasks/reassign';
import { pageParameters, Pages } from '@app/providers/navigation/pages';
import { Load, Portal } from '@app/providers/portal/portal';
import { TaskService } from '@app/providers/tasks/task.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { MatchingAssociates } from './matching-associates';
import { ReassignChoices } from './reassign-choices';

interface Parameters {
  taskDetailData: TaskEscalateData;
  taskId: number;
  actorType: number | string | null;
  /** All performances of the task go to the new owner. */
  isAll: boolean;
}

/** Gives a task to the people in other organisations and positions. */
@Component({
  selector: 'app-task-escalate',
  imports: [
    ChoiceField,
    CommonHeader,
    IonContent,
    IonFooter,
    IonHeader,
    MatchingAssociates,
    RequiredForm,
    TranslatePipe,
  ],
  templateUrl: './task-escalate.page.html',
})
export class TaskEscalatePage {
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly taskSvc = inject(TaskService);
  private readonly translate = inject(TranslateService);
  private readonly uiTool = inject(UiTool);

  private readonly parameters = pageParameters<Parameters>();
  protected readonly isAll = !!this.parameters.isAll;
  protected readonly choices = new ReassignChoices(this.parameters.taskDetailData ?? {});
  protected readonly associates = signal<readonly SelectableAssociate[]>([]);
  private readonly associatesLoad = new Load();

  protected chooseTopLevel(level: string | undefined): void {
    this.choices.chooseTopLevel(level);
    this.forgetAssociates();
  }

  protected chooseOrg(org: string | undefined): void {
    this.choices.org.set(org);
    this.forgetAssociates();
    void this.getAssociateSelection();
  }

  protected chooseOrgLevel(level: string | undefined): void {
    this.choices.chooseOrgLevel(level);
    this.forgetAssociates();
  }

  protected async getAssociateSelection(): Promise<void> {
    const { org, orgLevel, orgTypes, positions } = this.choices;
    if ([org(), orgLevel(), positions()].some(isMissing)) return;
    const query = {
      credential: requestCredential(),
      selectedOrgs: [Number(org())],
      selectedOrgTypes: orgTypes(),
      selectedOrgLevel: orgLevel() ?? '',
      selectedPositions: positions(),
      actorType: this.parameters.actorType,
    };
    const options = { overlay: false, load: this.associatesLoad };
    const answer = await this.portal.call(() => this.taskSvc.getAssociateSelection(query), options);
    if (answer.ok) this.associates.set(answer.reply.associateSelection ?? []);
  }

  protected async escalate(): Promise<void> {
    const request = this.request();
    const answer = await this.portal.call(() => this.taskSvc.escalate(request), {
      errorField: 'errorMessage',
    });
    if (!answer.ok) return;
    void this.uiTool.showI18nToast(this.translate, 'task.toastSubmitSuccess');
    await this.pages.answer('callbackFromEscalate', answer.reply);
  }

  private request(): TaskEscalateRequest {
    const { org, orgLevel, orgTypes, positions } = this.choices;
    return {
      credential: requestCredential(),
      taskId: Number(this.parameters.taskId),
      orgIds: [Number(org())],
      orgLevel: Number(orgLevel()),
      orgTypes: orgTypes().map(Number),
      positions: positions().map(Number),
      ...(this.isAll && { all: true }),
    };
  }

  /** Those of another choice, and those that are still on their way. */
  private forgetAssociates(): void {
    this.associatesLoad.cancel();
    this.associates.set([]);
  }
}
