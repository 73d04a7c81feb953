/*
 * Connects the names of the security requests to the functions that answer them. The work itself
 * is in the neighbouring modules for login, configuration, accounts, passwords and reduced roles;
 * small fixed replies are given in place.
 */
import type { SecurityOperations } from '@app/domain/session/operations';
import { DONE, type Operations } from '../../operations';
import { enterRegister, saveRegister } from './accounts';
import { findSystemConfiguration, LOCALES } from './configuration';
import { login, loginWithToken, saveAgreement, unregisterDevice } from './login';
import {
  changePassword,
  enterResetPassword,
  saveNewPassword,
  validateAnswer,
  validateLoginId,
} from './password';
import { findIndividuals, findOrgs, findOrgTypes, findPositions, reduceRole } from './reduced-role';

/**
 * Entries wrapped in withoutLogin can be called before a session exists, so their handlers take a
 * RequestContext, as signing in, registering and resetting a password must. Bare entries are for
 * people who are logged in, and a handler such as saveAgreement relies on the session in its
 * context. Moving an entry from one form to the other changes what its handler may expect.
 */
export const security: Operations<SecurityOperations> = {
  loginPost: { withoutLogin: login },
  loginPostEncode: { withoutLogin: loginWithToken },
  unregisterDevice: { withoutLogin: unregisterDevice },
  saveAgreement,

  getSystemConfiguration: { withoutLogin: findSystemConfiguration },
  getSystemConfigurationWithLoginMode: findSystemConfiguration,
  getLocaleList: { withoutLogin: () => LOCALES },

  logAppError: { withoutLogin: () => DONE },
  saveAppReviewLog: { withoutLogin: () => DONE },

  fetchAvailableOrgs: findOrgs,
  fetchAvailablePositions: findPositions,
  fetchAvailableOrgTypes: findOrgTypes,
  fetchAvailableIndivs: findIndividuals,
  reduceRole,

  enterResetPassword: { withoutLogin: enterResetPassword },
  validateLoginId: { withoutLogin: validateLoginId },
  validateQueAndAnsByLoginId: { withoutLogin: validateAnswer },
  saveNewPassword: { withoutLogin: saveNewPassword },
  enterChangePassword: { withoutLogin: () => ({ message: '', loginId: '' }) },
  saveChangePassword: { withoutLogin: changePassword },
  enterRegister: { withoutLogin: enterRegister },
  saveRegister: { withoutLogin: saveRegister },
};
