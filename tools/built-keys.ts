import { KPI_SETTINGS } from '../src/domain/analytics/kpi-settings';
import {
  PULSE_METRIC_IDS,
  PULSE_PERIOD_IDS,
  PULSE_STORE_LEVELS,
} from '../src/domain/analytics/pulse-ids';
import { SOLLANT_WIDGET_CODE_VALUES } from '../src/domain/home/widgets';

/**
 * Text keys that code builds at run time: their fixed beginning, and all possible endings. Prefer a table of whole keys
 * in the code, which needs no entry here.
 */
export const builtKeys: Record<string, readonly string[]> = {
  'common.': [
    ...['error', 'warn', 'wait', 'exit', 'ok', 'am', 'pm'],
    ...['mon', 'tue', 'wed', 'thu', 'fri', 'sat', 'sun'],
    ...['monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday', 'sunday'],
    ...['january', 'february', 'march', 'april', 'may', 'june'],
    ...['july', 'august', 'september', 'october', 'november', 'december'],
  ],
  'sollant.widgets.': SOLLANT_WIDGET_CODE_VALUES,
  'sollant.kpi.period.': KPI_SETTINGS.periodIds,
  'sollant.kpi.compare.': KPI_SETTINGS.compareSeriesIds,
  'sollant.pulse.period.': PULSE_PERIOD_IDS,
  'sollant.pulse.storeLevel.': PULSE_STORE_LEVELS,
  'sollant.pulse.metric.': PULSE_METRIC_IDS,
  'ImsTask.PriceChange.PrintConfig.': [
    ...['labelWidth', 'labelHeight', 'printAreaTop', 'barcodeAreaTop', 'barcodeTextAreaTop'],
    ...['Title1Left', 'Title2Left', 'TitleLineX', 'TitleLineY', 'PriceAreaLeft', 'CardAreaLeft'],
    ...['PriceCardVerticalLineX', 'PriceCardVerticalLineY', 'PriceCardHorizontalLineX'],
    ...['PriceCardHorizontalLineY', 'barcodeLeft', 'barcodeTextLeft', 'barcodeHeight'],
    ...['titleFontSize', 'contentTitleFontSize', 'contentMainFontSize'],
    ...['contentunitPriceFontSize', 'barcodeTextFontSize'],
  ],
  'additionalTranslation.': [
    ...['RecordProduction', 'RecordInventory', 'RecordYieldSample', 'RecordShrink', 'RecordGrind'],
    ...['RecordConversion', 'RecordSurveyShelfLocation', 'RecordMarkdown', 'RecordCycleCounts'],
    ...['ManageTrimbins', 'RecordGrindTrim', 'OrderReView', 'GrindRequest', 'OverPrintedLabels'],
    'PriceChange',
  ],
};
