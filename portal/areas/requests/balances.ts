import type { Person, Store } from '../../store';
import { PAY_TYPES } from './catalogue';
import { liveRequestsOf, type SampleRequest } from './requests';

export function paidHoursOf({ paidDays = [] }: Pick<SampleRequest, 'paidDays'>): number {
  return paidDays.reduce((sum, { hours }) => sum + hours, 0);
}

/** A person's benefits in hours. Approved and pending requests are subtracted from what remains. */
export function balancesOf(store: Store, person: Person, without?: SampleRequest) {
  const live = liveRequestsOf(store, person).filter((request) => request !== without);
  return PAY_TYPES.map(({ id, name, earned, taken }) => {
    const [claimed, pending] = ['A', 'P'].map((wanted) =>
      live
        .filter(({ payTypeId, status }) => payTypeId === id && status === wanted)
        .reduce((sum, request) => sum + paidHoursOf(request), 0),
    );
    const available = earned - taken;
    const remaining = available - claimed - pending;
    return { id, code: name, earned, taken, available, claimed, pending, remaining };
  });
}

/** The balance of the benefit that pays for a request, without that request itself. */
export function balanceFor(
  store: Store,
  person: Person,
  payTypeId?: number,
  edited?: SampleRequest,
) {
  return balancesOf(store, person, edited).find(({ id }) => id === payTypeId);
}

/** The question for a request that exceeds the balance; undefined if it does not. */
export function balanceQuestion(balance: ReturnType<typeof balanceFor>, hours: number) {
  if (!balance || hours <= balance.remaining) return undefined;
  const message =
    `You ask for ${hours} hours, but your balance (${balance.code}) is ${balance.remaining} hours.` +
    '\\n\\nSend the request anyway?';
  return { message, needConfirm: true };
}
