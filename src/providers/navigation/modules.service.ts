import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { appState } from '@app/common/app-state';
import { requestCredential } from '@app/common/credential';
import { getWeekStart } from '@app/common/dates/calendar';
import { getCurrentDateString } from '@app/common/dates/control-texts';
import { formatDateTime } from '@app/common/dates/display';
import { Access, accessContext } from '@app/domain/navigation/access';
import { Credential } from '@app/domain/session/credential';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { AuthService } from '@app/providers/session/auth.service';
import { EVENT_HOME_DASHBOARD_RELOAD, EventsService } from './events.service';
import { hasPage } from './has-page';
import { HomeNavigation } from './home-navigation';
import { MessageService } from '@app/providers/messages/message.service';
import { Pages } from './pages';
import { Portal } from '@app/providers/portal/portal';
import { SchedulingService } from '@app/providers/schedule/scheduling.service';
import { SessionService } from '@app/providers/session/session.service';
import { TaskService } from '@app/providers/tasks/task.service';

interface Module {
  /** Who is offered the module; without a rule, everybody. */
  access?: Access;
  /** Opens it. A module whose screens are still to come has none, and nothing that leads to it is shown. */
  open?: () => Promise<unknown>;
}

/**
 * Everything that menus, footer, quick links and home cards lead to, by the key that they use for it. A new way into
 * the app is a new row here.
 */
@Injectable({ providedIn: 'root' })
export class Modules {
  private readonly appData = inject(AppDataService);
  private readonly auth = inject(AuthService);
  private readonly events = inject(EventsService);
  private readonly home = inject(HomeNavigation);
  private readonly message = inject(MessageService);
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly router = inject(Router);
  private readonly scheduling = inject(SchedulingService);
  private readonly session = inject(SessionService);
  private readonly taskSvc = inject(TaskService);

  private readonly table: Partial<Record<string, Module>> = {
    Home: { open: () => this.showHome() },
    Schedule: { access: ({ may, has }) => may('MODULE_LS') && has('scheduling') },
    TeamSchedule: { access: ({ may }) => may('VIEW_TEAM_SCH_IN_MOBILE') },
    Task: {
      access: ({ may, has }) => may('MODULE_GH4', 'EEM_PERFORM_TASK') && has('task'),
      open: this.page('task-manage'),
    },
    Reports: {
      access: ({ may, has }) => may('MODULE_GH4', 'EEM_PERFORM_REPORT_TASK') && has('report'),
    },
    Tickets: {
      access: ({ may, has }) =>
        (may('EEM_TICKET_CREATE') || may('EEM_TICKET_TASK_MANAGE')) && has('task'),
    },
    TimeAttendance: {
      access: ({ may, has }) => may('TA_MANAGE_TIMESHEETS_WEEKLY_VIEW') && has('ta'),
    },
    AssociateManagement: {
      access: ({ user, may, has }) =>
        !!user.isManager &&
        has('scheduling') &&
        (may('MODULE_LS', 'DDS_REQUESTS_APP_REQ') ||
          may('MODULE_LS', 'MOBILE_SUPERVISOR_VIR_SCH') ||
          may('DDS_OP_MGMT_WALL_SCHEDULE')),
    },
    Journal: {
      access: ({ user, may, has }) => !!user.isManager && may('SHOW_JOURNAL') && has('task'),
    },
    Communication: {
      access: ({ may, has }) =>
        (may('MODULE_MESSAGE') || may('MOBILE_COMMUNITY')) && has('communication'),
    },
    'message-list': {
      access: ({ may }) => may('MODULE_MESSAGE'),
      open: this.page('message-list', {
        request: () => this.message.enterMessageListUI15(localCredential()),
        parameters: (messageData) => ({ messageData }),
      }),
    },
    'news-list': {
      open: this.page('news-list', {
        request: () => this.message.loadMessageBoard(localCredential()),
        parameters: (messageItemData) => ({ messageItemData }),
      }),
    },
    'channel-list': { access: ({ may }) => may('MOBILE_COMMUNITY') },
    'manage-news-list': {},
    'report-card-list': { open: this.page('report-card-list') },
    schedule: {
      access: ({ may }) => may('MODULE_LS'),
      open: this.schedule('showScheduleList'),
    },
    'available-shifts': {
      access: ({ may }) => may('MODULE_LS', 'DDS_REQUESTS_APP_REQ'),
      open: this.schedule('showBulletinList'),
    },
    'shared-schedule': {
      access: ({ may }) => may('MODULE_LS'),
      open: this.schedule('showSharedList'),
    },
    'review-requests': { access: ({ may }) => may('MODULE_LS', 'DDS_REQUESTS_VIEW_REQ_LIST') },
    'hours-and-pay': {
      access: ({ may }) => may('DDS_SCH_REPORT_MYINFORMATION_BENEFIT_HOURSPAY'),
      open: this.page('hours-and-pay'),
    },
    'sup-request-list': {
      access: ({ user, may }) => !!user.isManager && may('MODULE_LS', 'DDS_REQUESTS_APP_REQ'),
    },
    'virtual-schedule-list': {
      access: ({ user, may }) => !!user.isManager && may('MODULE_LS', 'MOBILE_SUPERVISOR_VIR_SCH'),
    },
    'schedule-edit-filter': {
      access: ({ user, may }) => !!user.isManager && may('MODULE_LS', 'DDS_OP_MGMT_WALL_SCHEDULE'),
    },
    'create-new-store-task': {
      access: ({ may, has }) => may('EEM_STORE_TASK_CREATE') && has('task'),
      open: this.page('create-new-store-task', {
        request: () => this.taskSvc.enterStoreTask(requestCredential()),
        parameters: (taskData) => ({ taskData }),
      }),
    },
    'create-new-ticket': { access: ({ may }) => may('EEM_TICKET_CREATE') },
    Setting: { open: () => this.pages.open('settings', { fromMain: true }) },
    ContactUS: {
      access: ({ may }) => may('MOBILE_SHOW_CONTACT_US'),
      open: this.page('contact-us', {
        request: () => this.auth.findContact(requestCredential()),
        parameters: (contact) => ({ contact }),
      }),
    },
    PersonalContact: {
      access: ({ may }) => may('SHOW_BASIC_CONTACT_TAB') || may('EDIT_BASIC_CONTACT_TAB'),
      open: this.page('personal-contact', {
        request: () => this.auth.findContact(requestCredential()),
        parameters: (contact) => ({ contact }),
      }),
    },
    MessageFilter: {
      access: ({ may, has }) => may('MOBILE_SHOW_MY_INFO') && has('communication'),
      open: this.page('message-filter', {
        request: () => this.auth.enterMessageFilter(requestCredential()),
        parameters: (messageFilter) => ({ messageFilter }),
      }),
    },
    SwitchRole: {
      access: ({ user, may }) =>
        may('EEM_REDUCE_ROLE') ||
        (user.focusList ?? []).length > 1 ||
        // The way back to the role of one's own.
        appState.inReduceRoleStatus,
      open: () => this.pages.open('focus-list'),
    },
    Logout: { open: () => this.session.logout() },
  };

  /** Whether to show the user something that leads to the module. */
  isOffered(key: string): boolean {
    return this.isBuilt(key) && this.allows(key);
  }

  /** Whether the module's screens are there. */
  isBuilt(key: string): boolean {
    return !!this.opener(key);
  }

  /** Whether the user's permissions and the device admit the module, built or not. */
  allows(key: string): boolean {
    const { userInfo } = appState;
    const access = this.table[key]?.access ?? (() => true);
    return (
      !!userInfo && access(accessContext(userInfo, (area) => this.appData.moduleEnabled(area)))
    );
  }

  async open(key: string): Promise<void> {
    await this.opener(key)?.();
  }

  /** A key without a row is the name of a page, which portals put into the footer too. */
  private opener(key: string): Module['open'] {
    if (key in this.table) return this.table[key]?.open;
    return key ? this.page(key) : undefined;
  }

  /**
   * Asks the portal for what the module's first page shows; a refusal is shown, and no page opens. Nothing opens a page
   * that is still to come.
   */
  private page<Reply>(route: string, first?: FirstRequest<Reply>): Module['open'] {
    if (!hasPage(this.router, route)) return undefined;
    if (!first) return () => this.pages.open(route);
    return async () => {
      const answer = await this.portal.call(first.request);
      if (answer.ok) await this.pages.open(route, first.parameters(answer.reply));
    };
  }

  /** The schedule of this week with one of its lists: the user's own shifts, the open ones, or the shared ones. */
  private schedule(list: ScheduleList): Module['open'] {
    const shown = {
      showScheduleList: list === 'showScheduleList',
      showBulletinList: list === 'showBulletinList',
      showSharedList: list === 'showSharedList',
    };
    return this.page('schedule', {
      request: () =>
        this.scheduling.findScheduleDataMultipleWeeks(
          requestCredential({
            paramBool1: shown.showScheduleList,
            paramBool2: shown.showBulletinList,
            paramBool3: shown.showSharedList,
            paramInt1: 0,
            paramInt2: 0,
            paramString2: formatDateTime(getWeekStart()),
          }),
        ),
      parameters: (scheduleData) => ({
        scheduleData,
        filterConditions: { ...shown, selectedDate: getCurrentDateString() },
      }),
    });
  }

  /** The new home, when it is already there, only loads again. */
  private async showHome(): Promise<void> {
    if (this.pages.current() !== 'widget-main') return this.home.reloadHomeDashboard();
    this.events.publish(EVENT_HOME_DASHBOARD_RELOAD);
  }
}

type ScheduleList = 'showScheduleList' | 'showBulletinList' | 'showSharedList';

interface FirstRequest<Reply> {
  request: () => Promise<Reply>;
  parameters: (reply: Reply) => object;
}

/** The portal groups messages by days, and those are the device's. */
function localCredential(): Credential {
  return requestCredential({ paramString2: Intl.DateTimeFormat().resolvedOptions().timeZone });
}
