import type { StoreList } from './store-list';
import type { UserInfo } from '@app/domain/session/user-info';
import type { Call } from '@app/domain/portal/services';

export interface ProductionStoreOperations {
  list: Call<UserInfo, StoreList>;
}
