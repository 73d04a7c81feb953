/*
 * Shows the quick links panel with a fixed set of links, and opens the quick links sheet from a
 * button.
 */
import { Component, inject, signal } from '@angular/core';
import type { QuickLinkData } from '@app/domain/home/quick-links';
import { QuickLinks } from '@app/providers/home/quick-links.service';
import { Sheets } from '@app/providers/ui/sheets';
import { SollantQuickLinksPanel } from '@app/components/shell/quick-links/quick-links-panel';
import { QuickLinksSheet } from '@app/components/shell/quick-links/quick-links.sheet';

/**
 * Three links name a page of the app; the last has a path with a leading slash and belongs to the
 * group `external-link`.
 */
const LINKS: QuickLinkData[] = [
  { name: 'Schedule', quickLinkPath: 'schedule', icon: '' },
  { name: 'Mail', quickLinkPath: 'message-list', icon: '' },
  { name: 'New ticket', quickLinkPath: 'create-new-ticket', icon: '' },
  { name: 'Cleaning plan', quickLinkPath: '/plan', icon: '', groupName: 'external-link' },
];

/**
 * The provider replaces `QuickLinks` for this component and the panel in its template. `offered`
 * must be a signal, as it is read like one, and `open` does nothing, so tapping a link in the
 * panel leads nowhere.
 */
@Component({
  selector: 'app-quick-links-demo',
  imports: [SollantQuickLinksPanel],
  providers: [{ provide: QuickLinks, useValue: { offered: signal(LINKS), open: () => undefined } }],
  template: `
    <app-sollant-quick-links-panel />
    <button class="btn" (click)="open()">The user's own, as a sheet</button>
  `,
})
export class QuickLinksDemo {
  private readonly sheets = inject(Sheets);

  protected open(): void {
    void this.sheets.open(QuickLinksSheet);
  }
}
