/*
 * Connects the profile requests to their handlers in the neighbouring modules, and answers the
 * footer order and the weather in place.
 */
import type { ProfileOperations } from '@app/domain/session/profile-operations';
import type { Operations } from '../../../operations';
import { userInfo } from '../user-info';
import { findContact, submitContactUs } from './contact';
import { footerOrders, saveQuickLink } from './menus';
import { enterMessageFilter, saveMessageFilter } from './message-filter';
import { changeOrgLevelForOrg, initOrgSelector } from './org-selector';

export const profile: Operations<ProfileOperations> = {
  findContact,
  submitContactUs,
  enterMessageFilter,
  saveMessageFilter,
  saveQuickLink,
  saveFooterMenuOrder: ({ footerMenuOrderList }, context) => {
    const { store, session } = context;
    // The new order replaces the earlier one for this person. It is stored before userInfo builds
    // the reply, because footerMenu reads the same map.
    store.records(footerOrders).set(session.person.id, footerMenuOrderList);
    return { message: '', userInfo: userInfo(context, session) };
  },
  initOrgSelector,
  changeOrgLevelForOrg,
  // The weather is a fixed sample that depends on neither the person nor the store.
  getWeather: () => ({
    message: '',
    name: 'Lakeside',
    main: { temp_min: 58, temp: 71 },
    weather: [{ main: 'Clouds', icon: '03d' }],
  }),
};
