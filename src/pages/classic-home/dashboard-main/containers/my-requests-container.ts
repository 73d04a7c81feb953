/*
 * Shows one card for each group of the user's requests, with a row per status. The server level
 * decides the path: from the minimum level on, counts are loaded through the home and turned into
 * one card per group, and below it a single card without counts appears. Heading and rows both
 * lead to the request list, the rows with a status added.
 */
import { Component, computed, inject } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { serverLevel } from '@app/common/server-level';
import { text } from '@app/common/text';
import {
  MIN_LEVEL_FOR_OWN_COUNTS,
  REQUEST_TITLES,
  requestCounts,
} from '@app/domain/schedule/ess-home';
import type { RequestTab } from '@app/domain/schedule/ess-home';
import { RequestPages } from '@app/providers/requests/request-pages';
import { RequestsService } from '@app/providers/requests/requests.service';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { FigureRows } from '@app/widgets/shared/figure-rows';
import { HomeContainer } from '../home-container';
import { requestFigures } from './request-figures';

/** The user's own requests by status, and those of colleagues. Older portals neither count nor separate them. */
@Component({
  selector: 'app-my-requests-container',
  imports: [CardFrame, FigureRows],
  template: `
    @for (card of cards(); track card.heading) {
      <app-card-frame
        [heading]="card.heading"
        [open]="card.open"
        [state]="requests?.state() ?? 'filled'"
        [reason]="requests?.reason() ?? ''"
        (retry)="requests?.refresh()"
      >
        <app-figure-rows [figures]="card.figures" />
      </app-card-frame>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: 12px;
    }
  `,
})
export class MyRequestsContainer extends HomeContainer {
  private readonly requestPages = inject(RequestPages);
  private readonly service = inject(RequestsService);
  private readonly level = serverLevel();

  /**
   * Below the minimum level this stays undefined and no call is made. The template then treats the
   * card as filled, since there is nothing to wait for.
   */
  protected readonly requests =
    this.level >= MIN_LEVEL_FOR_OWN_COUNTS
      ? this.home.addData(() =>
          this.service.enterMobileRequestListFromDashboard(requestCredential()),
        )
      : undefined;

  /**
   * The fallback card has neither tab nor counts, so its figures are dashes. Otherwise each group
   * supplies its own tab, and one without a tab is headed as submitted.
   */
  protected readonly cards = computed(() => {
    if (!this.requests) return [{ heading: text(REQUEST_TITLES.submitted), ...this.cardOf() }];
    return requestCounts({ myRequests: this.requests.data() }, this.level).map((counts) => ({
      heading: text(REQUEST_TITLES[counts.tab ?? 'submitted']),
      ...this.cardOf(counts),
    }));
  });

  /**
   * The same function serves the heading and the rows, bound to the tab of this group. The heading
   * wraps it in a function without parameters, so an argument passed by a caller cannot end up as
   * the status id.
   */
  private cardOf(counts?: ReturnType<typeof requestCounts>[number]) {
    const open = (statusId?: number) => this.openList(counts?.tab, statusId);
    return { open: () => open(), figures: requestFigures(counts, open) };
  }

  private openList(tab: RequestTab | undefined, statusId?: number): Promise<unknown> {
    return this.requestPages.openListFromHome(undefined, tab, statusId);
  }
}
