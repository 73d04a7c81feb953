/*
 * Loads the trim bins of one store and lets the user delete them or leave. The list is fetched
 * when the page is created, on each return to it and after a deletion, so what it shows comes from
 * the server and is not patched locally. `BinActions` asks the questions before deleting or
 * leaving.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { trashOutline } from 'ionicons/icons';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { ListState } from '@app/components/controls/list-state/list-state';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { NoRecords } from '@app/components/production/no-records';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { TrimBin } from '@app/domain/production/grind/envelopes';
import { storesOf } from '@app/domain/production/store-list';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { onReturn } from '@app/providers/navigation/page-lifecycle';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { GrindService } from '@app/providers/production/grind.service';
import { BinActions } from '../bin-actions';

/** The open trim bins of the user's first store. */
@Component({
  selector: 'app-manage-trim-bins',
  imports: [
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    IonIcon,
    IonToolbar,
    ListState,
    NoRecords,
    TranslatePipe,
  ],
  templateUrl: './manage-trim-bins.page.html',
  styles: `
    div.row {
      padding: 0;
    }
    .row > .row {
      flex: 1;
      min-width: 0;
      border: 0;
    }
    .row > .icon {
      margin-inline: -12px -8px;
    }
  `,
})
export class ManageTrimBinsPage {
  private readonly actions = inject(BinActions);
  private readonly grind = inject(GrindService);

  protected readonly pages = inject(Pages);
  /**
   * Undefined if the parameters yield no store; `loadTrimBins()` has to allow for that.
   */
  protected readonly store = storesOf(currentPage('manage-trim-bins').parameters).at(0);
  /**
   * The bins are given through a function because the `bins` field is initialised only after this
   * one.
   */
  protected readonly load = new ListLoad(() => [this.bins]);
  protected readonly bins = signal<readonly TrimBin[]>([]);

  constructor() {
    addIcons({ trashOutline });
    void this.loadTrimBins();
    // Bins may have been added, renamed or deleted on the pages opened from here.
    onReturn(() => this.loadTrimBins());
  }

  protected async loadTrimBins(): Promise<void> {
    // Without a store there is no `orgId` to ask for, so no request is made and the list stays
    // empty.
    if (!this.store) return;
    const { orgId } = this.store;
    const { ok, reply } = await this.load.call(() => this.grind.getTrimBins({ orgId }));
    // A failed load keeps the bins of the previous one. A successful reply without data empties
    // the list.
    if (ok) this.bins.set(reply.data ?? []);
  }

  protected async delete(bin: TrimBin): Promise<void> {
    // Declining the question, or a deletion that did not take place, causes no reload.
    if (await this.actions.askAndDelete(bin)) await this.loadTrimBins();
  }

  protected exit(): Promise<void> {
    return this.actions.askAndExit();
  }
}
