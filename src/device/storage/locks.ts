import { TabLocks } from './tab-locks';

type Work<T> = () => Promise<T>;

const tabLocks = new TabLocks();

/** Does the work when nobody else does work of this name, in this tab or in another one. */
export async function withLock<T>(name: string, work: Work<T>): Promise<T> {
  return locks().request(name, {}, work);
}

/** Does the work unless somebody holds the name: then it resolves with nothing. */
export async function unlessBusy<T>(name: string, work: Work<T>): Promise<T | undefined> {
  return locks().request(name, { ifAvailable: true }, (lock) => (lock ? work() : undefined));
}

/** Browsers offer theirs to secure pages only. */
function locks(): Pick<TabLocks, 'request'> {
  return (navigator.locks as LockManager | undefined) ?? tabLocks;
}
