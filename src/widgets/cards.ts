/*
 * Links each widget code to the component that draws it. Each entry of the table imports its card
 * on demand, which keeps the cards out of the code that loads with this table. `cardOf` looks a
 * card up by its code, and `loadCards` uses that same lookup to start the downloads ahead of need.
 */
import type { Type } from '@angular/core';
import { lazyComponents } from '@app/components/controls/lazy-components';
import { SOLLANT_WIDGET_CODES as CODES, type WidgetCode } from '@app/domain/home/widgets';
import { GenericCard } from './generic/generic-card';
import { PendingCard } from './shared/pending-card';
import type { SollantWidgetBase } from './shared/widget-base';

type Card = Type<SollantWidgetBase>;

/** The card of each code, one line each. A card is downloaded when a layout first shows it. */
const CARDS: Record<WidgetCode, () => Promise<Card>> = {
  // The `Record` type makes the compiler demand an entry for every widget code, so a new code does
  // not build until it has a card here.
  [CODES.ACTUAL_HOURS]: async () =>
    (await import('./actual-hours/actual-hours-card')).ActualHoursCard,
  [CODES.ANALYTICS]: async () => (await import('./analytics/analytics-card')).AnalyticsCard,
  [CODES.AVAILABLE_PAY]: async () =>
    (await import('./samples/available-pay-card')).AvailablePayCard,
  [CODES.AVAILABLE_SHIFTS]: async () =>
    (await import('./available-shifts/available-shifts-card')).AvailableShiftsCard,
  [CODES.MANAGE_REQUESTS]: async () =>
    (await import('./manage-requests/manage-requests-card')).ManageRequestsCard,
  [CODES.MONITOR_TASKS]: async () =>
    (await import('./monitor-tasks/monitor-tasks-card')).MonitorTasksCard,
  [CODES.CLIPBOARD]: async () => (await import('./clipboard/clipboard-card')).ClipboardCard,
  [CODES.MESSAGES]: async () => (await import('./messages/messages-card')).MessagesCard,
  // Three codes take their cards from this one module, which the browser fetches once.
  [CODES.MY_SCHEDULE]: async () => (await import('./samples/preview-cards')).MySchedulePreviewCard,
  [CODES.NEWS]: async () => (await import('./news/news-card')).NewsCard,
  [CODES.NEXT_SHIFTS]: async () => (await import('./next-shifts/next-shifts-card')).NextShiftsCard,
  [CODES.NOTIFICATIONS]: async () =>
    (await import('./samples/preview-cards')).NotificationsPreviewCard,
  [CODES.OPEN_SHIFTS]: async () => (await import('./samples/preview-cards')).OpenShiftsPreviewCard,
  [CODES.REQUESTS]: async () => (await import('./requests/requests-card')).RequestsCard,
  [CODES.PWK]: async () => (await import('./samples/pwk-card')).PwkCard,
  [CODES.REPORTS]: async () => (await import('./reports/reports-card')).ReportsCard,
  [CODES.SENSORS]: async () => (await import('./sensors/sensors-card')).SensorsCard,
  [CODES.STORE_TALK]: async () => (await import('./store-talk/store-talk-card')).StoreTalkCard,
  [CODES.TA_EXCEPTIONS]: async () =>
    (await import('./ta-exceptions/ta-exceptions-card')).TaExceptionsCard,
  [CODES.TEAM]: async () => (await import('./team/team-card')).TeamCard,
  [CODES.TIME_OFF]: async () => (await import('./time-off/time-off-card')).TimeOffCard,
  [CODES.TIME_PUNCH]: async () => (await import('./time-punch/time-punch-card')).TimePunchCard,
};

/**
 * Both of these cards are imported statically, so they are at hand without a download of their
 * own.
 */
export const cardOf = lazyComponents(CARDS, { pending: PendingCard, missing: GenericCard as Card });

/** Downloads every card before a layout names it. */
export function loadCards(): void {
  // The lookup is called for its effect, and its result is dropped. Nothing is awaited, so the
  // function returns before the cards have arrived, and a caller cannot tell from it when they are
  // there.
  for (const code of Object.keys(CARDS)) cardOf(code);
}
