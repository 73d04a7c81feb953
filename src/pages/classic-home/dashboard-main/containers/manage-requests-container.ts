/*
 * Offers three status rows without counts, a heading that opens the request list and a button that
 * opens the calendar. Both the heading and the rows get their function from one helper, which
 * differs only in the status it passes on.
 */
import { Component, inject } from '@angular/core';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ManagementPages } from '@app/providers/management/management-pages';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { FigureRows } from '@app/widgets/shared/figure-rows';
import { HomeContainer } from '../home-container';
import { requestFigures } from './request-figures';

/** Leads a supervisor to the requests of others, by status or in the calendar. The portal does not count them here. */
@Component({
  selector: 'app-manage-requests-container',
  imports: [CardFrame, FigureRows, TranslatePipe],
  template: `
    <app-card-frame
      [heading]="'dashboard.dashboardNewMain.MyReceivedRequests' | translate"
      [open]="open"
    >
      <app-figure-rows [figures]="figures" />
      <button class="link" (click)="managementPages.openTimeOffCalendar()">
        {{ 'dashboard.dashboardNewMain.RequestByCalendar' | translate }}
      </button>
    </app-card-frame>
  `,
})
export class ManageRequestsContainer extends HomeContainer {
  protected readonly managementPages = inject(ManagementPages);
  protected readonly open = this.opening();
  /**
   * Undefined counts make each figure a dash. The trailing call runs the opener that the helper
   * has just built, because the helper returns a function and does not open anything itself.
   */
  protected readonly figures = requestFigures(undefined, (statusId) => this.opening(statusId)());

  /**
   * Without a status the list is entered unfiltered by this caller. The tasks are read inside the
   * callback, so the page gets those present when it runs and not those at creation.
   */
  private opening(statusId?: number): () => unknown {
    return this.home.whenLoaded(() =>
      this.managementPages.enterListFromHome(this.home.tasks.data(), statusId),
    );
  }
}
