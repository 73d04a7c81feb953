import type { SollantWidgetDashboardState } from './dashboard-state';
import { SollantWidgetConfig, widgetGridSize } from './widgets';

/** A card of the grid. Its key stays the same as long as the same card is there in the same size. */
export interface GridCell {
  key: string;
  widget: SollantWidgetConfig;
}

/** The cards of the place where the user is, in the portal's order. */
export function homeGrid(state: SollantWidgetDashboardState | null): GridCell[] {
  const { dashboardData, homeContext } = state ?? {};
  const widgets =
    homeContext === 'AT_WORK'
      ? dashboardData?.sollant30WidgetsAtWork
      : dashboardData?.sollant30WidgetsAway;
  const order = ({ displayOrder }: SollantWidgetConfig) => displayOrder ?? 0;
  return [...(widgets ?? [])]
    .sort((one, other) => order(one) - order(other))
    .map((widget, index) => ({
      widget,
      key: [
        homeContext,
        widget.displayOrder ?? index,
        widget.widgetCode ?? index,
        widgetGridSize(widget),
      ].join(':'),
    }));
}
