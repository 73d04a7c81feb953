/*
 * Turns the counts of requests into three rows, in the order approved, pending and denied, for
 * containers with and without counts.
 */
import { text } from '@app/common/text';
import { RequestStatusId, statusColor } from '@app/domain/requests/request-list';
import type { Figure } from '@app/widgets/shared/figure-rows';

const UNKNOWN = '-';

export interface StatusCounts {
  approved: number;
  pending: number;
  denied: number;
}

/** How many requests have each status; a tap lists them. Without counts from the portal, no figure is 0. */
export function requestFigures(
  counts: StatusCounts | undefined,
  open: (statusId: number) => unknown,
): Figure[] {
  // A count of 5 shows 5 in the colour of the status. A count of 0 shows 0 without a colour, and a
  // missing one shows the dash, also without a colour.
  const figure = (count: number | undefined, key: string, code: string, statusId: number) => ({
    figure: count ?? UNKNOWN,
    name: text(key, { count }),
    color: count ? statusColor(code) : undefined,
    open: () => open(statusId),
  });
  return [
    figure(counts?.approved, 'common.Approved', 'A', RequestStatusId.Approved),
    figure(counts?.pending, 'common.pending', 'P', RequestStatusId.Pending),
    figure(counts?.denied, 'common.denied', 'D', RequestStatusId.Denied),
  ];
}
