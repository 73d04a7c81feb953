/*
 * Names the session pages, says which parameters each one takes, and loads each page's module
 * through a dynamic import. The contracts describe the parameters for the compiler, while the two
 * route tables supply the pages at run time. The tables use the same names as the contracts, so a
 * page that is renamed has to change in both.
 */
import type { ContactData } from '@app/domain/session/contact';
import type { MessageFilterSettings } from '@app/domain/session/message-filter';
import type { ChangePasswordData } from '@app/domain/session/password-change';
import type { MobileRegisterDetail } from '@app/domain/session/password-reset';
import type { ReduceRoleData } from '@app/domain/session/reduced-role';
import type { RegisterInfo } from '@app/domain/session/registration';
import { pageRoutes } from '@app/providers/navigation/page-routes';
import type { Contract } from '@app/providers/navigation/page-contracts';

/**
 * Merges these entries into the interface of the other module, so they add types but no code. The
 * settings page reads a missing fromMain as false.
 */
declare module '@app/providers/navigation/page-contracts' {
  interface PageContracts {
    login: Contract;
    settings: Contract<{ fromMain?: boolean }>;
    register: Contract<{ userInfo: RegisterInfo }>;
    'reset-password': Contract<{ mobileRegisterDetail: MobileRegisterDetail }>;
    'change-password': Contract<{ userInfo: ChangePasswordData }>;
    'focus-list': Contract;
    reduce: Contract<{ initData: ReduceRoleData }>;
    'contact-us': Contract<{ contact: ContactData }>;
    'personal-contact': Contract<{ contact: ContactData }>;
    'message-filter': Contract<{ messageFilter: MessageFilterSettings }>;
  }
}

/** The pages for logging in. Logged-in users can open the settings too. */
export const loginRoutes = pageRoutes({
  // The import stands inside a function, so a page's module is loaded when the function is called
  // and not together with this table.
  login: () => import('./login/login.page'),
  settings: () => import('./settings/settings.page'),
  register: () => import('./register/register.page'),
  'reset-password': () => import('./reset-password/reset-password.page'),
  'change-password': () => import('./change-password/change-password.page'),
});

export const sessionRoutes = pageRoutes({
  'focus-list': () => import('./focus-list/focus-list.page'),
  reduce: () => import('./reduce/reduce.page'),
  'contact-us': () => import('./contact-us/contact-us.page'),
  'personal-contact': () => import('./personal-contact/personal-contact.page'),
  'message-filter': () => import('./message-filter/message-filter.page'),
});
