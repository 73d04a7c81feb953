import { textOf } from '@app/common/records';

/** The codes by which the portal names the cards of a home layout. */
export const SOLLANT_WIDGET_CODES = {
  NEXT_SHIFTS: 'SOLLANT_NEXT_SHIFTS',
  AVAILABLE_SHIFTS: 'SOLLANT_AVAILABLE_SHIFTS',
  MANAGE_REQUESTS: 'SOLLANT_MANAGE_REQUESTS',
  ANALYTICS: 'SOLLANT_ANALYTICS',
  TIME_PUNCH: 'SOLLANT_TIME_PUNCH',
  ACTUAL_HOURS: 'SOLLANT_ACTUAL_HOURS',
  SENSORS: 'SOLLANT_SENSORS',
  AVAILABLE_PAY: 'SOLLANT_AVAILABLE_PAY',
  REQUESTS: 'SOLLANT_REQUESTS',
  NEWS: 'SOLLANT_NEWS',
  NOTIFICATIONS: 'SOLLANT_NOTIFICATIONS',
  MY_SCHEDULE: 'SOLLANT_MY_SCHEDULE',
  TIME_OFF: 'SOLLANT_TIME_OFF',
  OPEN_SHIFTS: 'SOLLANT_OPEN_SHIFTS',
  TEAM: 'SOLLANT_TEAM',
  MESSAGES: 'SOLLANT_MESSAGES',
  STORE_TALK: 'SOLLANT_STORE_TALK',
  MONITOR_TASKS: 'SOLLANT_MONITOR_TASKS',
  TA_EXCEPTIONS: 'SOLLANT_TA_EXCEPTIONS',
  REPORTS: 'SOLLANT_REPORTS',
  PWK: 'SOLLANT_PWK',
  CLIPBOARD: 'SOLLANT_CLIPBOARD',
} as const;

export type WidgetCode = (typeof SOLLANT_WIDGET_CODES)[keyof typeof SOLLANT_WIDGET_CODES];

export const SOLLANT_WIDGET_CODE_VALUES: readonly WidgetCode[] =
  Object.values(SOLLANT_WIDGET_CODES);

/** One card of a home layout as the portal sends it. */
export interface SollantWidgetConfig {
  widgetCode?: string | null;
  /** "1x1", "2x1" or "2x2"; some portals write "2X1" or "2*1". */
  size?: string | null;
  displayOrder?: number;
  /** The title for codes that have no text in the app. */
  displayName?: string | null;
  /** The dashboard container whose data the card shows. */
  containerXhtml?: string;
  containerId?: number;
}

export type WidgetSize = '1x1' | '2x1' | '2x2';

/** The user's place. Each place has its own layout. */
export type HomeContext = 'AT_WORK' | 'AWAY';

export function isHomeContext(value: unknown): value is HomeContext {
  return value === 'AT_WORK' || value === 'AWAY';
}

const CODES_OF_DATA_SETS: readonly SollantWidgetConfig['widgetCode'][] = [
  SOLLANT_WIDGET_CODES.CLIPBOARD,
  SOLLANT_WIDGET_CODES.MONITOR_TASKS,
  SOLLANT_WIDGET_CODES.REPORTS,
];

/** Whether a card is empty until both data sets of the dashboard are loaded. */
export function widgetNeedsSowData(code: SollantWidgetConfig['widgetCode']): boolean {
  return CODES_OF_DATA_SETS.includes(code);
}

/** The size as part of a card's identity across layouts. */
export function widgetGridSize(widget: SollantWidgetConfig | null | undefined): string {
  if (widget?.widgetCode === SOLLANT_WIDGET_CODES.TEAM) return '2x2';
  return (textOf(widget?.size) || '1x1').toLowerCase();
}

export function normalizeWidgetSize(size: string | null | undefined): WidgetSize {
  const text = textOf(size).toLowerCase().replaceAll('*', 'x');
  return text === '2x2' || text === '2x1' ? text : '1x1';
}

const MONITOR_CONTAINERS: readonly (string | undefined)[] = [
  'ManageMonitorExecution',
  'ManageMonitorExecutionSolution',
];

/** Whether this is the container of the monitored tasks, of the store or of a solution. */
export function isMonitorContainer(xhtml: string | undefined): boolean {
  return MONITOR_CONTAINERS.includes(xhtml);
}

export function isMonitorWidget({ widgetCode, containerXhtml }: SollantWidgetConfig): boolean {
  return widgetCode === SOLLANT_WIDGET_CODES.MONITOR_TASKS || isMonitorContainer(containerXhtml);
}

/** How many rows a card with a list shows before it offers more. */
export const WIDGET_LIST_LIMIT = 4;

/** Whether a list is complete and leaves room in its card, which then says so and becomes more compact. */
export function listEndsWithinLimit(
  shownCount: number,
  totalCount: number,
  limit = WIDGET_LIST_LIMIT,
): boolean {
  return shownCount < limit && totalCount <= limit;
}
