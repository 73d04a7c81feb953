import type { LoggedInContext } from '../../operations';
import { isSupervisor } from '../requests/employee';
import { requests, type RequestType, type SampleRequest } from '../requests/requests';

/** Requests that colleagues decide among themselves. */
const BETWEEN_COLLEAGUES: readonly RequestType[] = ['ShareSchedule', 'ScheduleEdit'];

/** The stores of the supervisor's focus, or those of them that belong to the chosen organizations. */
export function storesInReach(
  { store, session }: LoggedInContext,
  chosen: readonly unknown[] = [session.focus.org.id],
): number[] {
  const storesOf = (id: unknown) => store.storesOf(store.org(Number(id))).map((org) => org.id);
  const inFocus = storesOf(session.focus.org.id);
  return chosen.flatMap(storesOf).filter((id) => inFocus.includes(id));
}

/** The requests from these stores that a supervisor decides. Where a colleague is asked too, they must have agreed. */
export function requestsInReach(
  context: LoggedInContext,
  stores = storesInReach(context),
): SampleRequest[] {
  const { store, session } = context;
  if (!isSupervisor(context)) return [];
  return store
    .records(requests)
    .filter(({ from }) => stores.includes(store.person(from)?.store ?? 0))
    .filter(({ type, from }) => {
      return !BETWEEN_COLLEAGUES.includes(type) && from !== session.person.login;
    })
    .filter(({ to, answer }) => !to || answer?.isYes);
}
