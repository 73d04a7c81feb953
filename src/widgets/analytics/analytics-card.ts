/*
 * Draws a button for each entry of a fixed list and opens that entry's page on a tap. It reads no
 * dashboard data, so its frame is `filled` from the start.
 */
import { Component, inject } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Pages } from '@app/providers/navigation/pages';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { SollantWidgetBase } from '@app/widgets/shared/widget-base';

/**
 * `as const` keeps each `page` a literal type instead of `string`. The template also tracks its
 * rows by `page`, so it has to be unique.
 */
const ENTRIES = [
  {
    page: 'kpi-dashboard',
    label: 'sollant.widgets.analytics.kpi',
    picture: 'assets/svg/sollant30/analytics/icon-kpi.svg',
  },
  {
    page: 'pulse-dashboard',
    label: 'sollant.widgets.analytics.pulse',
    picture: 'assets/svg/sollant30/analytics/icon-pulse.svg',
  },
] as const;

/** Leads to the two dashboards of a store's figures. */
@Component({
  selector: 'app-widget-sollant-analytics',
  imports: [CardFrame, IonIcon, TranslatePipe],
  host: { '[attr.data-size]': 'sizeVariant()' },
  template: `
    <app-card-frame [heading]="widgetDisplayTitle()" state="filled">
      @for (entry of entries; track entry.page) {
        <button class="row" (click)="pages.open(entry.page)">
          <ion-icon [src]="entry.picture" />
          <span>
            <b>{{ entry.label | translate }}</b>
          </span>
        </button>
      }
    </app-card-frame>
  `,
})
export class AnalyticsCard extends SollantWidgetBase {
  protected readonly pages = inject(Pages);
  /**
   * A template sees only members of its class, not constants of the module.
   */
  protected readonly entries = ENTRIES;
}
