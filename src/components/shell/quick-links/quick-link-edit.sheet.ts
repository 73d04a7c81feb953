/*
 * Shows the user's links as tiles, strikes them out in edit mode and saves what remains. `added`
 * is a draft that begins as the service's list, and `shown` is derived from it, so a removal
 * redraws the tiles at once while the service hears of it only on saving. A successful save either
 * closes the sheet or leads on to the add sheet, after which the draft is read from the service
 * again.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { close } from 'ionicons/icons';
import { QuickLinkData, quickLinkIcon } from '@app/domain/home/quick-links';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { QuickLinks } from '@app/providers/home/quick-links.service';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { Sheet, Sheets } from '@app/providers/ui/sheets';
import { QuickLinkAddSheet } from './quick-link-add.sheet';

/** Removes quick links, and leads to those that can be added. Nothing changes before the portal has agreed. */
@Component({
  selector: 'app-quick-link-edit',
  imports: [IonIcon, TranslatePipe],
  template: `
    <div class="head">
      <h2>{{ 'additionalTranslation.QuickLinks' | translate }}</h2>
      <button class="icon" [attr.aria-label]="'common.close' | translate" (click)="cancel()">
        <ion-icon name="close" />
      </button>
    </div>
    <div class="tiles options ion-content-scroll-host">
      @for (link of shown(); track link.quickLinkPath) {
        <button
          class="tile"
          [attr.aria-disabled]="!edit()"
          [attr.aria-label]="
            edit() ? ('common.delete' | translate) + ', ' + (link.name | translate) : null
          "
          (click)="deleteQlItem(link)"
        >
          <span class="icon">
            <ion-icon [icon]="iconOf(link)" />
            @if (edit()) {
              <span class="count">×</span>
            }
          </span>
          {{ link.name | translate }}
        </button>
      } @empty {
        <p>{{ 'common.noResults' | translate }}</p>
      }
    </div>
    <div class="choices">
      <button class="btn" (click)="saveAndGoAddPage()">{{ 'common.Add' | translate }}</button>
      @if (edit()) {
        <button class="btn primary" (click)="saveQuickLinks()">
          {{ 'common.save' | translate }}
        </button>
      } @else {
        <button class="btn" (click)="edit.set(true)">{{ 'common.edit' | translate }}</button>
      }
    </div>
  `,
  styles: `
    h2 {
      flex: 1;
    }
  `,
})
export class QuickLinkEditSheet extends Sheet<{ saved: true }> {
  private readonly quickLinks = inject(QuickLinks);
  private readonly sheets = inject(Sheets);

  protected readonly edit = signal(false);
  private readonly added = signal(this.quickLinks.added());
  /**
   * Only hides the links that are not offered: they stay in `added` and are sent with the rest. Of
   * three links with one not offered, two are shown, and removing one of these saves two.
   */
  protected readonly shown = computed(() =>
    this.added().filter((link) => this.quickLinks.isOffered(link)),
  );
  protected readonly iconOf = quickLinkIcon;

  constructor() {
    super();
    // Compared by identity, so a removal must put a new array in the signal, as `filter` does, and
    // never splice the old one.
    holdsUnsaved(() => this.added() !== this.quickLinks.added());
    addIcons({ close });
  }

  protected deleteQlItem(link: QuickLinkData): void {
    // The check is needed because `aria-disabled` does not stop a click on the tile.
    if (this.edit()) this.added.update((links) => links.filter((other) => other !== link));
  }

  protected async saveQuickLinks(): Promise<void> {
    if (await this.quickLinks.saveQuickLink(this.added())) this.confirm({ saved: true });
  }

  protected async saveAndGoAddPage(): Promise<void> {
    // Saves first because the add sheet builds on the service's lists: it would send a link that
    // was removed only in this draft along again.
    if (!(await this.quickLinks.saveQuickLink(this.added()))) return;
    await this.sheets.open(QuickLinkAddSheet);
    this.added.set(this.quickLinks.added());
  }
}
