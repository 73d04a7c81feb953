/*
 * Shows a card with one button for each production link; a tap hands the link's value to the
 * provider's `open`. The links are read from the injected provider through a computed, which the
 * template uses both for the rows and to decide whether there is a card at all. With no links it
 * renders nothing, not even the heading.
 */
import { Component, computed, inject } from '@angular/core';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ProductionLinks } from '@app/providers/production/production-links';
import { CardFrame } from '@app/widgets/shared/card-frame';

/** The production records that the user may open. */
@Component({
  selector: 'app-production-card',
  imports: [CardFrame, TranslatePipe],
  template: `
    @if (links().length) {
      <app-card-frame [heading]="'dashboard.dashboardNewMain.InventoryManagementTasks' | translate">
        <div class="rows">
          @for (link of links(); track link.value) {
            <button class="row" (click)="production.open(link.value)">
              <span>
                <b>{{ link.label | translate }}</b>
              </span>
            </button>
          }
        </div>
      </app-card-frame>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    .rows {
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(min(100%, 24rem), 1fr));
      gap: 12px 24px;
    }
    .rows > .row {
      margin: 0;
    }
  `,
})
export class ProductionCard {
  /**
   * Protected rather than private, since the template calls `production.open` itself.
   */
  protected readonly production = inject(ProductionLinks);
  protected readonly links = computed(() => this.production.links());
}
