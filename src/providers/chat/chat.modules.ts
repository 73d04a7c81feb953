/*
 * Gates the channel list behind MOBILE_COMMUNITY and loads its page code on demand.
 */
import { lazy, type ModuleRows } from '@app/providers/navigation/module-row';

export const chatModules: ModuleRows = {
  'channel-list': {
    access: ({ may }) => may('MOBILE_COMMUNITY'),
    open: lazy(() => import('./chat-pages'), 'openChannelList'),
  },
};
