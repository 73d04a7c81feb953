import { lazy, ModuleRows } from '@app/providers/navigation/module-row';

const openers = () => import('./messages.openers');

export const messageModules: ModuleRows = {
  Communication: {
    access: ({ may, has }) =>
      (may('MODULE_MESSAGE') || may('MOBILE_COMMUNITY')) && has('communication'),
    page: 'communication',
  },
  'message-list': {
    access: ({ may }) => may('MODULE_MESSAGE'),
    open: lazy(openers, 'openMessageList'),
  },
};
