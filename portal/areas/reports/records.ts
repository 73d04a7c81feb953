import { HOUR_MS } from '../../dates';

const NodeType = { TIME: '27', SOW1: '28', QUERY: '29' } as const;
export const Kind = { SOW1: '0', TIME: '1', QUERY: '2' } as const;

/** A report that is due at a time. */
export interface ReportTask {
  id: number;
  name: string;
  nodeType: string;
  start: Date;
  due: Date;
  /** Whether it asks for parameters. */
  hasForm: boolean;
  state: 'open' | 'claimed' | 'completed';
  claimedBy?: number;
}

/** Name, node type, the hours until it is due, and whether it asks for parameters. */
const SCHEDULED = [
  ['Waste by department', NodeType.QUERY, 0.75, false],
  ['Hours against plan', NodeType.TIME, 2, false],
  ['Deliveries not checked in', NodeType.QUERY, 4, true],
  ['Price changes not done', NodeType.QUERY, -1, false],
  ['Sales by hour', NodeType.SOW1, 6, false],
  ['Overtime of the week', NodeType.TIME, 50, false],
  ['Shrink of the month', NodeType.QUERY, 220, true],
] as const;

const HOURS_OPEN = 8;

/** Reports that can be run at any time. */
export const UNSCHEDULED = [
  { id: 9300, name: 'Cold chain, last 24 hours', kind: Kind.QUERY, hasForm: false },
  { id: 9301, name: 'Key figures of the week', kind: Kind.SOW1, hasForm: false },
  { id: 9302, name: 'Waste by product', kind: Kind.QUERY, hasForm: true },
  { id: 9303, name: 'Punches by department', kind: Kind.TIME, hasForm: true },
];

export const reportTasks = (): ReportTask[] =>
  SCHEDULED.map(([name, nodeType, hours, hasForm], index) => ({
    id: 9200 + index,
    name,
    nodeType,
    hasForm,
    start: new Date(Date.now() + (hours - HOURS_OPEN) * HOUR_MS),
    due: new Date(Date.now() + hours * HOUR_MS),
    state: 'open',
  }));
