import type { Sow2Data } from '@app/domain/home/dashboard';
import { NO_CONTAINER } from '@app/domain/tasks/task-lists';
import { SEGMENTS, type StatusSegment } from './status-segments';

/** How many tasks are pending, expired, completed and in any other state. */
export type StartApprovalCounts = Partial<Record<`value${1 | 2 | 3 | 4}`, number | string | null>>;

const NOTHING: StartApprovalCounts = { value1: 0, value2: 0, value3: 0, value4: 0 };

/**
 * The tasks whose start is approved, of one solution's container or of the store. Some portals have words of their own
 * for the last two.
 */
export function startApprovals(data: Sow2Data, solutionId = NO_CONTAINER): StatusSegment[] {
  const isSolution = solutionId !== NO_CONTAINER;
  const { value1, value2, value3, value4 } =
    (isSolution
      ? data.approveStartSopSolutionChartData?.[solutionId]
      : data.approveStartSopChartData) ?? NOTHING;
  const words = data.showTaskChartInProgress ? data : {};
  return [
    { labelKey: 'common.completed', color: SEGMENTS.Completed.color, value: Number(value3) },
    { labelKey: 'common.expired', color: SEGMENTS.Expired.color, value: Number(value2) },
    {
      labelKey: words.statusPending || 'common.active',
      color: SEGMENTS.Open.color,
      value: Number(value1),
    },
    {
      labelKey: words.statusInprogress || 'common.other',
      color: SEGMENTS.Future.color,
      value: Number(value4),
    },
  ];
}
