import { appState } from '@app/common/app-state';
import { isSameValue } from '@app/common/records';
import { text } from '@app/common/text';
import { credentialOfRole, roleKey } from '@app/domain/session/credential';
import { isCurrentFocus } from '@app/domain/session/focus';
import type { OutboxEntry } from '@app/providers/portal/outbox';

interface Waiting {
  name: string;
  /** The user, store and role for which it waits. */
  owner?: string;
}

/**
 * What the present user has saved in other stores or roles, one entry for each of these. The outbox can't send it now,
 * but names it once a login.
 */
export function waitingElsewhere(waiting: readonly Waiting[]): OutboxEntry[] {
  const user = appState.userInfo;
  const isElsewhere = (owner: string) =>
    isSameValue(credentialOfRole(owner).associateId, user?.credential.associateId) &&
    owner !== roleKey(user?.credential);
  const owners = new Set(waiting.flatMap(({ owner }) => owner ?? []).filter(isElsewhere));
  return [...owners].map((owner) => {
    const names = waiting.filter((one) => one.owner === owner).map(({ name }) => name);
    const credential = credentialOfRole(owner);
    const focus = user?.focusList?.find((entry) => isCurrentFocus(entry, { credential }));
    const store = focus?.name ?? text('common.anotherRole');
    const problem = text('common.waitsForRole', { store });
    return { name: [...new Set(names)].join(', '), send: () => Promise.resolve({ problem }) };
  });
}
