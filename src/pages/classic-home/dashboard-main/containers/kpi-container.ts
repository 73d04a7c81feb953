/*
 * Shows the key figures that the home has already loaded, so this container has no load of its
 * own. The tiles are derived from that data, and the choice bar appears if the data names parts of
 * the organization. Choosing a part asks the home to load its figures, which then flow back
 * through the same data signal. Once data is there but holds no tiles, the whole card disappears.
 */
import { Component, computed, linkedSignal } from '@angular/core';
import { text } from '@app/common/text';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { type KpiPeriod, kpiValue } from '@app/domain/analytics/key-figures';
import type { Choice } from '@app/domain/session/choice';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { HomeContainer } from '../home-container';

/**
 * The order here is the order of the columns in each tile; the second entry is the text key of the
 * label.
 */
const PERIODS: [KpiPeriod, string][] = [
  ['Yesterday', 'dashboard.dashboardNewMain.Yesterday'],
  ['WeektoDate', 'dashboard.dashboardNewMain.WTD'],
  ['LastWeek', 'dashboard.dashboardNewMain.LastWeek'],
];
const CARD_KPI_KEY = '2';

/** The key figures of the store or of a part of it, each with its last three periods side by side. */
@Component({
  selector: 'app-kpi-container',
  imports: [CardFrame, ChoiceBar],
  template: `
    @if (!data() || tiles().length) {
      <app-card-frame
        [heading]="name()"
        [state]="home.figures.state()"
        [reason]="home.figures.reason()"
        (retry)="home.figures.refresh()"
      >
        @if (data()?.subOrgList?.length) {
          <app-choice-bar
            class="tight scrolls"
            [label]="name()"
            [choices]="data()?.subOrgList ?? []"
            [value]="part()"
            (valueChange)="show($event)"
          />
        }
        @for (tile of tiles(); track $index) {
          <div>
            <b>{{ tile.name }}</b>
            <div class="periods">
              @for (period of tile.periods; track period.label) {
                <span>
                  <small>{{ period.label }}</small>
                  <b class="figure">{{ period.value || '–' }}</b>
                </span>
              }
            </div>
          </div>
        }
      </app-card-frame>
    }
  `,
  styles: `
    b {
      font-weight: var(--strong);
    }
    .periods {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(6.6rem, 1fr));
      gap: 0 8px;
      align-items: end;
    }
    .periods .figure {
      font-size: min(1.8rem, 22px);
    }
    .periods small,
    .periods .figure {
      display: block;
    }
  `,
})
export class KpiContainer extends HomeContainer {
  protected readonly data = this.home.figures.data;
  /**
   * A missing array or key gives an empty list. Two tiles give two entries, each with three
   * labelled values.
   */
  protected readonly tiles = computed(() =>
    (this.data()?.kpiArray?.[CARD_KPI_KEY] ?? []).map((tile) => ({
      name: tile.desc4,
      periods: PERIODS.map(([period, label]) => ({
        label: text(label),
        value: kpiValue(tile, period),
      })),
    })),
  );

  /**
   * Follows the part named by the loaded data, yet can be set at once when the user taps another.
   */
  protected readonly part = linkedSignal(() => this.data()?.subOrg ?? undefined);

  /** If the figures of the part cannot be loaded, the selection returns to the part whose figures are shown. */
  protected async show(subOrg: Choice['value'] | undefined): Promise<void> {
    this.part.set(subOrg);
    await this.home.showPart(subOrg);
    // With A shown and B tapped, a load that leaves the data at A moves the selection back to A.
    // If the user has tapped C in the meantime, the selection is no longer B and this older call
    // leaves it alone.
    if (this.part() === subOrg) this.part.set(this.data()?.subOrg ?? undefined);
  }
}
