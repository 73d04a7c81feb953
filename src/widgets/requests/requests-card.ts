/*
 * Shows the requests in the home's dashboard record, split into those submitted and those
 * received. The record's list is reduced to the items worth listing, and both the counts per tab
 * and the rows of the chosen tab are taken from that one result. The only state held here is the
 * chosen tab. Each way into the full list hands over the home's data along with the tab to start
 * on.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { checkmark, close } from 'ionicons/icons';
import { text } from '@app/common/text';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { RequestRow } from '@app/components/requests/request-row';
import { canActOnReceivedRequest } from '@app/domain/requests/request-actions';
import { itemsOfTab, listedItems, RequestStatusId } from '@app/domain/requests/request-list';
import type { RequestTab } from '@app/domain/schedule/ess-home';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { RequestOpener } from '@app/providers/requests/request-opener';
import { RequestPages } from '@app/providers/requests/request-pages';
import { CardFrame, cardState } from '@app/widgets/shared/card-frame';
import { FigureRows } from '@app/widgets/shared/figure-rows';
import { SollantWidgetBase } from '@app/widgets/shared/widget-base';

const MAX_SHOWN = 4;
/**
 * The values double as keys for splitting the items, and as const keeps them literal so that they
 * fit RequestTab. Their order is the order of the tabs and figures.
 */
const TABS = [
  { value: 'submitted', title: 'sollant.widget.submitted' },
  { value: 'received', title: 'additionalTranslation.Received' },
] as const;

/** What the user has asked for and what colleagues ask: as two counts, or on the large card as rows. */
@Component({
  selector: 'app-widget-sollant-requests',
  imports: [CardFrame, ChoiceBar, FigureRows, IonIcon, RequestRow, TranslatePipe],
  host: { '[attr.data-size]': 'sizeVariant()' },
  templateUrl: './requests-card.html',
  styles: `
    .answerable {
      display: flex;
      gap: 4px;
      align-items: center;
    }
    .answerable > .row {
      flex: 1;
      min-width: 0;
      min-height: 44px;
      padding: 0;
      border: 0;
    }
    .answerable > .row::after {
      content: none;
    }
  `,
})
export class RequestsCard extends SollantWidgetBase {
  private readonly requestPages = inject(RequestPages);
  protected readonly opener = inject(RequestOpener);
  protected readonly canActOnReceivedRequest = canActOnReceivedRequest;

  private readonly slice = computed(() => this.dashboard()?.requests);
  private readonly items = computed(() => listedItems(this.slice()?.requestListData));
  /**
   * Refers to tab, which is declared further down. This works because a computed first runs when
   * it is read, after all fields are set.
   */
  private readonly tabItems = computed(() => itemsOfTab(this.items(), this.tab()));

  protected readonly tab = signal<RequestTab>('submitted');
  protected readonly isList = computed(() => this.sizeVariant() === '2x2');
  /**
   * Judged by the items of both tabs, so a chosen tab without rows does not by itself hand over an
   * empty list.
   */
  protected readonly state = computed(() => cardState(this.slice()?.ready, this.items()));
  protected readonly rows = computed(() => this.tabItems().slice(0, MAX_SHOWN));
  /**
   * Six items in the tab give 4 rows and 2 hidden ones.
   */
  protected readonly hiddenRows = computed(() => this.tabItems().length - this.rows().length);
  /**
   * Three rows end early; exactly 4 do not, even if nothing is hidden.
   */
  protected readonly endsEarly = computed(() => this.rows().length < MAX_SHOWN);
  /**
   * A count of 0 becomes undefined, so the tab carries no figure. The figures below turn it back
   * into 0 by their default.
   */
  protected readonly tabs = computed(() =>
    TABS.map(({ value, title }) => ({
      value,
      label: text(title),
      figure: itemsOfTab(this.items(), value).length || undefined,
    })),
  );
  protected readonly figures = computed(() =>
    this.tabs().map(({ value, label, figure = 0 }) => ({
      figure,
      name: label,
      // A count opens its own tab narrowed to pending requests, whereas open below uses the chosen
      // tab and no status.
      open: () => this.openList(value, RequestStatusId.Pending),
    })),
  );
  protected readonly open = () => this.openList(this.tab());

  constructor() {
    super();
    // Registers the icons so that ion-icon can find them by name.
    addIcons({ checkmark, close });
  }

  private openList(tab: RequestTab, statusId?: number): Promise<unknown> {
    return this.requestPages.openListFromHome(this.slice()?.requestListData, tab, statusId);
  }
}
