import { EventEmitter } from 'node:events';
import type { NewNotify } from '@app/domain/messages/new-notify';
import type { Store } from './store';

/** Operations have no socket: the server listens here and tells the apps. */
export const announcements = () => new EventEmitter<{ NewNotify: [NewNotify] }>();

/** Lets the bells of those whom it concerns count a message at once. */
export function announce(store: Store, notify: NewNotify): void {
  store.records(announcements).emit('NewNotify', notify);
}
