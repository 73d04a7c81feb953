import { EventEmitter } from 'node:events';
import type { NewNotify } from '@app/domain/messages/new-notify';
import type { Store } from './store';

/** Operations cannot reach the sockets: they emit events here, and the server sends them to the apps. */
export const announcements = () => new EventEmitter<{ NewNotify: [NewNotify] }>();

/** Updates the notification count of every recipient at once. */
export function announce(store: Store, notify: NewNotify): void {
  store.records(announcements).emit('NewNotify', notify);
}
