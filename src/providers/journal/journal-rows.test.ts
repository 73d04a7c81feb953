/*
 * Checks that JournalRows remembers the chosen view for each store, by reading the view id that
 * every load hands to a stubbed service.
 */
import { TestBed } from '@angular/core/testing';
import { appState } from '@app/common/app-state';
import type { Credential } from '@app/domain/session/credential';
import type { UserInfo } from '@app/domain/session/user-info';
import { JournalRows } from './journal-rows';
import { JournalService } from './journal.service';

afterEach(() => (appState.userInfo = null));

it('opens in each store with the view that was chosen there', async () => {
  const enterJournalLog = vi.fn(async (_credential: Credential) => ({}));
  TestBed.configureTestingModule({
    providers: [{ provide: JournalService, useValue: { enterJournalLog } }],
  });
  const rows = TestBed.inject(JournalRows);
  const load = (focusId: number, view?: number) => {
    appState.userInfo = { credential: { associateId: 5007, focusId } } as UserInfo;
    return rows.load(view);
  };
  // Each load is awaited, because the view is remembered only after the reply. Store 121 has no
  // choice yet and sends null; the last load finds 7 again.
  await load(118, 7);
  await load(121);
  await load(118);
  expect(enterJournalLog.mock.calls.map(([{ paramLong2 }]) => paramLong2)).toEqual([7, null, 7]);
});
