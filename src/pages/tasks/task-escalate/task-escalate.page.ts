/*
 * Lets the user choose an organization, a level, types and positions, lists the associates who
 * match, and sends the reassignment. ReassignChoices holds the selection and its rules, while the
 * page adds the requests and the list of associates. A new top level, organization or level first
 * changes the selection and then discards the associates found for the previous one. The request
 * that is finally sent has the chosen ids but no associates.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { isMissing } from '@app/common/blank';
import { requestCredential } from '@app/common/credential';
import { isAlike } from '@app/common/records';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import type { SelectableAssociate, TaskEscalateRequest } from '@app/domain/tasks/reassign';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { Load, Portal } from '@app/providers/portal/portal';
import { TaskService } from '@app/providers/tasks/task.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { MatchingAssociates } from './matching-associates';
import { ReassignChoices } from './reassign-choices';

/** Reassigns a task to people in other organizations and positions. */
@Component({
  selector: 'app-task-escalate',
  imports: [
    AppForm,
    ChoiceField,
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    MatchingAssociates,
    TranslatePipe,
  ],
  templateUrl: './task-escalate.page.html',
})
export class TaskEscalatePage {
  private readonly portal = inject(Portal);
  private readonly taskSvc = inject(TaskService);
  private readonly uiTool = inject(UiTool);

  private readonly page = currentPage('task-escalate');
  private readonly parameters = this.page.parameters;
  protected readonly isAll = this.parameters.isAll;
  protected readonly choices = new ReassignChoices(this.parameters.taskDetailData);
  protected readonly associates = signal<readonly SelectableAssociate[]>([]);
  /**
   * Shared by all searches for associates, so that forgetAssociates can cancel the one that is
   * running.
   */
  private readonly associatesLoad = new Load();

  constructor() {
    const { topLevel, org, orgLevel, orgTypes, positions } = this.choices;
    const chosen = () => [topLevel(), org(), orgLevel(), orgTypes(), positions()];
    // Taken after ReassignChoices has applied the portal's preselection, so those values do not
    // count as unsaved changes.
    const before = chosen();
    // Each call of chosen() builds a new array, so the comparison has to go by content and not by
    // identity.
    holdsUnsaved(() => !isAlike(chosen(), before));
  }

  protected chooseTopLevel(level: string | undefined): void {
    this.choices.chooseTopLevel(level);
    this.forgetAssociates();
  }

  /**
   * The level, types and positions stay as they are, so the selection may already be complete and
   * the search starts at once. The old search must be cancelled first: both use the same load, and
   * cancelling later would stop the new one.
   */
  protected chooseOrg(org: string | undefined): void {
    this.choices.org.set(org);
    this.forgetAssociates();
    void this.getAssociateSelection();
  }

  /**
   * Starts no search, because a new level also empties the types and positions, which have to be
   * chosen again.
   */
  protected chooseOrgLevel(level: string | undefined): void {
    this.choices.chooseOrgLevel(level);
    this.forgetAssociates();
  }

  protected async getAssociateSelection(): Promise<void> {
    const { org, orgLevel, orgTypes, positions } = this.choices;
    // The types are not checked here, since they are not asked for at store level; without them
    // the query has an empty list.
    if ([org(), orgLevel(), positions()].some(isMissing)) return;
    const query = {
      credential: requestCredential(),
      selectedOrgs: [Number(org())],
      selectedOrgTypes: orgTypes(),
      selectedOrgLevel: orgLevel() ?? '',
      selectedPositions: positions(),
      actorType: this.parameters.actorType,
    };
    // With this load the call can be cancelled when a choice changes. Otherwise a late answer
    // could fill the list with associates of the earlier choice.
    const options = { overlay: false, load: this.associatesLoad };
    const answer = await this.portal.call(() => this.taskSvc.getAssociateSelection(query), options);
    // A failed call leaves the list as it is, and a reply without a selection empties it.
    if (answer.ok) this.associates.set(answer.reply.associateSelection ?? []);
  }

  protected async escalate(): Promise<void> {
    // Built once before the call, so later changes to the choices do not reach a request that is
    // under way.
    const request = this.request();
    const answer = await this.portal.call(() => this.taskSvc.escalate(request));
    // After a failure the choices stay as they are, and neither the toast nor the page's answer
    // follows.
    if (!answer.ok) return;
    this.uiTool.toast('task.toastSubmitSuccess');
    await this.page.answer(answer.reply);
  }

  /**
   * Turns the selected texts into numbers, so types ['2', '9'] are sent as [2, 9]. The field "all"
   * exists only if isAll is set, because spreading false adds nothing.
   */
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

  /** Removes the associates of the previous choice, and cancels their loading. */
  private forgetAssociates(): void {
    // Comes before the list is emptied, so that no running search can fill it again.
    this.associatesLoad.cancel();
    this.associates.set([]);
  }
}
