import { afterNextRender, Component, inject, Injector, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonReorder } from '@ionic/angular/ion-reorder';
import { IonReorderGroup } from '@ionic/angular/ion-reorder-group';
import type { ReorderEndCustomEvent } from '@ionic/core/components';
import { FOOTER_MENU_MAX_PINNED } from '@app/domain/home/footer-menu';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { FooterMenuService } from '@app/providers/home/footer-menu.service';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { Portal } from '@app/providers/portal/portal';
import { Sheet } from '@app/providers/ui/sheets';
import { FooterMenuUiService } from './footer-menu-ui.service';

/** Changes the order of the footer entries. The first ones are shown in the footer itself. */
@Component({
  selector: 'app-footer-menu-order',
  imports: [IonIcon, IonReorder, IonReorderGroup, TranslatePipe],
  templateUrl: './footer-menu-order.sheet.html',
  styles: `
    h3 {
      padding-top: 12px;
      color: var(--muted);
    }
    ion-reorder-group > div {
      background: var(--ion-background-color);
    }
    button:focus-visible {
      outline-offset: -3px;
    }
  `,
})
export class FooterMenuOrderSheet extends Sheet<{ saved: true }> {
  private readonly injector = inject(Injector);
  private readonly menu = inject(FooterMenuService);
  private readonly portal = inject(Portal);

  protected readonly maxPinned = FOOTER_MENU_MAX_PINNED;
  private readonly begun = inject(FooterMenuUiService).items();
  protected readonly orderedItems = signal(this.begun);
  private saving = false;

  constructor() {
    super();
    holdsUnsaved(() => this.orderedItems() !== this.begun);
  }

  protected onReorder({ detail }: ReorderEndCustomEvent): void {
    // False, because the list is drawn again from the items, and the framework must not move the row too.
    detail.complete(false);
    this.move(this.indexOf(detail.from), this.indexOf(detail.to));
  }

  /** The handle moves its row also by the arrow keys, and takes the focus along. */
  protected moveByKey({ target }: Event, from: number, to: number): void {
    if (!this.orderedItems()[to]) return;
    this.move(from, to);
    afterNextRender(() => (target as HTMLElement).focus(), { injector: this.injector });
  }

  private move(from: number, to: number): void {
    const items = [...this.orderedItems()];
    items.splice(to, 0, ...items.splice(from, 1));
    this.orderedItems.set(items);
  }

  protected async save(): Promise<void> {
    if (this.saving) return;
    this.saving = true;
    const inOrder = this.orderedItems();
    const answer = await this.portal.call(() => this.menu.saveFooterMenuOrder(inOrder));
    this.saving = false;
    if (!answer.ok) return;
    this.menu.applyOrderedItems(inOrder);
    this.menu.applySaveResponse(answer.reply);
    this.confirm({ saved: true });
  }

  /** The line between the pinned items and the others counts as a row of the list. */
  private indexOf(row: number): number {
    return row > this.maxPinned ? row - 1 : row;
  }
}
