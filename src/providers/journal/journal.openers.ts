/*
 * Loads the journal and opens its page with the result; both injections happen at once, while the
 * injection context lasts.
 */
import { inject } from '@angular/core';
import { Pages } from '@app/providers/navigation/pages';
import { JournalRows } from './journal-rows';

export function openJournal(): Promise<unknown> {
  const rows = inject(JournalRows);
  return inject(Pages).loadAndOpen(
    'journal-list',
    () => rows.load(),
    (journalData) => ({ journalData }),
  );
}
