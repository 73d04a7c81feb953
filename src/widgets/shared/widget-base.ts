import { computed, Directive, inject, input } from '@angular/core';
import { textOf } from '@app/common/records';
import {
  normalizeWidgetSize,
  SollantWidgetConfig,
  widgetGridSize,
  widgetNeedsSowData,
} from '@app/domain/home/widgets';
import { SollantWidgetDashboardContext } from './dashboard-context';
import { titleKey, widgetTitle } from './widget-title';

/** What every card of the home shares: its place in the layout, its title, and the data that the home has loaded. */
@Directive()
export abstract class SollantWidgetBase {
  /** Null where the card stands on a page of its own. */
  readonly widget = input<SollantWidgetConfig | null>(null);
  /** The code by which the card was chosen, with or without a place in the layout. */
  readonly widgetCode = input('');

  protected readonly dashboard = inject(SollantWidgetDashboardContext).snapshot;

  /** Whether the card still waits for the data sets of the dashboard. */
  protected readonly widgetBodyLoading = computed(
    () => widgetNeedsSowData(this.widget()?.widgetCode) && !this.dashboard()?.sowDataReady,
  );
  protected readonly sizeVariant = computed(() =>
    normalizeWidgetSize(widgetGridSize(this.widget())),
  );

  /** The title of its code in the user's language, else the one that the portal gives it, else the missing text's key. */
  protected readonly widgetDisplayTitle = computed(() => {
    const { widgetCode, displayName } = this.widget() ?? {};
    const code = (widgetCode ?? this.widgetCode()).trim();
    return (code && widgetTitle(code)) || textOf(displayName).trim() || titleKey(code);
  });
}
