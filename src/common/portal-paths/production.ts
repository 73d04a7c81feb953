/*
 * Types the '/mob/store' list call, which posts the UserInfo itself, not a Credential.
 */
import type { StoreList } from '@app/domain/production/store-list';
import type { UserInfo } from '@app/domain/session/user-info';
import type { Call } from '../portal-paths';

export interface ProductionStoreOperations {
  list: Call<UserInfo, StoreList>;
}
