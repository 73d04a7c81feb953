import { inject } from '@angular/core';
import { appState } from '@app/common/app-state';
import { Pages } from '@app/providers/navigation/pages';
import { SessionService } from './session.service';
import { lazy, ModuleRows } from '@app/providers/navigation/module-row';

const openers = () => import('./session.openers');

export const sessionModules: ModuleRows = {
  Setting: { open: () => inject(Pages).open('settings', { fromMain: true }) },
  ContactUS: {
    access: ({ may }) => may('MOBILE_SHOW_CONTACT_US'),
    open: lazy(openers, 'openContactUs'),
  },
  PersonalContact: {
    access: ({ may }) => may('SHOW_BASIC_CONTACT_TAB') || may('EDIT_BASIC_CONTACT_TAB'),
    open: lazy(openers, 'openPersonalContact'),
  },
  MessageFilter: {
    access: ({ may, has }) => may('MOBILE_SHOW_MY_INFO') && has('communication'),
    open: lazy(openers, 'openMessageFilter'),
  },
  SwitchRole: {
    access: ({ user, may }) =>
      may('EEM_REDUCE_ROLE') ||
      (user.focusList ?? []).length > 1 ||
      // The list is also the way back from a colleague's role.
      appState.inReduceRoleStatus,
    open: () => inject(Pages).open('focus-list'),
  },
  // Not lazy: it has to work without a network.
  Logout: {
    open: async () => {
      const session = inject(SessionService);
      if (await session.confirmSessionEnd()) await session.logout();
    },
  },
};
