/**
 * Puts a small `navigator.locks` in place that keeps the end of the last request for each name, so
 * that work of one name runs in order.
 */
type Work = (lock: object | null) => unknown;

/** Gives the test environment the locks that every browser has. */
export function useLocks(): void {
  const held = new Map<string, Promise<unknown>>();
  const request = async (name: string, ...rest: [Work] | [{ ifAvailable: boolean }, Work]) => {
    const work = rest.at(-1) as Work;
    const before = held.get(name);
    if (before && rest.length === 2) return work(null);
    const done = Promise.resolve(before).then(() => work({}));
    const settled = done.catch(() => undefined);
    held.set(name, settled);
    await settled;
    // A later request may have stored its own promise by now; deleting that would let the next one
    // start beside it.
    if (held.get(name) === settled) held.delete(name);
    return done;
  };
  Object.defineProperty(navigator, 'locks', { value: { request }, configurable: true });
}
