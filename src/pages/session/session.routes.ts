import { Routes } from '@angular/router';
import { appState } from '@app/common/app-state';

/** Login and what leads to it; settings serve logged-in users too. */
const forEverybody: Routes = [
  { path: 'login', loadComponent: () => import('./login/login.page').then((m) => m.LoginPage) },
  {
    path: 'settings',
    loadComponent: () => import('./settings/settings.page').then((m) => m.SettingsPage),
  },
  {
    path: 'register',
    loadComponent: () => import('./register/register.page').then((m) => m.RegisterPage),
  },
  {
    path: 'reset-password',
    loadComponent: () =>
      import('./reset-password/reset-password.page').then((m) => m.ResetPasswordPage),
  },
  {
    path: 'change-password',
    loadComponent: () =>
      import('./change-password/change-password.page').then((m) => m.ChangePasswordPage),
  },
];

const forUsers: Routes = [
  {
    path: 'focus-list',
    loadComponent: () => import('./focus-list/focus-list.page').then((m) => m.FocusListPage),
  },
  {
    path: 'reduce',
    loadComponent: () => import('./reduce/reduce.page').then((m) => m.ReducePage),
  },
  {
    path: 'contact-us',
    loadComponent: () => import('./contact-us/contact-us.page').then((m) => m.ContactUsPage),
  },
  {
    path: 'personal-contact',
    loadComponent: () =>
      import('./personal-contact/personal-contact.page').then((m) => m.PersonalContactPage),
  },
  {
    path: 'message-filter',
    loadComponent: () =>
      import('./message-filter/message-filter.page').then((m) => m.MessageFilterPage),
  },
];

export const sessionRoutes: Routes = [
  ...forEverybody,
  ...forUsers.map((route) => ({ ...route, canMatch: [() => !!appState.userInfo] })),
];
