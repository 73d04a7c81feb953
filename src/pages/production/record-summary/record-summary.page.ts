import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ListEnd, longList } from '@app/components/controls/long-list/long-list';
import { IonFooter, IonHeader } from '@app/components/controls/page-bars';
import { recordActions } from '@app/components/controls/record-actions';
import { NoRecords } from '@app/components/production/no-records';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { ImsAction, ImsTaskRecord } from '@app/domain/production/envelope';
import type { SummaryProfile } from '@app/domain/production/summary';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';
import { Portal } from '@app/providers/portal/portal';
import { currentDraft } from '@app/providers/production/draft';
import { ImsTasksService } from '@app/providers/production/ims-tasks.service';
import { isOffline, OfflineRecords } from '@app/providers/production/offline-records';
import { UiTool } from '@app/providers/ui/ui-tool';

/** The records of the open draft with their totals: edit, delete, save, finalize. The draft's profile tells the kind. */
@Component({
  selector: 'app-record-summary',
  imports: [
    CommonHeader,
    IonContent,
    IonFooter,
    IonHeader,
    IonToolbar,
    ListEnd,
    NoRecords,
    TranslatePipe,
  ],
  templateUrl: './record-summary.page.html',
  styles: `
    .card > .figure {
      margin: 0;
      font-size: min(2.1rem, 26px);
      line-height: 1.3;
      white-space: normal;
    }
    .pair {
      display: grid;
      flex: 1;
      gap: 8px;
    }
    .line {
      display: flex;
      gap: 12px;
      align-items: center;
    }
    .line > span > * {
      display: block;
    }
    .line > span > b {
      font-weight: var(--strong);
    }
  `,
})
export class RecordSummaryPage {
  private readonly ims = inject(ImsTasksService);
  private readonly offline = inject(OfflineRecords);
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);
  private readonly draft = currentDraft<object>();
  private isSending = false;

  protected readonly page = currentPage('record-production-summary');
  protected readonly profile = this.draft.summary as SummaryProfile<object>;
  protected readonly store = this.draft.store;
  protected readonly totals = computed(() => this.profile.totals(this.draft.records()));
  protected readonly list = longList(this.draft.records);

  constructor() {
    if (this.profile.savesOnOpening) void this.send('submit');
  }

  protected async offerActions(record: object): Promise<void> {
    const names = this.profile.lines(record).map(({ name }) => name);
    const edit = () => this.page.answer({ edit: this.draft.records().indexOf(record) });
    await this.uiTool.menu(
      names.join(' → '),
      recordActions(edit, () => this.delete(record)),
    );
  }

  /** Sends the records, and ends the task. */
  protected async finish(action: ImsAction): Promise<void> {
    if (this.isSending) return;
    this.isSending = true;
    try {
      if ((await this.agrees(action)) && (await this.send(action))) await this.draft.goHome();
    } finally {
      this.isSending = false;
    }
  }

  private async delete(record: object): Promise<void> {
    if (await this.agrees('delete'))
      this.draft.update((records) => records.filter((other) => other !== record));
  }

  private async agrees(step: ImsAction | 'delete'): Promise<boolean> {
    const question = this.profile.questions?.[step];
    return !question || this.uiTool.confirm(question, { danger: step === 'delete' });
  }

  private async send(action: ImsAction): Promise<boolean> {
    const [orgId, records] = [this.draft.orgId(), this.draft.records()];
    const problem = this.profile.problem?.(records, action);
    if (problem) this.uiTool.warn(problem);
    const record = !problem && orgId !== undefined && this.profile.envelope(orgId, action, records);
    if (!record) return false;
    const { lacksSaved } = this.draft;
    const isKept = this.profile.keepsOffline && (lacksSaved || (await isOffline()));
    const isDone = await (isKept ? this.keep(record) : this.submit(record));
    if (!isDone) return false;
    // Should the way out fail, nothing is left to go twice.
    if (isKept || action === 'finalize') this.draft.load([]);
    // The user may have gone back and counted on while the save was under way.
    else if (this.draft.records() === records) this.draft.load(records);
    return true;
  }

  private async submit(record: ImsTaskRecord): Promise<boolean> {
    const { ok } = await this.portal.call(() => this.ims.submitData(record));
    if (ok) this.uiTool.toast('ImsTask.Submitted');
    return ok;
  }

  private async keep(record: ImsTaskRecord): Promise<boolean> {
    const { lacksSaved } = this.draft;
    const { ok } = await this.portal.call(() => this.offline.keep(record, lacksSaved), {
      silent: true,
    });
    if (ok) await this.uiTool.showAlert(this.profile.title, 'ImsTask.Offline.Kept');
    else this.uiTool.warn('ImsTask.Offline.NotKept');
    return ok;
  }
}
