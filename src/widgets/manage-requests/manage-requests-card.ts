/*
 * Shows request counts by category from the dashboard's manageRequests data and leads from a count
 * to the matching list. The card loads nothing itself; its slice is computed from the dashboard,
 * and the size decides how many categories appear. Taps go through ManagementPages, either with a
 * filter for one category or to the list as a whole.
 */
import { Component, computed, inject } from '@angular/core';
import { serverLevel } from '@app/common/server-level';
import {
  buildManageRequestFilter,
  type ManageRequestCategory,
} from '@app/domain/management/manage-requests';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ManagementPages } from '@app/providers/management/management-pages';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { SollantWidgetBase } from '@app/widgets/shared/widget-base';

const SHOWN_ON_SMALL_CARD = 2;

/** How many requests of each kind wait for the supervisor. */
@Component({
  selector: 'app-widget-sollant-manage-requests',
  imports: [CardFrame, TranslatePipe],
  host: { '[attr.data-size]': 'sizeVariant()' },
  template: `
    <app-card-frame
      slice="manageRequests"
      [heading]="widgetDisplayTitle()"
      [open]="open"
      [state]="slice()?.ready ? 'filled' : 'loading'"
    >
      <div class="counts" [class.pairs]="!isSmall()">
        @for (category of categories(); track category.id) {
          <button class="stack" (click)="openCategory(category)">
            <b class="figure">{{ category.count }}</b>
            <small>{{ category.label?.trim() || (category.labelKey | translate) }}</small>
          </button>
        }
      </div>
      @if (!isSmall() && slice()?.showByCalendar) {
        <button class="link" (click)="managementPages.openTimeOffCalendar()">
          {{ 'sollant.widget.manageRequest.byCalendar' | translate }}
        </button>
      }
    </app-card-frame>
  `,
  styles: `
    .pairs {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(max(9.6rem, 40%), 1fr));
      gap: 8px 12px;
    }
  `,
})
export class ManageRequestsCard extends SollantWidgetBase {
  protected readonly managementPages = inject(ManagementPages);

  /**
   * Undefined until the dashboard brings it, which the template shows as 'loading'.
   */
  protected readonly slice = computed(() => this.dashboard()?.manageRequests);
  protected readonly isSmall = computed(() => this.sizeVariant() === '1x1');
  /**
   * An end of undefined makes slice keep the whole list: of five categories the 1x1 card shows the
   * first two, other sizes all five.
   */
  protected readonly categories = computed(() =>
    (this.slice()?.categories ?? []).slice(0, this.isSmall() ? SHOWN_ON_SMALL_CARD : undefined),
  );

  /**
   * An arrow function, because the template hands it to the frame as a value and a plain method
   * would lose its this.
   */
  protected readonly open = () =>
    this.managementPages.enterListFromHome(this.dashboard()?.dashboardData);

  protected openCategory(category: ManageRequestCategory): Promise<unknown> {
    const { enterRequestListData, requestListData } = this.slice() ?? {};
    // enterRequestListData wins when both are present; with neither there is nothing to build a
    // filter from, so the tap opens the general list.
    const list = enterRequestListData ?? requestListData;
    if (!list) return this.open();
    // Read at the tap, so the filter carries the level known at that moment.
    const needServerCodeVersion = serverLevel();
    return this.managementPages.openList(
      buildManageRequestFilter(list, { needServerCodeVersion, category }),
    );
  }
}
