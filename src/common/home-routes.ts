import type { AppDataService } from '@app/providers/storage/app-data.service';

type Configuration = Pick<AppDataService, 'getBoolean'>;

/** Whether the portal offers the new home shell. */
export function sollant30DashboardEnabledByServer(appData: Configuration): boolean {
  return appData.getBoolean('USE_SOLLANT30_DASHBOARD');
}

/** The new home shell is in use where the portal offers it and the user did not choose the classic one. */
export function useSollant30Dashboard(appData: Configuration): boolean {
  return (
    sollant30DashboardEnabledByServer(appData) &&
    appData.getBoolean('USE_SOLLANT30_DASHBOARD_LOCAL', true)
  );
}

export function sollant30DashboardHomeRoute(
  appData: Configuration,
): 'widget-main' | 'dashboard-main' {
  return useSollant30Dashboard(appData) ? 'widget-main' : 'dashboard-main';
}

/** The requests that a supervisor decides on: a board of cards in the new shell, a flat list in the classic one. */
export function manageRequestListRoute(
  appData: Configuration,
): 'sup-request-board' | 'sup-request-list' {
  return useSollant30Dashboard(appData) ? 'sup-request-board' : 'sup-request-list';
}
