/*
 * Draws a single card outside the dashboard, choosing it by the route alone. The code is the last
 * segment of the configured path, so a path such as `cards/abc` gives `abc`, and both the outlet
 * and the title are derived from it. Nothing is loaded here: without a snapshot in the shared
 * context, a note appears above the card.
 */
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { CardOutlet } from '@app/widgets/shared/card-outlet';
import { SollantWidgetDashboardContext } from '@app/widgets/shared/dashboard-context';
import { widgetTitle } from '@app/widgets/shared/widget-title';

/** One card of the home by itself. It shows what the home has loaded last. */
@Component({
  selector: 'app-sollant-widget-standalone',
  imports: [CommonHeader, IonContent, PageHeader, CardOutlet, TranslatePipe],
  template: `
    <ion-header>
      <app-common-header [title]="title" />
    </ion-header>
    <ion-content>
      @if (!hasData) {
        <p>
          <small>{{ 'sollant.dashboard.noSnapshot' | translate }}</small>
        </p>
      }
      <!-- A card is as high as its place: here that is its own height, not the page's. -->
      <div><app-card-outlet [code]="code" /></div>
    </ion-content>
  `,
})
export class WidgetStandalonePage {
  /** The last piece of a card's route is its code. */
  protected readonly code =
    inject(ActivatedRoute).snapshot.routeConfig?.path?.split('/').at(-1) ?? '';
  /**
   * Read once at construction, so a snapshot that arrives later does not remove the note.
   */
  protected readonly hasData = !!inject(SollantWidgetDashboardContext).snapshot();
  /**
   * A code without a title of its own is shown as the title itself.
   */
  protected readonly title = widgetTitle(this.code) || this.code;
}
