type Work<T> = (lock: object | null) => T | Promise<T>;

/** Replaces the browser's locks, as far as the app needs them, within one tab. */
export class TabLocks {
  private readonly held = new Map<string, Promise<unknown>>();

  async request<T>(name: string, options: LockOptions, work: Work<T>): Promise<T> {
    const before = this.held.get(name);
    if (before && options.ifAvailable) return work(null);
    const done = Promise.resolve(before).then(() => work({}));
    const settled = done.catch(() => undefined);
    this.held.set(name, settled);
    await settled;
    if (this.held.get(name) === settled) this.held.delete(name);
    return done;
  }
}
