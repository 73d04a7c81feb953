/*
 * Checks that four route choosers, given the same two flags, all land in the same shell. A chooser
 * that read the flags differently would send users from one shell into the other.
 */
import { manageRequestListRoute, sollant30DashboardHomeRoute } from './home-routes';
import { clipboardListRoute, onDemandListRoute } from './task-routes';

/**
 * Positions match `choices` below: home, clipboard, on-demand tasks, requests.
 */
const NEW = ['widget-main', 'clipboard-v30', 'clipboard-v30', 'sup-request-board'];
const CLASSIC = ['dashboard-main', 'clipboard', 'my-task-todo', 'sup-request-list'];

it.each([
  [true, undefined, NEW],
  [true, false, CLASSIC],
  [false, true, CLASSIC],
])(
  'keeps to one shell where the new one is offered (%s) and chosen (%s)',
  (offered, chosen, routes) => {
    const values: Record<string, boolean | undefined> = {
      USE_SOLLANT30_DASHBOARD: offered,
      USE_SOLLANT30_DASHBOARD_LOCAL: chosen,
    };
    // `??` keeps a stored false and takes the caller's default only for an undefined flag, as in
    // the first row.
    const appData = { getBoolean: (key: string, whenAbsent = false) => values[key] ?? whenAbsent };
    const choices = [
      sollant30DashboardHomeRoute,
      clipboardListRoute,
      onDemandListRoute,
      manageRequestListRoute,
    ];
    expect(choices.map((choose) => choose(appData))).toEqual(routes);
  },
);
