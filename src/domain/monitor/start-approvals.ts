import type { Sow2Data } from '@app/domain/home/dashboard';
import { NO_CONTAINER } from '@app/domain/tasks/task-lists';
import { SEGMENTS, type StatusSegment } from './status-segments';

/** The numbers of pending (1), expired (2), completed (3) and other tasks (4). */
export type StartApprovalCounts = Partial<Record<`value${1 | 2 | 3 | 4}`, number | string | null>>;

const NOTHING: StartApprovalCounts = { value1: 0, value2: 0, value3: 0, value4: 0 };

/**
 * The tasks whose start needs an approval, for one solution's container or for the store. Some portals send their own
 * labels for the last two segments.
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
