/*
 * Turns the offered links into tiles, adds one for the assistant where it is enabled, and ends
 * with one that leads to the edit sheet. The template only draws the tiles and calls the `open` of
 * the one clicked. Sheets are opened from here, and the host learns through `edited` that one has
 * closed, whether or not anything was saved in it.
 */
import { booleanAttribute, Component, computed, inject, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { add, ellipsisHorizontal } from 'ionicons/icons';
import { quickLinkIcon } from '@app/domain/home/quick-links';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { QuickLinks } from '@app/providers/home/quick-links.service';
import { Sheets } from '@app/providers/ui/sheets';
import { IlvoOpenerService } from '../ilvo/ilvo-opener';

/**
 * `label` is a translation key and also what the loop tracks by, so tiles shown together need
 * different labels.
 */
interface Tile {
  label: string;
  icon: string;
  isAssistant?: boolean;
  open: () => unknown;
}

/** The user's quick links, and the way to change them. */
@Component({
  selector: 'app-sollant-quick-links-panel',
  imports: [IonIcon, TranslatePipe],
  host: { class: 'tiles' },
  styles: `
    :host:has(> :nth-child(5)) {
      width: 310px;
      max-width: 100%;
    }
  `,
  template: `
    @for (tile of tiles(); track tile.label) {
      <button class="tile" (click)="tile.open()">
        <span class="icon" [class.primary]="tile.isAssistant"><ion-icon [icon]="tile.icon" /></span>
        {{ tile.label | translate }}
      </button>
    }
  `,
})
export class SollantQuickLinksPanel {
  /** The sheet of the classic home leads to no assistant, and calls the way to change the links More. */
  readonly inSheet = input(false, { transform: booleanAttribute });
  /** The user has closed the sheet in which links are changed. */
  readonly edited = output();
  /** The host has to close before something else opens. */
  readonly closed = output();

  private readonly ilvoOpen = inject(IlvoOpenerService);
  private readonly quickLinks = inject(QuickLinks);
  private readonly sheets = inject(Sheets);

  /**
   * May refer to the tiles declared further down, because a computed runs only when it is first
   * read, after all fields are set.
   */
  protected readonly tiles = computed(() => {
    const tiles = this.quickLinks.offered().map((link): Tile => ({
      label: link.name,
      icon: quickLinkIcon(link),
      open: () => this.quickLinks.open(link),
    }));
    // The assistant takes the third place, or the last if there are fewer than two links, as
    // `splice` limits the start to the length. It changes the new array made by `map`, not the
    // service's list.
    if (!this.inSheet() && this.ilvoOpen.isEnabled()) tiles.splice(2, 0, this.assistant);
    // Add appears only if there is neither a link nor the assistant: the panel then shows Add and
    // Edit, or Add and More in the sheet.
    return [...(tiles.length ? tiles : [this.add]), this.inSheet() ? this.more : this.edit];
  });

  private readonly assistant: Tile = {
    label: 'sollant.footer.ilvo',
    icon: 'assets/svg/sollant30/quick-link/Sparkles-White.svg',
    isAssistant: true,
    open: () => {
      // The host's handler runs within `emit`, so it has been called before the assistant is asked
      // to open.
      this.closed.emit();
      void this.ilvoOpen.open('quicklink');
    },
  };
  private readonly add: Tile = { label: 'common.Add', icon: 'add', open: () => this.goAdd() };
  private readonly more: Tile = {
    label: 'quickLink.More',
    icon: 'ellipsis-horizontal',
    open: () => this.goEdit(),
  };
  private readonly edit: Tile = {
    label: 'quickLink.EditQuickLinks',
    icon: 'assets/svg/sollant30/quick-link/Edit.svg',
    open: () => this.goEdit(),
  };

  constructor() {
    addIcons({ add, ellipsisHorizontal });
  }

  private async goAdd(): Promise<void> {
    // Imported on demand, so the sheet's code is not loaded with the panel.
    const { QuickLinkAddSheet } = await import('./quick-link-add.sheet');
    await this.sheets.open(QuickLinkAddSheet);
    this.edited.emit();
  }

  private async goEdit(): Promise<void> {
    const { QuickLinkEditSheet } = await import('./quick-link-edit.sheet');
    await this.sheets.open(QuickLinkEditSheet);
    this.edited.emit();
  }
}
