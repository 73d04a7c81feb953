/*
 * Guides a supervisor through dependent choices, from organization and position to an employee,
 * and then switches to the reduced role. The signal initData holds both the chosen values and the
 * lists to choose from. Each choice goes through choose(), which sends this data to the portal and
 * replaces it with the reply, so the next field finds its options there. reduceRole() finally
 * passes the same data to RoleSwitch and the session.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { appState } from '@app/common/app-state';
import { isBlank } from '@app/common/blank';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import {
  SelectSearchable,
  SelectValue,
} from '@app/components/controls/searchable-select/select-searchable';
import { byLabel, ReduceRoleData } from '@app/domain/session/reduced-role';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { AuthService } from '@app/providers/session/auth.service';
import { currentPage } from '@app/providers/navigation/pages';
import { Portal } from '@app/providers/portal/portal';
import { SessionService } from '@app/providers/session/session.service';
import { RoleSwitch } from '../role-switch';

/**
 * For each field, id names the chosen value in ReduceRoleData and list names its options. The as
 * const keeps the ids as literals, from which FieldId is derived, so a field added here extends
 * that type as well.
 */
const FIELDS = [
  { id: 'orgId', list: 'orgList', label: 'common.org', missing: 'common.orgisrequired' },
  {
    id: 'positionId',
    list: 'positionList',
    label: 'common.position',
    missing: 'common.positionisrequired',
  },
  { id: 'orgTypeId', list: 'orgTypeList', label: 'common.orgtype', missing: '' },
  {
    id: 'focusIndivId',
    list: 'focusIndivList',
    label: 'common.employee',
    missing: 'common.employeeisrequired',
  },
] as const;

type FieldId = (typeof FIELDS)[number]['id'];
type Load = (data: ReduceRoleData) => Promise<ReduceRoleData>;

/** Lets a supervisor select a colleague and continue with that colleague's permissions. */
@Component({
  selector: 'app-reduce',
  imports: [
    AppForm,
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    SelectSearchable,
    TranslatePipe,
  ],
  templateUrl: './reduce.page.html',
})
export class ReducePage {
  private readonly auth = inject(AuthService);
  private readonly portal = inject(Portal);
  private readonly roleSwitch = inject(RoleSwitch);
  private readonly session = inject(SessionService);

  protected readonly userInfo = appState.userInfo;
  protected readonly initData = signal(currentPage('reduce').parameters.initData);
  /**
   * The organization type appears only if the portal asks for it and the organization is not a
   * department. Both flags come from initData, so a reply can add or remove the field.
   */
  protected readonly fields = computed(() => {
    const { showOrgType, isOrgDept } = this.initData();
    return FIELDS.filter(({ id }) => id !== 'orgTypeId' || (showOrgType && !isOrgDept));
  });

  /** The request that loads the next options after each choice. */
  private readonly next: Partial<Record<FieldId, Load>> = {
    orgId: (data) => this.auth.fetchAvailablePositions(data),
    // Two requests in a row, the second built on the reply to the first. The types are stored in
    // between, so they can be shown while the employees load. If the second request fails,
    // choose() also takes these types back.
    positionId: async (data) => {
      const types = await this.auth.fetchAvailableOrgTypes(data);
      this.initData.set(types);
      return this.auth.fetchAvailableIndivs(types);
    },
    // Here the employees are put in order with byLabel(), and a missing list becomes an empty one.
    orgTypeId: async (data) => {
      const people = await this.auth.fetchAvailableIndivs(data);
      return { ...people, focusIndivList: byLabel(people.focusIndivList ?? []) };
    },
  };

  /**
   * The new value is stored at once, before the request. An employee has no follow-up request and
   * a blank value loads nothing, so in both cases the method ends there and the other fields stay
   * as they are.
   */
  protected async choose(id: FieldId, value: SelectValue): Promise<void> {
    const before = this.initData();
    const data = { ...before, [id]: value };
    this.initData.set(data);
    const load = this.next[id];
    if (!load || isBlank(data[id])) return;
    const { reply } = await this.portal.call(() => load(data));
    // After a failure the old choice is back, since the other fields still belong to it.
    this.initData.set(reply ?? before);
  }

  protected async reduceRole(): Promise<void> {
    // Read once, so the request and the session get the same selection even if the signal changes
    // while the portal answers.
    const data = this.initData();
    await this.roleSwitch.run(
      () => this.auth.reduceRole(data),
      (user) => this.session.actAs(user, data),
    );
  }
}
