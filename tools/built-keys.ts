/**
 * Text keys that code puts together while it runs: what stands before the variable piece, and what can follow it.
 * Where a table of whole keys in the code reads as well, write that instead: then nothing is needed here.
 */
export const builtKeys: Record<string, readonly string[]> = {
  'common.': [
    ...['error', 'warn', 'wait', 'exit', 'ok', 'am', 'pm'],
    ...['mon', 'tue', 'wed', 'thu', 'fri', 'sat', 'sun'],
    ...['monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday', 'sunday'],
    ...['january', 'february', 'march', 'april', 'may', 'june'],
    ...['july', 'august', 'september', 'october', 'november', 'december'],
  ],
  'sollant.widgets.': [
    ...['SOLLANT_NEXT_SHIFTS', 'SOLLANT_AVAILABLE_SHIFTS', 'SOLLANT_MY_SCHEDULE'],
    ...['SOLLANT_OPEN_SHIFTS', 'SOLLANT_TEAM', 'SOLLANT_TIME_OFF', 'SOLLANT_TIME_PUNCH'],
    ...['SOLLANT_REQUESTS', 'SOLLANT_MANAGE_REQUESTS', 'SOLLANT_TA_EXCEPTIONS'],
    ...['SOLLANT_ACTUAL_HOURS', 'SOLLANT_AVAILABLE_PAY', 'SOLLANT_ANALYTICS', 'SOLLANT_PWK'],
    ...['SOLLANT_CLIPBOARD', 'SOLLANT_MONITOR_TASKS', 'SOLLANT_REPORTS', 'SOLLANT_SENSORS'],
    ...['SOLLANT_NEWS', 'SOLLANT_NOTIFICATIONS', 'SOLLANT_MESSAGES', 'SOLLANT_STORE_TALK'],
  ],
  'additionalTranslation.': [
    ...['RecordProduction', 'RecordInventory', 'RecordYieldSample', 'RecordShrink', 'RecordGrind'],
    ...['RecordConversion', 'RecordSurveyShelfLocation', 'RecordMarkdown', 'RecordCycleCounts'],
    ...['ManageTrimbins', 'RecordGrindTrim', 'OrderReView', 'GrindRequest', 'OverPrintedLabels'],
    'PriceChange',
  ],
};
