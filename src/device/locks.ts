type Work<T> = () => Promise<T>;

/** Does the work when nobody else does work of this name, in this tab or in another one. */
export async function inTurn<T>(name: string, work: Work<T>): Promise<T> {
  const locks = lockManager();
  return locks ? await locks.request(name, work) : work();
}

/** Leaves the work to whoever does it already. */
export async function unlessBusy(name: string, work: Work<void>): Promise<void> {
  const locks = lockManager();
  if (!locks) return work();
  await locks.request(name, { ifAvailable: true }, (lock) => (lock ? work() : undefined));
}

/** Browsers offer it to secure pages only. */
function lockManager(): LockManager | undefined {
  return navigator.locks as LockManager | undefined;
}
