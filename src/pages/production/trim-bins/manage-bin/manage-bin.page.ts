import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { ListState } from '@app/components/controls/list-state/list-state';
import { PageFooter } from '@app/components/controls/page-bars';
import { NoRecords } from '@app/components/production/no-records';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { handleBack } from '@app/providers/navigation/back-question';
import { whileShown } from '@app/providers/navigation/page-lifecycle';
import { currentPage } from '@app/providers/navigation/pages';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { Portal } from '@app/providers/portal/portal';
import { TrimBinsService } from '@app/providers/production/trim-bins.service';
import { BinActions } from '../bin-actions';
import { beginFilling } from '../bin-filling';
import { BinHeader } from '../bin-header';
import { BinRow } from '../bin-row';

/** The first page of filling a bin: a new one, which can be named, or one of the store's list. */
@Component({
  selector: 'app-manage-bin',
  imports: [BinHeader, BinRow, IonContent, PageFooter, ListState, NoRecords, TranslatePipe],
  templateUrl: './manage-bin.page.html',
})
export class ManageBinPage {
  private readonly actions = inject(BinActions);
  private readonly bins = inject(TrimBinsService);
  private readonly portal = inject(Portal);
  private readonly page = currentPage('manage-bin-detail');
  private renaming = Promise.resolve();

  protected readonly isNew = !this.page.parameters.bin;
  protected readonly filling = beginFilling(this.page.parameters.store);
  protected readonly load = new ListLoad();
  /** The name as typed; `filling.bin` has the name that the server has. */
  protected readonly name = signal('');

  constructor() {
    if (this.isNew) void this.createBin();
    else void this.filling.begin(this.page.parameters.bin);
    handleBack(() => this.goBack());
    holdsUnsaved(() => this.filling.count() > 0, 'manage.trim.bins.modal.exit.unsaved.msg');
    // A scan opens the case page while the name field still has the focus.
    whileShown(() => () => this.saveName());
  }

  protected async createBin(): Promise<void> {
    const { orgId } = this.page.parameters.store;
    const { ok, reply } = await this.load.call(() => this.bins.getNewBin({ orgId }));
    if (!ok) return;
    this.name.set(reply.data.name);
    await this.filling.begin(reply.data);
  }

  /** Runs one request at a time, so that a name is not sent twice. */
  protected saveName(): void {
    this.renaming = this.renaming.then(() => this.updateBinName());
  }

  private async updateBinName(): Promise<void> {
    const bin = this.filling.bin();
    const name = this.name().trim();
    if (!bin || !name || name === bin.name) return;
    const request = { binId: bin.id, name, orgId: this.page.parameters.store.orgId };
    // Without an overlay, which would swallow the tap on a button by which the field was left.
    const { ok } = await this.portal.call(() => this.bins.updateBinName(request), {
      overlay: false,
    });
    if (ok) this.filling.bin.set({ ...bin, name });
    else this.name.set(bin.name);
  }

  /** The device's Back key leads to the store's bins; the unsent cases are lost then. */
  private async goBack(): Promise<void> {
    const unsent = this.filling.count();
    if (!unsent || (await this.actions.confirmExit(unsent))) await this.page.close();
  }
}
