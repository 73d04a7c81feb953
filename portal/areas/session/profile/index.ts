import type { ProfileOperations } from '@app/domain/session/profile-operations';
import type { Operations } from '../../../operations';
import { findContact, submitContactUs } from './contact';
import { saveFooterMenuOrder, saveQuickLink } from './menus';
import { enterMessageFilter, saveMessageFilter } from './message-filter';
import { changeOrgLevelForOrg, initOrgSelector } from './org-selector';

export const profile: Operations<ProfileOperations> = {
  findContact,
  submitContactUs,
  enterMessageFilter,
  saveMessageFilter,
  saveQuickLink,
  saveFooterMenuOrder,
  initOrgSelector,
  changeOrgLevelForOrg,
  getWeather: () => ({
    message: '',
    name: 'Lakeside',
    main: { temp_min: 58, temp: 71 },
    weather: [{ main: 'Clouds', icon: '03d' }],
  }),
};
