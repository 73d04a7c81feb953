/*
 * Offers three views: a ranking of items, a ranking by department, and the quantities of one UPC.
 * The rankings are computed from the home's figures and the choices inherited from the base class,
 * so changing a choice sends no request. Only the UPC view asks the portal, when `findQuantities`
 * runs. A UPC can be typed, or handed to `openUpc`, which switches the view and searches at once.
 */
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { text } from '@app/common/text';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { TextField } from '@app/components/controls/form-field/text-field';
import {
  itemRanking,
  itemRankingByDepartment,
  type Unit,
  unitsOf,
} from '@app/domain/analytics/sales-ranking';
import type { UpcQuantities } from '@app/domain/analytics/upc-quantities';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { DashboardService } from '@app/providers/home/dashboard.service';
import { Load, Portal } from '@app/providers/portal/portal';
import { UiTool } from '@app/providers/ui/ui-tool';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { QuantityChart } from './quantity-chart';
import { RankingFields } from './ranking-fields';
import { RankingRows } from './ranking-rows';
import { SalesContainer } from './sales-container';

/** The titles of the five items and of the first item of each department, by `rankingCode`. */
const TITLES: Record<string, readonly [items: string, departments: string]> = {
  1: ['dashboard.dashboardNewMain.t5islw', 'dashboard.dashboardNewMain.tslwfad'],
  2: ['dashboard.dashboardNewMain.b5islw', 'dashboard.dashboardNewMain.bslwfad'],
  3: ['dashboard.dashboardNewMain.t5iswt', 'dashboard.dashboardNewMain.tswfad'],
  4: ['dashboard.dashboardNewMain.b5isw', 'dashboard.dashboardNewMain.bswfad'],
  5: ['dashboard.dashboardNewMain.t5isy', 'dashboard.dashboardNewMain.tsyfad'],
  6: ['dashboard.dashboardNewMain.b5isy', 'dashboard.dashboardNewMain.bsyfad'],
};

/**
 * Typed by `Unit`, so a new unit does not compile until it has a text here.
 */
const UNIT_TEXTS: Record<Unit, string> = {
  Item: 'dashboard.dashboardNewMain.Item',
  Pound: 'dashboard.dashboardNewMain.Pound',
  Fuel: 'dashboard.dashboardNewMain.Fuel',
};

/** The items that sold best and worst, and the quantities of any item over time. */
@Component({
  selector: 'app-upc-container',
  imports: [
    CardFrame,
    ChoiceBar,
    QuantityChart,
    RankingFields,
    RankingRows,
    TextField,
    TranslatePipe,
  ],
  templateUrl: './upc-container.html',
})
export class UpcContainer extends SalesContainer {
  private readonly dashboard = inject(DashboardService);
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);
  /**
   * One object for all quantity requests of this container, so that the portal sees them as
   * belonging together.
   */
  private readonly requests = new Load();

  protected readonly view = signal<'items' | 'departments' | 'upc' | undefined>('items');
  protected readonly views = computed(() => [
    { value: 'items' as const, label: text('sollant.pulse.metric.items') },
    { value: 'departments' as const, label: text('dashboard.sales.byDepartment') },
    { value: 'upc' as const, label: text('dashboard.dashboardNewMain.UPC') },
  ]);

  /**
   * Depends on the department, because departments can differ in the units they sell in.
   */
  protected readonly units = computed(() =>
    unitsOf(this.data(), this.department()).map((value) => ({
      value,
      label: text(UNIT_TEXTS[value]),
    })),
  );
  /** Falls back to the first unit if another department does not sell in the chosen one. */
  protected readonly unit = linkedSignal<{ value: Unit }[], Unit | undefined>({
    source: this.units,
    // With 'Pound' chosen and new units 'Item' and 'Fuel', the result is 'Item'. An empty list
    // gives undefined, for which `ranking` uses 'Item'.
    computation: (units, before) =>
      (units.find(({ value }) => value === before?.value) ?? units.at(0))?.value,
  });

  protected readonly title = computed(() => {
    // Needs an entry in `TITLES` for every code that `rankingCode` can return, as unpacking a
    // missing pair would throw.
    const [items, departments] = TITLES[this.code()];
    return text(this.view() === 'departments' ? departments : items);
  });
  /**
   * The ranking by department covers them all, so it ignores the chosen department and unit but
   * needs the end. The ranking of items takes both, and gets the end only through the code.
   */
  protected readonly ranking = computed(() =>
    this.view() === 'departments'
      ? itemRankingByDepartment(this.data(), this.end() ?? 'top', this.code())
      : itemRanking(this.data(), this.department(), this.unit() ?? 'Item', this.code()),
  );

  protected readonly upc = signal('');
  protected readonly quantities = signal<UpcQuantities | undefined>(undefined);

  /**
   * The UPC must be set before the search, which reads it from the signal.
   */
  protected openUpc(upc: string): Promise<void> {
    this.upc.set(upc);
    this.view.set('upc');
    return this.findQuantities();
  }

  protected async findQuantities(): Promise<void> {
    // Spaces around the UPC are dropped. If nothing remains, the user is warned and no request
    // goes out.
    const upc = this.upc().trim();
    if (!upc) return this.uiTool.warn('dashboard.dashboardNewMain.PleaseTypeOneUpc');
    const request = { landing: this.home.landing(), credential: requestCredential(), upc };
    const { ok, reply } = await this.portal.call(() => this.dashboard.getUPCQtyData(request), {
      overlay: false,
      load: this.requests,
    });
    // After an unsuccessful call the quantities of the last successful one stay.
    if (ok) this.quantities.set(reply);
  }
}
