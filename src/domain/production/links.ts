/** A menu entry for one kind of production record. */
export interface ImsTaskLink {
  value: number;
  /** The key of the label. */
  label: string;
  route: (typeof ROWS)[number][2];
  permission: string;
  /** What the page gets about the user's stores: the whole reply, only the list, or nothing if this is missing. */
  stores?: 'reply' | 'list';
}

const ROWS = [
  [1, 'RecordProduction', 'record-production', 'RECORD_PRODUCTION', 'reply'],
  [2, 'RecordInventory', 'record-inventory', 'RECORD_ON_HAND_INVENTORY', 'reply'],
  [3, 'RecordYieldSample', 'record-yield', 'RECORD_YIELD'],
  [4, 'RecordShrink', 'record-shrink', 'RECORD_SHRINK', 'reply'],
  [5, 'RecordGrind', 'record-grind', 'RECORD_GRIND'],
  [6, 'RecordConversion', 'record-conversion', 'RECORD_CONVERSION_TASK', 'reply'],
  [7, 'RecordSurveyShelfLocation', 'survey-shelf-location', 'SURVEY_SHELF_LOCATION_TASK', 'reply'],
  [8, 'RecordMarkdown', 'record-markdown', 'RECORD_MARKDOWN_TASK', 'reply'],
  [9, 'RecordCycleCounts', 'record-cycle-counts', 'PERFORM_CYCLE_COUNTS', 'reply'],
  [10, 'ManageTrimbins', 'manage-trim-bins', 'MANAGE_TRIM_BINS', 'list'],
  [11, 'RecordGrindTrim', 'record-grind-trim', 'RECORD_GRIND_TRIM_BIN'],
  [12, 'OrderReView', 'order-view-main', 'ORDER_REVIEW', 'list'],
  [13, 'GrindRequest', 'grind-request-main', 'GRIND_REQUESTS', 'reply'],
  [14, 'OverPrintedLabels', 'over-printed-labels', 'OVER_PRINTED_LABELS', 'reply'],
  [15, 'PriceChange', 'price-change-main', 'PRICE_CHANGE', 'reply'],
] as const;

const LINKS = ROWS.map(([value, name, route, permission, stores]): ImsTaskLink => ({
  value,
  route,
  stores,
  label: `additionalTranslation.${name}`,
  permission: `IMS_${permission}`,
}));

/**
 * The first level at which the portal has a permission for each kind of record. Older portals offer the same two kinds
 * to everybody.
 */
const MIN_LEVEL_FOR_PERMISSIONS = 5;
const EARLY_LINKS = [3, 5];

/** The records that the user may open, in the order of the menu. */
export function productionLinks(permissions: readonly string[], level: number): ImsTaskLink[] {
  if (!permissions.includes('MOBILE_SHOW_IMS_TASKS')) return [];
  return LINKS.filter(({ value, permission }) =>
    level >= MIN_LEVEL_FOR_PERMISSIONS
      ? permissions.includes(permission)
      : EARLY_LINKS.includes(value),
  );
}
