import { computed, inject, Injectable, signal } from '@angular/core';
import { EventType, Router } from '@angular/router';
import { filter } from 'rxjs';
import { getModuleSectionForUrl, type ModuleSectionName } from '@app/domain/home/footer-routes';
import { Modules } from '@app/providers/navigation/modules.service';
import { onSessionEnd } from '@app/providers/session/session-end';

export interface ModuleTab {
  section: ModuleSectionName;
  /** Its key in the menus, and its first page. */
  module: string;
  page: string;
  labelKey: string;
  picture: string;
}

const COMMUNICATION: ModuleTab = {
  section: 'communication',
  module: 'Communication',
  page: 'communication',
  labelKey: 'home.home.Communication',
  picture: 'Communication',
};

/**
 * The tab bar shows only one of these: that of the module which the user opened last, or else the first one offered.
 */
const MODULES: ModuleTab[] = [
  {
    section: 'ess',
    module: 'Schedule',
    page: 'employee-self-service',
    labelKey: 'ESS.ESS',
    picture: 'ESS',
  },
  {
    section: 'incidentManagement',
    module: 'Tickets',
    page: 'tickets-list',
    labelKey: 'home.home.Tickets',
    picture: 'News',
  },
  {
    section: 'taskManagement',
    module: 'Task',
    page: 'task-manage',
    labelKey: 'home.home.Task',
    picture: 'Food-Safety',
  },
  {
    section: 'ta',
    module: 'TimeAttendanceTab',
    page: 'ta',
    labelKey: 'additionalTranslation.TA',
    picture: 'Time',
  },
  {
    section: 'associateManagement',
    module: 'AssociateManagement',
    page: 'associate-management',
    labelKey: 'menu.AssociateManagement',
    picture: 'ESS',
  },
];

/** The state that the classic tab bars share, since each page has a tab bar of its own. */
@Injectable({ providedIn: 'root' })
export class ClassicTabs {
  private readonly modules = inject(Modules);
  private readonly router = inject(Router);

  private readonly lastModule = signal<ModuleSectionName | undefined>(undefined);
  /** The section that is marked in the bar. A page that belongs to none leaves it unchanged. */
  readonly section = signal<ModuleSectionName>('home');
  readonly communication = computed(() => this.offered([COMMUNICATION]).at(0));
  readonly moduleTab = computed(() => {
    const tabs = this.offered(MODULES);
    return tabs.find(({ section }) => section === this.lastModule()) ?? tabs.at(0);
  });

  constructor() {
    onSessionEnd(() => this.lastModule.set(undefined));
    this.follow();
    this.router.events
      .pipe(filter((event) => event.type === EventType.NavigationEnd))
      .subscribe(() => this.follow());
  }

  private offered(tabs: ModuleTab[]): ModuleTab[] {
    return tabs.filter(({ module }) => this.modules.isOffered(module));
  }

  private follow(): void {
    const section = getModuleSectionForUrl(this.router.url);
    if (!section) return;
    this.section.set(section);
    if (this.offered(MODULES).some((tab) => tab.section === section)) this.lastModule.set(section);
  }
}
