/*
 * Puts the production menu into the module rows, open only to users with the `ims` module and at
 * least one link that their permissions and the server level allow.
 */
import { serverLevel } from '@app/common/server-level';
import { productionLinks } from '@app/domain/production/links';
import type { ModuleRows } from '@app/providers/navigation/module-row';

export const productionModules: ModuleRows = {
  'production-menu': {
    page: 'production-menu',
    access: ({ user, has }) =>
      has('ims') && productionLinks(user.permissionList ?? [], serverLevel()).length > 0,
  },
};
