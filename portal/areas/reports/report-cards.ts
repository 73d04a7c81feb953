/*
 * Builds the coloured cards of a report category and lists the categories a person may open. Both
 * answers rely on `categoriesOf`, so cards are refused for any category that the selection would
 * not offer. For the cards, the trade of the asked days is summed over stores and departments and
 * handed to the category's function in `CATEGORIES`. Some cards are computed from it, others have
 * fixed values.
 */
import type { ReportCard } from '@app/domain/reports/report-card';
import type { Credential } from '@app/domain/session/credential';
import { type LoggedInContext, refuse } from '../../operations';
import { daysFromTo, ratio, sumOf, type Trade, tradeSoFar } from '../analytics/sales';
import { askedDays, departmentsFor, faultOfDays } from '../analytics/scope';
import { permissionsOf } from '../session/permissions';

const GREEN = '79c447';
const TEAL = '29bcc7';
const ORANGE = 'ffa500';
const RED = 'f44336';

function card(
  cardCalName: string,
  cardColor: string,
  cardValue: string,
  cardLable: string,
): ReportCard {
  return { cardCalName, cardColor, cardValue, cardLable };
}

/**
 * A part of 25 in a whole of 1000 gives '2.5%'.
 */
const share = (part: number, whole: number) => `${(100 * ratio(part, whole)).toFixed(1)}%`;

function hoursCard({ hours, earnedHours }: Trade): ReportCard {
  // Rounding comes before the comparison, so 0.4 hours too many still show as a green 0, while 3.6
  // show as a red +4.
  const over = Math.round(hours - earnedHours);
  return card('Hours', over > 0 ? RED : GREEN, over > 0 ? `+${over}` : `${over}`, 'against plan');
}

/**
 * The position of a category becomes its number in `categoriesOf`, so inserting one in the middle
 * renumbers those after it.
 */
const CATEGORIES: Record<string, (trade: Trade) => ReportCard[]> = {
  'Store operations': (trade) => [
    card('Tasks', GREEN, '94%', 'done on time'),
    card('Cold chain', TEAL, '99%', 'in range'),
    card('Shrink', ORANGE, share(trade.shrink, trade.sales), 'of sales'),
    hoursCard(trade),
  ],
  'Food safety': () => [
    card('Cold chain', TEAL, '99%', 'in range'),
    card('Sanitation', GREEN, '97%', 'of checks passed'),
    card('Recalls', GREEN, '0', 'still open'),
  ],
  Labor: (trade) => [
    hoursCard(trade),
    card('Wages', TEAL, share(trade.wages, trade.sales), 'of sales'),
    card('Overtime', ORANGE, share(trade.overtime, trade.hours), 'of hours'),
    card('Sales', GREEN, `$${Math.round(ratio(trade.sales, trade.hours))}`, 'for each hour worked'),
    card('Hourly rate', TEAL, `$${ratio(trade.wages, trade.hours).toFixed(2)}`, 'on average'),
  ],
};

/** Everybody can open the report cards, and only these show nothing about money or hours. */
const FOR_EVERYBODY = 'Food safety';

function categoriesOf({ session }: LoggedInContext) {
  // Numbers are given before filtering, so 'Food safety' stays number 2 even for a person who sees
  // nothing else.
  const maySeeAll = permissionsOf(session.person).includes('MOBILE_REPORT_CARD');
  return Object.keys(CATEGORIES)
    .map((label, index) => ({ value: index + 1, label }))
    .filter(({ label }) => maySeeAll || label === FOR_EVERYBODY);
}

/** By default the last week, and the first category. */
export function getReportCardList(credential: Credential, context: LoggedInContext) {
  const { store, session } = context;
  const asked = Number(credential.paramLong1);
  // A missing or zero number takes the first category the person may see, which need not be number
  // 1.
  const category = categoriesOf(context).find(({ value }) => !asked || value === asked);
  if (!category) return refuse('You have no report cards of this category.');
  const days = askedDays([credential.paramString1, credential.paramString2], context) ?? [
    store.day(-7),
    store.day(0),
  ];
  const refusal = faultOfDays(days, context);
  if (refusal) return refuse(refusal);
  // Covers the stores of the person's home organization, whatever organization is in focus.
  const stores = store.storesOf(store.homeOrg(session.person)).map(({ id }) => id);
  const scope = { stores, departments: departmentsFor(store, null) };
  // The days are added up before any ratio is taken, so a share applies to the whole period and is
  // not an average of daily shares.
  const trade = sumOf(daysFromTo(...days).map((date) => tradeSoFar(store, scope, date, 'actual')));
  return { message: '', reportCardList: CATEGORIES[category.label](trade) };
}

export function getCategorySelection(_request: unknown, context: LoggedInContext) {
  return { message: '', categorySelectItems: categoriesOf(context) };
}
