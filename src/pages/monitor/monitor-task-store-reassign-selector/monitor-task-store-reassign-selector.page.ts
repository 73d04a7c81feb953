import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { requestCredential } from '@app/common/credential';
import { text } from '@app/common/text';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { CustomField } from '@app/components/controls/form-field/custom-field';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import {
  SelectSearchable,
  type SelectValue,
} from '@app/components/controls/searchable-select/select-searchable';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { MonitorReassignData } from '@app/domain/monitor/monitored-task';
import {
  needsOrgs,
  openedForm,
  reassignErrors,
  shownFields,
  withDepartments,
  withLevel,
  withOrg,
  withOrgsOfLevel,
  withPersonType,
  withPosition,
} from '@app/domain/monitor/reassign-form';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { MonitorTaskService } from '@app/providers/monitor/monitor-task.service';
import { askBeforeBack } from '@app/providers/navigation/back-question';
import { currentPage } from '@app/providers/navigation/pages';
import { UiTool } from '@app/providers/ui/ui-tool';

type Id = number | string;

const SHORT_ROLES = 30;
const MAX_NAMED_DEPARTMENTS = 3;

/** Gives one instance of a task to somebody with its current role, or to another role. */
@Component({
  selector: 'app-monitor-task-store-reassign-selector',
  imports: [
    AppForm,
    ChoiceBar,
    ChoiceField,
    CommonHeader,
    CustomField,
    IonContent,
    PageFooter,
    PageHeader,
    SelectSearchable,
    TranslatePipe,
  ],
  templateUrl: './monitor-task-store-reassign-selector.page.html',
})
export class MonitorTaskStoreReassignSelectorPage {
  private readonly monitor = inject(MonitorTaskService);
  private readonly uiTool = inject(UiTool);
  protected readonly load = new ListLoad();
  private readonly page = currentPage('monitor-task-store-reassign-selector');

  protected readonly form = signal(openedForm(this.page.parameters.taskData));
  protected readonly shown = computed(() => shownFields(this.form()));
  protected readonly errors = computed(() => reassignErrors(this.form()));

  protected readonly roles = this.form().currentRoles ?? '';
  protected readonly shortRoles =
    this.roles.length > SHORT_ROLES ? `${this.roles.slice(0, SHORT_ROLES)}...` : this.roles;
  protected readonly showFullRole = signal(false);
  protected readonly roleTypes = computed(() => [
    { value: true, label: text('monitorTask.personWithCurrentRole') },
    { value: false, label: text('additionalTranslation.ChangeRole') },
  ]);
  protected readonly personTypes = computed(() => [
    { value: false, label: text('additionalTranslation.AnyPersonwiththisrole') },
    { value: true, label: text('additionalTranslation.Specificperson') },
  ]);
  protected readonly departmentsSummary = computed(() => {
    const count = this.form().selectedOrgTypeIdsForReassign?.length ?? 0;
    if (count <= MAX_NAMED_DEPARTMENTS) return '';
    return `${count} ${text('supervisor.TaskEscalate.OrgTypesSelected')}`;
  });

  /** The form without the user's changes, set again after `take` has loaded the lists that the portal left out. */
  private opened = this.form();
  protected readonly goBack = askBeforeBack(() => this.form() !== this.opened);

  constructor() {
    void this.take(this.form()).then(() => (this.opened = this.form()));
  }

  protected readonly save = async (): Promise<void> => {
    if (!(await this.post(this.monitor.saveReassignSow2MonitorTaskForOneTaskV2)).ok) return;
    this.uiTool.toast('monitorTask.reassigned');
    await this.page.answer(true);
  };

  protected chooseRoleType(isSelectPersonWithCurrentRole: boolean): Promise<void> {
    return this.take({ ...this.form(), isSelectPersonWithCurrentRole });
  }

  protected chooseLevel(level: Id): Promise<void> {
    return this.take(withLevel(this.form(), level));
  }

  protected chooseOrg(org: Id): void {
    this.form.update((form) => withOrg(form, org));
  }

  protected chooseDepartments(departments: Id[]): Promise<void> {
    return this.complete(
      withDepartments(this.form(), departments),
      this.monitor.changeOrgTypeForReassignSow2MonitorTaskForOneTask,
      (form, { positionItemListForReassign }) => ({
        ...form,
        positionItemListForReassign: positionItemListForReassign ?? [],
      }),
    );
  }

  protected choosePosition(position: Id): void {
    this.form.update((form) => withPosition(form, position));
  }

  protected async choosePersonType(isSpecific: boolean): Promise<void> {
    const chosen = withPersonType(this.form(), isSpecific);
    if (!isSpecific) return this.form.set(chosen);
    await this.complete(
      chosen,
      this.monitor.changePositionForReassignSow2MonitorTaskForOneTaskV2,
      (form, { designatedEmpListForRole }) => ({
        ...form,
        designatedEmpListForRole: designatedEmpListForRole ?? [],
      }),
    );
  }

  protected choosePerson(
    field: 'selectedDesignatedEmpId' | 'selectedDesignatedEmpIdForRole',
    id: SelectValue,
  ): void {
    this.form.update((form) => ({ ...form, [field]: id }));
  }

  private async take(form: MonitorReassignData): Promise<void> {
    if (!needsOrgs(form)) return this.form.set(form);
    await this.complete(
      form,
      this.monitor.changeOrgLevelForReassignSow2MonitorTaskForOneTask,
      withOrgsOfLevel,
    );
  }

  /** A choice is kept once the lists that depend on it have come; after a failure the form is as it was. */
  private async complete(
    form: MonitorReassignData,
    operation: (form: MonitorReassignData) => Promise<MonitorReassignData>,
    withLists: (form: MonitorReassignData, reply: MonitorReassignData) => MonitorReassignData,
  ): Promise<void> {
    const before = this.form();
    this.form.set(form);
    const { reply } = await this.post(operation);
    this.form.set(reply ? withLists(form, reply) : before);
  }

  private post<Reply>(operation: (form: MonitorReassignData) => Promise<Reply>) {
    const request = { ...this.form(), credential: requestCredential() };
    return this.load.call(() => operation(request), { overlay: true });
  }
}
