/*
 * Puts the quick links panel in a sheet that closes itself as soon as a navigation starts, or when
 * the panel reports that links were edited. It only ever cancels and hands back no result.
 */
import { Component, DestroyRef, inject } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import { filter } from 'rxjs';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheet } from '@app/providers/ui/sheets';
import { SollantQuickLinksPanel } from './quick-links-panel';

/** The quick links as a sheet, for the classic home. */
@Component({
  selector: 'app-quick-links',
  imports: [SollantQuickLinksPanel, TranslatePipe],
  template: `
    <h2>{{ 'additionalTranslation.QuickLinks' | translate }}</h2>
    <app-sollant-quick-links-panel inSheet (edited)="cancel()" />
  `,
})
export class QuickLinksSheet extends Sheet<never> {
  constructor() {
    super();
    const leaving = inject(Router)
      .events.pipe(filter((event) => event instanceof NavigationStart))
      .subscribe(() => this.cancel());
    // The router outlives the sheet, so the subscription has to end with it.
    inject(DestroyRef).onDestroy(() => leaving.unsubscribe());
  }
}
