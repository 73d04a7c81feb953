import { TabLocks } from './tab-locks';

type Work<T> = () => Promise<T>;

const tabLocks = new TabLocks();

/** Runs the work once no other work holds the lock, in this tab or in another one. */
export async function withLock<T>(name: string, work: Work<T>): Promise<T> {
  return locks().request(name, {}, work);
}

/** Runs the work if the lock is free, or else resolves with undefined. */
export async function withLockIfFree<T>(name: string, work: Work<T>): Promise<T | undefined> {
  return locks().request(name, { ifAvailable: true }, (lock) => (lock ? work() : undefined));
}

/** Takes the lock if it is free, until the returned function is called or the tab is closed. */
export function holdLockIfFree(name: string): Promise<(() => void) | undefined> {
  return new Promise((resolve) => {
    const hold = () => new Promise<true>((end) => resolve(() => end(true)));
    void withLockIfFree(name, hold).then(() => resolve(undefined));
  });
}

/** Browsers have `navigator.locks` only on secure pages. */
function locks(): Pick<TabLocks, 'request'> {
  return (navigator.locks as LockManager | undefined) ?? tabLocks;
}
