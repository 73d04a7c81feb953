/*
 * Turns the counts into segments with startApprovals and compares the resulting percentages and
 * labels. Expected arrays follow the segment order: completed, expired, pending, other.
 */
import { percentOf, sumOfValues } from '@app/common/percent';
import type { Sow2Data } from '@app/domain/home/dashboard';
import { startApprovals } from './start-approvals';

function shares(data: Sow2Data, solutionId?: number): string[] {
  const segments = startApprovals(data, solutionId);
  return segments.map(({ value }) => percentOf(value, sumOfValues(segments)));
}

// In the third row the counts add up to 10, so value3 = 5 leads with '50' and value1 = 2 comes
// third. A null counts as 0, but a missing value4 becomes NaN, which spoils the sum and turns each
// share into '-'.
it.each([
  [{ value1: 0, value2: 0, value3: 0, value4: 0 }, ['0', '0', '0', '0']],
  [{ value1: 1, value2: '1', value3: 1, value4: null }, ['33', '33', '33', '0']],
  [{ value1: 2, value2: 1, value3: 5, value4: 2 }, ['50', '10', '20', '20']],
  [{ value1: 1, value2: 1, value3: 1 }, ['-', '-', '-', '-']],
  [undefined, ['0', '0', '0', '0']],
])('shares out %j as %j', (approveStartSopChartData, expected) =>
  expect(shares({ approveStartSopChartData })).toEqual(expected),
);

it("knows each solution's own, and the portal's words", () => {
  const data = {
    approveStartSopChartData: { value1: 1, value2: 0, value3: 0, value4: 0 },
    approveStartSopSolutionChartData: { 31: { value1: 0, value2: 0, value3: 3, value4: 1 } },
    showTaskChartInProgress: true,
    statusPending: 'Waiting',
    statusInprogress: 'Running',
  };
  // The portal-wide counts would give 100 for pending here.
  expect(shares(data, 31)).toEqual(['75', '0', '0', '25']);
  const labels = startApprovals(data).map(({ labelKey }) => labelKey);
  expect(labels.slice(2)).toEqual(['Waiting', 'Running']);
});
