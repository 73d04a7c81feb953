import type { ProductionStoreOperations } from '@app/domain/production/operations';
import type { Operations } from '../../operations';

export const productionStores: Operations<ProductionStoreOperations> = {
  list: (_user, { store, session }) => ({
    msg: 'success',
    list: store.storesOf(session.focus.org).map(({ id, name }) => ({ orgId: id, orgName: name })),
  }),
};
