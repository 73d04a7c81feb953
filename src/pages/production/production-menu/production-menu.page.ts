/*
 * Shows one button for each link that the links provider returns and opens the link that was
 * pressed. A link plays two parts: its value identifies it in the list and is passed on for
 * opening, while its route picks the icon.
 */
import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import {
  albumsOutline,
  calculatorOutline,
  cartOutline,
  copyOutline,
  cubeOutline,
  cutOutline,
  discOutline,
  fileTrayOutline,
  fileTrayStackedOutline,
  pricetagOutline,
  pricetagsOutline,
  restaurantOutline,
  searchOutline,
  swapHorizontalOutline,
  trashOutline,
} from 'ionicons/icons';
import { PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { ImsTaskLink } from '@app/domain/production/links';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ProductionLinks } from '@app/providers/production/production-links';

/**
 * The Record type demands an entry for every route a link can have, so a new route without an icon
 * does not compile. The values are the icon data itself, which the template binds to [icon]; that
 * is why nothing is registered by name with addIcons.
 */
const ICONS: Record<ImsTaskLink['route'], string> = {
  'record-production': restaurantOutline,
  'record-inventory': cubeOutline,
  'record-yield': cutOutline,
  'record-shrink': trashOutline,
  'record-grind': discOutline,
  'record-conversion': swapHorizontalOutline,
  'survey-shelf-location': albumsOutline,
  'record-markdown': pricetagOutline,
  'record-cycle-counts': calculatorOutline,
  'manage-trim-bins': fileTrayStackedOutline,
  'record-grind-trim': fileTrayOutline,
  'order-view-main': cartOutline,
  'grind-request-main': searchOutline,
  'over-printed-labels': copyOutline,
  'price-change-main': pricetagsOutline,
};

/** The production records that the user may open. */
@Component({
  selector: 'app-production-menu',
  imports: [CommonHeader, IonContent, PageHeader, IonIcon, TranslatePipe],
  template: `
    <ion-header>
      <app-common-header [title]="'sollant.footer.menu.production' | translate" />
    </ion-header>
    <ion-content>
      @for (link of links(); track link.value) {
        <button type="button" class="row" (click)="production.open(link.value)">
          <ion-icon [icon]="icons[link.route]" />
          <span>
            <b>{{ link.label | translate }}</b>
          </span>
        </button>
      }
    </ion-content>
  `,
})
export class ProductionMenuPage {
  protected readonly production = inject(ProductionLinks);
  /**
   * Evaluated again when a signal read inside links() changes, so the menu can follow it while it
   * is open.
   */
  protected readonly links = computed(() => this.production.links());
  /**
   * A template sees only members of its class, so the constant of the module is made reachable
   * here.
   */
  protected readonly icons = ICONS;
}
