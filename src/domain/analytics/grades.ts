import { sumOfValues } from '@app/common/percent';

/** How many schedules have each grade, from A to F. */
export type SchedulingChartData = Partial<
  Record<`value${1 | 2 | 3 | 4 | 5}`, number | string | null>
>;

export interface GradeSlice {
  grade: string;
  color: string;
  value: number;
  /** Where the slice begins and how far it runs, in hundredths of the ring. */
  start: number;
  length: number;
}

const GRADES = [
  ['A', 'value1', '#f0a248'],
  ['B', 'value2', '#29bcc7'],
  ['C', 'value3', '#e87153'],
  ['D', 'value4', '#9c4bec'],
  ['F', 'value5', '#842B99'],
] as const;

export function gradeSlices(data: SchedulingChartData): GradeSlice[] {
  const counts = GRADES.map(([grade, field, color]) => ({
    grade,
    color,
    value: Number(data[field]) || 0,
  }));
  const total = sumOfValues(counts) || 1;
  return counts.map((count, index) => ({
    ...count,
    start: (100 * sumOfValues(counts.slice(0, index))) / total,
    length: (100 * count.value) / total,
  }));
}
