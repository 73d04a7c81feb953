/*
 * Checks when the remembered calendar filter survives and when it is dropped. Every test starts
 * from one filter saved for store 118; the tests then save over it, change a handed-out copy, or
 * leave the role it was saved for.
 */
import { TestBed } from '@angular/core/testing';
import { appState } from '@app/common/app-state';
import type { UserInfo } from '@app/domain/session/user-info';
import { SessionEnd } from '@app/providers/session/session-end';
import { RequestListCache } from './request-list-cache';

const logIn = (focusId: number, allRole = false) =>
  (appState.userInfo = { credential: { associateId: 5007, focusId, allRole } } as UserInfo);

describe('the filter that the time-off calendar remembers', () => {
  let cache: RequestListCache;
  beforeEach(() => {
    cache = TestBed.inject(RequestListCache);
    // Must precede the save, which stores nothing while nobody is logged in.
    logIn(118);
    cache.save({ selectedStoreId: 118 }, { selectedStoreIdList: [118] });
  });
  afterEach(() => (appState.userInfo = null));

  it('keeps what a save leaves out, and hands out copies', () => {
    cache.save(null, { selectedStoreIdList: [] });
    const taken = cache.takeRequestListData();
    // Writes to the copy only; the next take must still say 118, not 134.
    if (taken) taken.selectedStoreId = 134;
    expect(cache.takeRequestListData()).toEqual({ selectedStoreId: 118 });
    expect(cache.getFilterSelections()).toEqual({ selectedStoreIdList: [] });
  });

  it.each<[string, () => void]>([
    ['in another store', () => logIn(121)],
    ['with all roles', () => logIn(118, true)],
    ['after the session', () => TestBed.inject(SessionEnd).announce()],
    ['without a user', () => (appState.userInfo = null)],
  ])('is empty %s', (_, leave) => {
    leave();
    // This call compares the roles itself, so a changed role empties the cache here, before the
    // getters run.
    expect(cache.hasRequestListData()).toBe(false);
    expect([cache.takeRequestListData(), cache.getFilterSelections()]).toEqual([null, null]);
  });
});
