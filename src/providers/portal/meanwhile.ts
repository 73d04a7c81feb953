import { inject, Injectable } from '@angular/core';
import { text } from '@app/common/text';
import type {
  Conflict,
  Decide,
  RecordRules,
  ShownConflict,
  Versions,
} from '@app/domain/portal/merge';
import { UiTool } from '@app/providers/ui/ui-tool';
import { Portal } from './portal';
import { SendingIds } from './sending-ids';

/** Asks the user whose changes hold, where a record was changed by somebody else since it was opened. */
@Injectable({ providedIn: 'root' })
export class Meanwhile {
  private readonly ids = inject(SendingIds);
  private readonly uiTool = inject(UiTool);

  /**
   * Merges with a function of domain/portal/merge, and asks one question about all conflicts. Resolves with nothing if
   * it is cancelled:
   *
   *     this.meanwhile.settle((decide) => mergeLists(RULES, versions, decide), ({ mine, present }) => ({ … }))
   */
  async settle<T, R>(
    merge: (decide: Decide<T>) => R,
    shown: (conflict: Conflict<T>) => ShownConflict,
  ): Promise<R | undefined> {
    this.ids.forgetEdits();
    const conflicts: Conflict<T>[] = [];
    const withMine = merge((conflict) => {
      conflicts.push(conflict);
      return conflict.mine;
    });
    const answer = conflicts.length ? await this.ask(conflicts.map(shown)) : 'mine';
    return answer === 'present' ? merge(({ present }) => present) : answer && withMine;
  }

  private ask(conflicts: readonly ShownConflict[]): Promise<'mine' | 'present' | undefined> {
    const lines = conflicts.map(({ label, mine, present }) =>
      text('common.meanwhile.versions', {
        name: text(label),
        mine: wordsOf(mine),
        present: wordsOf(present),
      }),
    );
    return this.uiTool.ask({
      title: 'common.meanwhile.title',
      message: [text('common.meanwhile.question'), ...lines].join('<br><br>'),
      answers: { mine: 'common.meanwhile.mine', present: 'common.meanwhile.present' },
    });
  }
}

/**
 * For a form that saves an existing record: others may have changed it since it was opened, and a save sends it whole.
 * `load` is the request that opened it. Call it in a field initializer:
 *
 *     private readonly edited = editedRecord(RULES, this.opened, () => this.service.enter(this.request()));
 *     …
 *     const record = await this.edited.merge(this.record());
 *     if (record) await this.forms.send(() => this.service.save({ ...record, credential: requestCredential() }), …);
 */
export function editedRecord<R, T>(rules: RecordRules<R, T>, opened: R, load: () => Promise<R>) {
  const meanwhile = inject(Meanwhile);
  const portal = inject(Portal);
  let sent: Pick<Versions<R>, 'sent'> = {};
  return {
    /** The present record with the user's changes; nothing if it can't be loaded or the user cancels. */
    async merge(mine: R): Promise<R | undefined> {
      const { ok, reply: present } = await portal.call(load);
      if (!ok) return undefined;
      const versions = { opened, mine, present, ...sent };
      const merged = await meanwhile.settle<T, R>(
        (decide) => rules.merge(versions, decide),
        (conflict) => rules.shown(conflict),
      );
      if (merged) sent = { sent: mine };
      return merged;
    },
  };
}

function wordsOf(version: string | undefined): string {
  if (version === undefined) return text('common.meanwhile.deleted');
  return version || '—';
}
