import { TabLocks } from './tab-locks';

/** Gives the test environment the locks that every browser has, none of them held. */
export function useLocks(): void {
  Object.defineProperty(navigator, 'locks', { value: new TabLocks(), configurable: true });
}
